/*
 * Flattens the nested drop tables of a world boss template into one list that the dialogs can
 * show. Both entry points collect drop groups, turn every weighted entry into a ShowDropValue
 * through Drops, and leave removing duplicates and ordering to Sorted. No state is kept, so each
 * call builds a new list from the template.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Challenges;

/// <summary>What a world boss can drop, the rarest items first.</summary>
static class BossDrops
{
    public static List<ShowDropValue> Of(WorldBossTemplate boss)
    {
        var drops = boss.dropDetail;
        return Sorted(
        [
            .. drops.allDropValues.SelectMany(static group => Drops(group)),
            .. drops.killMobRankDrops.SelectMany(static reward => reward.dropDetail.dropInfoValues).SelectMany(static group => Drops(group)),
            .. drops.hunterValueDrops.SelectMany(static reward =>
                reward.dropDetail.dropInfoValues.SelectMany(group => Drops(group, reward.minHunterValueRequire > 0 ? $"{Word("狩猎值")}{Colon}{reward.minHunterValueRequire}" : ""))),
            .. drops.randomDropValues.SelectMany(static group => Drops(group)),
            .. boss.FindMapFragment() is { } fragment ? [new ShowDropValue(fragment)] : Array.Empty<ShowDropValue>(),
        ]);
    }

    /// <summary>Returns what a summoned boss can drop. Unlike other bosses, it has no drops that require a hunter value, and no map fragment.</summary>
    public static List<ShowDropValue> OfSummoned(WorldBossTemplate boss)
    {
        // The groups are joined before Drops runs on them, so every entry gets the empty note and
        // an item that occurs in several tables is listed once.
        var drops = boss.dropDetail;
        return Sorted(drops.allDropValues.Concat(drops.killMobRankDrops.SelectMany(static reward => reward.dropDetail.dropInfoValues))
            .Concat(drops.randomDropValues).SelectMany(static group => Drops(group)));
    }

    static IEnumerable<ShowDropValue> Drops(DropInfoValue group, string note = "") => group.dropInfoWeightValues.Select(drop => new ShowDropValue(drop, note));

    /// <summary>
    /// The note is part of the key: an item offered at hunter values 100 and 200 stays as two
    /// entries, while the same item with the same note appears once.
    /// </summary>
    static List<ShowDropValue> Sorted(IEnumerable<ShowDropValue> drops) =>
        [.. drops.DistinctBy(static drop => (drop.dropInfoWeightValue.itemTemplate, drop.noteString))
            .OrderByDescending(static drop => drop.dropInfoWeightValue.itemTemplate.rarity)
            .ThenByDescending(static drop => drop.dropInfoWeightValue.itemTemplate.itemType)];
}
