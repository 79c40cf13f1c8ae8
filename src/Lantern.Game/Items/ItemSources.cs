using Lantern.Game.Equipment;
using Lantern.Game.Market;
using Lantern.Game.Role;

namespace Lantern.Game.Items;

/// <summary>Finds out where an item can be crafted, bought or found.</summary>
public static class ItemSources
{
    const int MaxPlaceNames = 5;

    extension(ItemUtil util)
    {
        /// <summary>Shows a material with its sources and with buttons to get more of it. Equipment is shown without them.</summary>
        public void ShowSources(ItemTemplate template)
        {
            if (template is EquipmentTemplate)
            {
                util.ShowItemTemplate(template);
                return;
            }
            View<ItemDialog>().Show(template, note: WhereToFind(template), actions: ActionsToGet(template));
        }
    }

    /// <summary>Returns actions to get more of an item. <paramref name="withMarket"/> includes buying it from other players.</summary>
    public static IEnumerable<ButtonInfo> ActionsToGet(ItemTemplate template, bool withMarket = true)
    {
        if (CombineManager.GetInstance().GetCombineTargetDetail(template) is { } recipe)
            yield return new("打造", ItemDialog.CloseThen(() => View<CraftDialog>().ShowCraftDetail(recipe)));
        if (withMarket && TradeRules.IsTradable(template))
            yield return new("快速购买", ItemDialog.CloseThen(() => View<FastBuyItemDialog>().Show(template)));
        if (GemShopDialog.Find(template) is { } offer)
            yield return new("宝石商铺", ItemDialog.CloseThen(() => View<BuyItemDialog>().Show(offer)));
    }

    /// <summary>Returns what an item is crafted from, and where it is sold and found. The text is empty if there is no source.</summary>
    public static string WhereToFind(ItemTemplate template) => string.Join('\n', SourceLines(template));

    /// <summary>Returns the shops that sell an item, or null if there are none.</summary>
    public static string? FindSellers(ItemTemplate template) => JoinNames(
        ScriptObjectManager.GetInstance().GetMapNodeTemplates().Where(place => place.mapModuleTemplate.npcInfos.Exists(npc =>
            npc.shopTemplate?.shopItemDetails.Exists(offer => offer.itemTemplate == template) == true)).Select(PlaceOf),
        GemShopDialog.Find(template) is null ? [] : [Word("宝石商铺")]) is { } sellers ? $"{Word("出售")}{Colon}{sellers}" : null;

    static IEnumerable<string> SourceLines(ItemTemplate template)
    {
        if (CombineManager.GetInstance().GetCombineTargetDetail(template) is { craftHide: false } recipe)
            yield return $"{Word("材料")}{Colon}{string.Join(" · ", recipe.materialItems.Select(static part => $"{part.itemTemplate.GetName()} x{part.requireNum}"))}";
        if (FindSellers(template) is { } sellers)
            yield return sellers;
        var world = ScriptObjectManager.GetInstance();
        var places = world.GetMapNodeTemplates().Where(place => place.GetDrops().Contains(template) || place.GetTreasure().Contains(template)).Select(PlaceOf);
        var dungeons = world.GetDungeonTemplates()
            .Where(dungeon => dungeon.spawnDetail.Drops.Any(group => Array.Exists(group.dropInfoWeightValues, drop => drop.itemTemplate == template)))
            .Select(static dungeon => (dungeon.GetName(), dungeon.unlockLevel.Value));
        if (JoinNames(places.Concat(dungeons)) is { } origins)
            yield return $"{Word("出产")}{Colon}{origins}";
    }

    static (string Name, int SoulLevel) PlaceOf(MapNodeTemplate place) => (place.GetName(), place.unlockLevel.Value);

    /// <summary>
    /// Joins the other names and those of a few places, or returns null if there are none. Places that the role can already visit come before locked ones. In
    /// both groups, those whose soul level is closest to the role's come first.
    /// </summary>
    static string? JoinNames(IEnumerable<(string Name, int SoulLevel)> places, params IEnumerable<string> otherNames)
    {
        var soulLevel = RoleManager.GetInstance().SoulLevel;
        var names = places.OrderBy(place => place.SoulLevel <= soulLevel ? -place.SoulLevel : place.SoulLevel + LevelTable.HighestSoulLevel)
            .Select(static place => place.Name).Distinct().Take(MaxPlaceNames);
        // Non-breaking spaces keep each name on one line.
        return string.Join(" · ", otherNames.Concat(names).Select(static name => name.Replace(' ', '\u00A0'))) is { Length: > 0 } text ? text : null;
    }
}
