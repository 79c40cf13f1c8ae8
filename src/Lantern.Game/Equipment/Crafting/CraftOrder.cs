namespace Lantern.Game.Equipment;

/// <summary>Sorts recipes into groups, each of which begins in a new row.</summary>
public static class CraftOrder
{
    public const int Columns = 5;

    /// <summary>Placeholder for an empty cell at the end of a group.</summary>
    public static readonly CombineTargetDetail EmptyCell = new();

    /// <summary>Returns the sorted recipes. After each group, except the last one, there is at least one empty cell.</summary>
    public static List<CombineTargetDetail> Arrange(IEnumerable<CombineTargetDetail> recipes)
    {
        var arranged = new List<CombineTargetDetail>();
        var previousKinds = new Dictionary<GroupType, int> { [GroupType.Armor] = 0, [GroupType.SubHands] = 0 };
        var groupSize = 0;
        foreach (var recipe in recipes.OrderBy(static recipe => SortKey(recipe.targetItemTemplate),
            Comparer<int[]>.Create(static (one, other) => one.AsSpan().SequenceCompareTo(other))))
        {
            var (groupType, kind) = GroupOf(recipe.targetItemTemplate);
            if (groupSize > 0 && previousKinds.GetValueOrDefault(groupType, -1) != kind)
            {
                arranged.AddRange(Enumerable.Repeat(EmptyCell, Columns - groupSize % Columns));
                groupSize = 0;
            }
            previousKinds[groupType] = kind;
            groupSize++;
            arranged.Add(recipe);
        }
        return arranged;
    }

    /// <summary>Returns the sort key of an item, compared number by number. Recipes with the same key keep the order of the game data.</summary>
    static int[] SortKey(ItemTemplate item) => item is EquipmentTemplate piece
        ?
        [
            (int)piece.equipmentType, piece.equipmentType == EquipmentType.MainHands ? (int)piece.weaponType : 0, (int)piece.subHandsType, (int)piece.armorType,
            piece.level.Value, (int)piece.rarity,
        ]
        :
        [
            -item.suppliesDetail.skillUnlockDetails.Length, -item.suppliesDetail.specialEffects.Length, -item.suppliesDetail.buffAttackDetails.Length,
            -item.suppliesDetail.bossSummonDetails.Length, -item.suppliesDetail.dropItemValues.Length, (int)item.itemSortType, (int)item.craftSortType,
            item.bagState.Count, item.bagState.Sum(static slots => slots.value.Value),
        ];

    static (GroupType By, int Kind) GroupOf(ItemTemplate item) => item switch
    {
        EquipmentTemplate { equipmentType: EquipmentType.Hat or EquipmentType.Armor or EquipmentType.Boots } piece => (GroupType.Armor, (int)piece.armorType),
        EquipmentTemplate { equipmentType: EquipmentType.MainHands } piece => (GroupType.Weapon, (int)piece.weaponType),
        EquipmentTemplate { equipmentType: EquipmentType.SubHands } piece => (GroupType.SubHands, (int)piece.subHandsType),
        EquipmentTemplate piece => (GroupType.Slot, (int)piece.equipmentType),
        { itemType: ItemType.Item } => (GroupType.Item, (int)item.itemSortType),
        { itemType: ItemType.Supplies } => (GroupType.Item, GetItemSuppliesType(item)),
        _ => (GroupType.Item, 0),
    };

    /// <summary>Returns the group of supplies, by their purpose.</summary>
    static int GetItemSuppliesType(ItemTemplate item) => item.suppliesDetail switch
    {
        { skillUnlockDetails.Length: > 0 } => 1,
        { specialEffects.Length: > 0 } => 2,
        { dropItemValues.Length: > 0 } => 3,
        { buffAttackDetails.Length: > 0 } => 4,
        { bossSummonDetails.Length: > 0 } => 5,
        _ => 0,
    };

    enum GroupType
    {
        Item,
        Weapon,
        SubHands,
        Armor,
        Slot,
    }
}
