namespace Lantern.Rules.Data.Loading;

/// <summary>Adds whole series of equipment to recipes, sets, shops and drops, so that the data files don't have to list each piece.</summary>
static class SeriesExpansion
{
    /// <summary>Index of the repair stone, which dismantled equipment gives.</summary>
    const int RepairStoneIndex = 792;

    public static void Complete(DataTemplate data)
    {
        var pieces = data.equipmentTemplates.Where(piece => piece.series is not null).ToLookup(piece => piece.series!);
        foreach (var set in data.equipmentSetTemplates)
            AddToSet(set, set.series is null ? [] : pieces[set.series]);
        AddCrafting(data, pieces.SelectMany(series => series));
        AddDrops(data, pieces);
        foreach (var shop in data.shopTemplates)
            AddToShop(shop, shop.series.SelectMany(series => pieces[series]));
    }

    /// <summary>
    /// Adds the recipe of each piece, its conversion into the matching piece of the next series, and what dismantling any equipment gives.
    /// </summary>
    static void AddCrafting(DataTemplate data, IEnumerable<EquipmentTemplate> pieces)
    {
        var materials = data.itemTemplates.ToLookup(item => item.craftSortType);
        foreach (var piece in pieces)
        {
            if (piece.series!.forgeStone is { } stone)
                data.combineTargetDetails.Add(CreateRecipe(piece, materials[MaterialOf(piece)].First(), stone));
            if (piece.series.next is { } next)
                piece.equipmentTransferCostList.Add(new()
                {
                    targetEquipmentTemplate = data.equipmentTemplates[(piece.index - piece.series.index + next.index).Value]!,
                    costItems = piece.series.transferCost,
                });
        }
        if (data.itemTemplates[RepairStoneIndex] is { } repairStone)
            foreach (var piece in data.equipmentTemplates)
                if (piece.sellRewards.Count == 0 && !piece.cantDelete && piece.equipmentType != EquipmentType.Pet)
                    piece.sellRewards.Add(new() { itemTemplate = repairStone, number = Math.Max(1, piece.level.Value * ((int)piece.rarity + 1) / 2) });
    }

    static void AddDrops(DataTemplate data, ILookup<SeriesTemplate, EquipmentTemplate> pieces)
    {
        foreach (var land in data.landTemplates)
            land.dropInfoValues = [.. land.dropInfoValues, .. CreateDrop(land.plainChance.Value, land.plain is null ? [] : pieces[land.plain]),
                .. CreateDrop(0.003f, land.set)];
        foreach (var treasure in data.mapTreasureTemplates)
            treasure.dropDetail.dropInfoValues = [.. treasure.dropDetail.dropInfoValues,
                .. CreateDrop(1, treasure.plain is null ? [] : pieces[treasure.plain]), .. CreateDrop(0.1f, treasure.set)];
        foreach (var dungeon in data.dungeonTemplates)
            if (dungeon.spawnDetail.turnValues is [.., { dropDetail: var last }])
                last.dropInfoValues = [.. last.dropInfoValues, .. CreateDrop(0.2f, dungeon.set)];
    }

    /// <summary>Adds pieces to a shop. Offers without a price in the data files cost three times what selling the item gives.</summary>
    static void AddToShop(ShopTemplate shop, IEnumerable<EquipmentTemplate> pieces)
    {
        shop.shopItemDetails.AddRange(pieces.Select(piece => new ShopItemDetail { itemTemplate = piece }));
        foreach (var offer in shop.shopItemDetails)
            if (offer.Cost is null)
                offer.price = offer.itemTemplate.price * 3 * offer.num;
    }

    static CombineTargetDetail CreateRecipe(EquipmentTemplate piece, ItemTemplate material, ItemTemplate stone) => new()
    {
        name = piece.name,
        index = piece.index,
        targetItemTemplate = piece,
        craftNum = 1,
        cost = piece.price / 2,
        materialItems = [new() { itemTemplate = material, requireNum = piece.series!.materialNumber }, new() { itemTemplate = stone, requireNum = 5 }],
    };

    static CraftSortType MaterialOf(EquipmentTemplate piece) => piece switch
    {
        { equipmentType: EquipmentType.MainHands, weaponType: WeaponType.Bow } or { subHandsType: SubHandsType.Arrow } => CraftSortType.MaterialLeather,
        { equipmentType: EquipmentType.MainHands, weaponType: WeaponType.Wand } or { subHandsType: SubHandsType.MagicBook } => CraftSortType.MaterialCotton,
        { armorType: ArmorType.Leather } or { equipmentType: EquipmentType.Boots or EquipmentType.Gloves or EquipmentType.Belt } =>
            CraftSortType.MaterialLeather,
        { armorType: ArmorType.Cloth } or { equipmentType: EquipmentType.Cloak or EquipmentType.Amulet } => CraftSortType.MaterialCotton,
        _ => CraftSortType.MaterialBar,
    };

    /// <summary>Groups the pieces of a set by slot. The pieces of one slot are alternatives: only one of them is worn and counts.</summary>
    static void AddToSet(EquipmentSetTemplate set, IEnumerable<EquipmentTemplate> pieces)
    {
        set.equipmentTemplateLists = [.. pieces.Concat(set.equipmentTemplateLists.SelectMany(slot => slot)).GroupBy(piece => piece.equipmentType)
            .Select(slot => slot.ToList())];
        foreach (var piece in set.equipmentTemplateLists.SelectMany(slot => slot))
            piece.equipmentSetTemplates.Add(set);
    }

    /// <summary>Returns the drops of a set. Finding one of its pieces is announced to other players.</summary>
    static IEnumerable<DropInfoValue> CreateDrop(float chance, EquipmentSetTemplate? set) =>
        CreateDrop(chance, set?.equipmentTemplateLists.SelectMany(slot => slot) ?? [], isNotice: true);

    static IEnumerable<DropInfoValue> CreateDrop(float chance, IEnumerable<EquipmentTemplate> pieces, bool isNotice = false)
    {
        var candidates = pieces.Select(piece => new DropInfoWeightValue { itemTemplate = piece, isNotice = isNotice }).ToArray();
        if (candidates.Length > 0)
            yield return new() { dropValue = chance, dropInfoWeightValues = candidates };
    }
}
