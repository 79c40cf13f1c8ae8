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
            .. drops.allDropValues.SelectMany(static group => Each(group)),
            .. drops.killMobRankDrops.SelectMany(static prize => prize.dropDetail.dropInfoValues).SelectMany(static group => Each(group)),
            .. drops.hunterValueDrops.SelectMany(static prize =>
                prize.dropDetail.dropInfoValues.SelectMany(group => Each(group, prize.minHunterValueRequire > 0 ? $"{Word("狩猎值")}{Colon}{prize.minHunterValueRequire}" : ""))),
            .. drops.randomDropValues.SelectMany(static group => Each(group)),
            .. boss.FindMapFragment() is { } piece ? [new ShowDropValue(piece)] : Array.Empty<ShowDropValue>(),
        ]);
    }

    /// <summary>Returns what a summoned boss can drop. Unlike other bosses, it has no drops for hunting points and no map fragment.</summary>
    public static List<ShowDropValue> OfCalled(WorldBossTemplate boss)
    {
        var drops = boss.dropDetail;
        return Sorted(drops.allDropValues.Concat(drops.killMobRankDrops.SelectMany(static prize => prize.dropDetail.dropInfoValues))
            .Concat(drops.randomDropValues).SelectMany(static group => Each(group)));
    }

    static IEnumerable<ShowDropValue> Each(DropInfoValue group, string note = "") => group.dropInfoWeightValues.Select(drop => new ShowDropValue(drop, note));

    static List<ShowDropValue> Sorted(IEnumerable<ShowDropValue> drops) =>
        [.. drops.DistinctBy(static drop => (drop.dropInfoWeightValue.itemTemplate, drop.noteString))
            .OrderByDescending(static drop => drop.dropInfoWeightValue.itemTemplate.rarity)
            .ThenByDescending(static drop => drop.dropInfoWeightValue.itemTemplate.itemType)];
}
