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
        if (CombineManager.GetInstance().GetCombineTargetDetail(template) is { craftHide: false } recipe)
            yield return new("打造", ItemDialog.Closing(() => View<CraftDialog>().ShowCraftDetail(recipe)));
        if (orSellers && TradeRules.IsTraded(template))
            yield return new("快速购买", ItemDialog.Closing(() => View<FastBuyItemDialog>().Show(template)));
        if (GemShopDialog.Find(template) is { } offer)
            yield return new("宝石商铺", ItemDialog.Closing(() => View<BuyItemDialog>().Show(offer)));
    }

    /// <summary>Who sells it, and where it is found; empty when that is nowhere.</summary>
    public static string WhereToFind(ItemTemplate template) => string.Join('\n', SourceLines(template));

    static IEnumerable<string> SourceLines(ItemTemplate template)
    {
        var soulLevel = RoleManager.GetInstance().SoulLevel;
        // The places that are open come first, of these the farthest; then the nearest of the others.
        var places = ScriptObjectManager.GetInstance().GetMapNodeTemplates()
            .OrderBy(place => place.unlockLevel.Value <= soulLevel ? -place.unlockLevel.Value : place.unlockLevel.Value + LevelTable.HighestSoulLevel).ToList();
        if (Names(places.Where(place =>
            place.mapModuleTemplate.npcInfos.Exists(npc =>
                npc.shopTemplate?.shopItemDetails.Exists(offer => offer.itemTemplate == template) == true)),
            GemShopDialog.Find(template) is null ? [] : [Word("宝石商铺")]) is { } sellers)
            yield return $"{Word("出售")}{Colon}{sellers}";
        if (Names(places.Where(place => place.GetDrops().Contains(template) || place.GetTreasure().Contains(template))) is { } finds)
            yield return $"{Word("出产")}{Colon}{finds}";
    }

    static string? Names(IEnumerable<MapNodeTemplate> places, params IEnumerable<string> others) =>
        string.Join(" · ", [.. others, .. places.Select(static place => place.GetName()).Distinct().Take(MostPlaces)]) is { Length: > 0 } names ? names : null;
}
