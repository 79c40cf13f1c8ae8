/*
 * Builds the market's table of tradable items, grouped by item type, then category, then part. The
 * first call of Of runs the four builder methods through a Lazy, and later calls read the stored
 * arrays. Each builder filters and sorts the shipped game data into parts without caring whether
 * they are empty, since RemoveEmpty clears these away afterwards. The item lists are fixed once
 * built, while the names are functions that look up their text at each call.
 */
using Lantern.Game.Foundation.Widgets;

namespace Lantern.Game.Market;

/// <summary>A part of a category, such as the skill books of one job. The name is a function because it follows the display language.</summary>
public sealed record MarketPart(Func<string> Name, IReadOnlyList<ItemTemplate> Items);

/// <summary>A category of items, such as skill books. The market shows a tab for each.</summary>
public sealed record MarketCategory(string Icon, Func<string> Name, IReadOnlyList<MarketPart> Parts);

/// <summary>Sorts the items that players can trade into categories and parts. Empty ones are left out.</summary>
static class MarketCategories
{
    /// <summary>The gem shops, each with the index of its template and the name of the part that lists its items.</summary>
    static readonly (int Shop, string Name)[] shops = [(6, "物品"), (7, "补给"), (14, "强化材料"), (15, "宠物"), (16, "材料"), (18, "召唤")];

    /// <summary>Indices of the job templates, in the order in which the market lists their skill books.</summary>
    static readonly int[] jobs = [4, 5, 3, 6, 7, 8, 9, 11, 14];

    /// <summary>
    /// The order of the four builders must match the numeric values of ItemType, because Of uses
    /// the type as an index. If a builder throws, the Lazy keeps the exception and throws it again
    /// on each later access.
    /// </summary>
    static readonly Lazy<MarketCategory[][]> all =
        new(static () => [.. ((IEnumerable<MarketCategory>[])[Equipment(), Materials(), Supplies(), Specials()]).Select(RemoveEmpty)]);

    static DataTemplate Data => DataTemplate.Shipped;

    public static IReadOnlyList<MarketCategory> Of(ItemType type) => all.Value[(int)type];

    /// <summary>
    /// Parts go first, so that a category whose parts were all empty has none left and is dropped
    /// by the second filter.
    /// </summary>
    static MarketCategory[] RemoveEmpty(IEnumerable<MarketCategory> categories) =>
        [.. categories.Select(static category => category with { Parts = [.. category.Parts.Where(static part => part.Items.Count > 0)] })
            .Where(static category => category.Parts.Count > 0)];

    static IEnumerable<MarketCategory> Equipment()
    {
        // The position of an icon in the array is taken as its EquipmentType, so both must keep
        // the same order.
        foreach (var (slot, icon) in UiResourcesManager.equipmentTypeSprites.Index())
        {
            var type = (EquipmentType)slot;
            // The list is built once here, and FindAll below keeps its order by level and then
            // rarity within each weapon type.
            var pieces = Data.equipmentTemplates.Where(piece => piece.equipmentType == type && TradeRules.IsTradable(piece))
                .OrderBy(static piece => piece.level.Value).ThenBy(static piece => piece.rarity).ToList();
            // Main hand weapons get one part for each weapon type. Other slots have a single part,
            // whose name is empty.
            yield return new(icon, () => EnumUtil.GetInstance().Enum2Name(type), type != EquipmentType.MainHands ? [new(static () => "", pieces)]
                : [.. Enum.GetValues<WeaponType>()
                    .Select(weapon => new MarketPart(() => EnumUtil.GetInstance().Enum2Name(weapon), pieces.FindAll(piece => piece.weaponType == weapon)))]);
        }
    }

    static IEnumerable<MarketCategory> Materials()
    {
        yield return Category("ore", "基础", Part("普通", ItemSortType.NormalMaterial, static item => item.rarity <= Rarity.SuperRare),
            Part("特殊", ItemSortType.NormalMaterial, static item => item.rarity > Rarity.SuperRare));
        // The last part takes what none of the three words matches, so a new word needs its own
        // part and another exclusion here. An item whose name has two of the words appears in both
        // parts.
        yield return Category("anvil-impact", "强化材料", Part("原石", ItemSortType.Forge, HasWord("原石")), Part("附魔卷", ItemSortType.Forge, HasWord("附魔卷")),
            Part("幸运卷", ItemSortType.Forge, HasWord("幸运卷")),
            Part("其他", ItemSortType.Forge, static item => !HasWord("原石")(item) && !HasWord("附魔卷")(item) && !HasWord("幸运卷")(item)));
        yield return Category("crystal-cluster", "品质", Part("品质", ItemSortType.Rarity));
        // These parts split one sort type by origin. An item of that sort with an origin not named
        // here appears in none of them.
        yield return Category("key", "特殊", From("普通", ItemOrigin.Map), From("地牢", ItemOrigin.Dungeon), From("Boss", ItemOrigin.Boss), From("打造", ItemOrigin.Craft),
            From("技能", ItemOrigin.Skill), From("现金", ItemOrigin.Cash));
        yield return Category("cake-slice", "食材", Part("食材", ItemSortType.Food));
        yield return Category("vertical-banner", "召唤", Part("召唤", ItemSortType.Summon));
        yield return Category("tied-scroll", "门票", Part("门票", ItemSortType.Ticket));

        // Without a condition, belongs?.Invoke gives null, and null != false is true, so the part
        // takes all items of its sort type. With a condition, only a result of false leaves an
        // item out.
        static MarketPart Part(string name, ItemSortType sort, Func<ItemTemplate, bool>? belongs = null) => new(() => Word(name),
            [.. Tradable(ItemType.Item).Where(item => item.itemSortType == sort && belongs?.Invoke(item) != false)
                .OrderBy(static item => item.rarity).ThenBy(static item => item.craftSortType).ThenBy(static item => item.price.Value)]);

        static MarketPart From(string name, ItemOrigin origin) => Part(name, ItemSortType.Special, item => item.itemOrigin == origin);

        // Searches the name stored in the game data, not the text that Word returns for the
        // display language.
        static Func<ItemTemplate, bool> HasWord(string word) => item => item.name.Contains(word);
    }

    static IEnumerable<MarketCategory> Supplies()
    {
        // Supplies of rarity Gem go only into the last category of this method, and the rest only
        // into those before it.
        var normalItems = Tradable(ItemType.Supplies).Where(static item => item.rarity != Rarity.Gem).ToList();
        var gemItems = Tradable(ItemType.Supplies).Where(static item => item.rarity == Rarity.Gem).ToList();
        // Only the first job of the first unlocked skill decides, so a book whose skill suits
        // several jobs is listed once, under the first of them. Each number in jobs needs a
        // template, because the job is used without a null check.
        yield return new("spell-book", static () => Word("技能书"), [.. jobs.Select(number => Data.jobTemplates[number]!).Select(job => new MarketPart(job.GetName,
            Sorted(normalItems.Where(item => item.suppliesDetail.skillUnlockDetails is [{ skillTemplate.JobTemplates: [var first, ..] }, ..]
                && first == job))))]);
        // The filled detail arrays decide the part, so an item with both a buff and a boss summon
        // appears in both.
        yield return Category("health-potion", "消耗品",
            new(static () => Word("消耗品"),
                Sorted(normalItems.Where(static item => item.suppliesDetail.buffAttackDetails.Length > 0 || item.suppliesDetail.specialEffects.Length > 0))),
            new(static () => Word("召唤"), Sorted(normalItems.Where(static item => item.suppliesDetail.bossSummonDetails.Length > 0))));
        yield return Category("chest", "箱子",
            new MarketPart(static () => Word("箱子"), Sorted(normalItems.Where(static item => item.suppliesDetail.dropItemValues.Length > 0))));
        // An item offered in two of the shops appears in both parts. If a shop has no template,
        // the comparison with true fails for each item, and its empty part is removed later.
        yield return Category("gems", "现金",
        [
            .. shops.Select(shop => new MarketPart(() => Word(shop.Name),
                Sorted(gemItems.Where(item => Data.shopTemplates[shop.Shop]?.shopItemDetails.Exists(offer => offer.itemTemplate == item) == true)))),
            new(static () => Word("外观"), Sorted(gemItems.Where(static item => item.suppliesDetail.jobSkins.Count > 0))),
        ]);
    }

    static IEnumerable<MarketCategory> Specials()
    {
        foreach (var (icon, name, origin) in new[] { ("chest", "打造", ItemOrigin.Craft), ("knapsack", "现金", ItemOrigin.Cash) })
            yield return Category(icon, name, new MarketPart(() => Word(name),
                [.. Tradable(ItemType.Special).Where(item => item.itemOrigin == origin).OrderBy(static item => item.index.Value)]));
    }

    static MarketCategory Category(string icon, string name, params MarketPart[] parts) => new(icon, () => Word(name), parts);

    /// <summary>
    /// The index breaks ties between items of equal rarity, which keeps the order independent of
    /// their place in the data.
    /// </summary>
    static List<ItemTemplate> Sorted(IEnumerable<ItemTemplate> items) => [.. items.OrderBy(static item => item.rarity).ThenBy(static item => item.index.Value)];

    /// <summary>
    /// The query is lazy and scans all item templates each time it is enumerated, which happens
    /// only while the table is being built.
    /// </summary>
    static IEnumerable<ItemTemplate> Tradable(ItemType type) => Data.itemTemplates.Where(item => item.itemType == type && TradeRules.IsTradable(item));
}
