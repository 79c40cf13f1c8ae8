using Lantern.Game.Equipment;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>Where a thing can be had: made, bought or found.</summary>
public static class ItemSources
{
    const int MostPlaces = 5;

    extension(ItemUtil util)
    {
        /// <summary>Tells about a thing that something is made of, and leads to where there is more of it.</summary>
        public void ShowSources(ItemTemplate template)
        {
            if (template is EquipmentTemplate)
            {
                util.ShowItemTemplate(template);
                return;
            }
            View<ItemDialog>().Show(template, note: WhereToFind(template), actions: WaysTo(template));
        }
    }

    /// <summary>What the player can do at once to have more of it, maybe without looking for somebody who sells it.</summary>
    public static IEnumerable<ButtonInfo> WaysTo(ItemTemplate template, bool orSellers = true)
    {
        if (CombineManager.GetInstance().GetCombineTargetDetail(template) is { } recipe)
            yield return new("打造", ItemDialog.Closing(() => View<CraftDialog>().ShowCraftDetail(recipe)));
        if (orSellers && TradeRules.IsTraded(template))
            yield return new("快速购买", ItemDialog.Closing(() => View<FastBuyItemDialog>().Show(template)));
        if (GemShopDialog.Find(template) is { } offer)
            yield return new("宝石商铺", ItemDialog.Closing(() => View<BuyItemDialog>().Show(offer)));
    }

    /// <summary>What it is made of, who sells it, and where it is found; empty when that is nowhere.</summary>
    public static string WhereToFind(ItemTemplate template) => string.Join('\n', SourceLines(template));

    /// <summary>Where it is sold; nothing when nobody does.</summary>
    public static string? WhereToBuy(ItemTemplate template) => Names(
        ScriptObjectManager.GetInstance().GetMapNodeTemplates().Where(place => place.mapModuleTemplate.npcInfos.Exists(npc =>
            npc.shopTemplate?.shopItemDetails.Exists(offer => offer.itemTemplate == template) == true)).Select(PlaceOf),
        GemShopDialog.Find(template) is null ? [] : [Word("宝石商铺")]) is { } sellers ? $"{Word("出售")}{Colon}{sellers}" : null;

    static IEnumerable<string> SourceLines(ItemTemplate template)
    {
        if (CombineManager.GetInstance().GetCombineTargetDetail(template) is { craftHide: false } recipe)
            yield return $"{Word("材料")}{Colon}{string.Join(" · ", recipe.materialItems.Select(static part => $"{part.itemTemplate.GetName()} x{part.requireNum}"))}";
        if (WhereToBuy(template) is { } sellers)
            yield return sellers;
        var world = ScriptObjectManager.GetInstance();
        var places = world.GetMapNodeTemplates().Where(place => place.GetDrops().Contains(template) || place.GetTreasure().Contains(template)).Select(PlaceOf);
        var dungeons = world.GetDungeonTemplates()
            .Where(dungeon => dungeon.spawnDetail.Drops.Any(group => Array.Exists(group.dropInfoWeightValues, drop => drop.itemTemplate == template)))
            .Select(static dungeon => (dungeon.GetName(), dungeon.unlockLevel.Value));
        if (Names(places.Concat(dungeons)) is { } finds)
            yield return $"{Word("出产")}{Colon}{finds}";
    }

    static (string Name, int SoulLevel) PlaceOf(MapNodeTemplate place) => (place.GetName(), place.unlockLevel.Value);

    /// <summary>Those that are open come first, of these the farthest; then the nearest of the others.</summary>
    static string? Names(IEnumerable<(string Name, int SoulLevel)> places, params IEnumerable<string> others)
    {
        var soulLevel = RoleManager.GetInstance().SoulLevel;
        var names = places.OrderBy(place => place.SoulLevel <= soulLevel ? -place.SoulLevel : place.SoulLevel + LevelTable.HighestSoulLevel)
            .Select(static place => place.Name).Distinct().Take(MostPlaces);
        return string.Join(" · ", [.. others, .. names]) is { Length: > 0 } text ? text : null;
    }
}
