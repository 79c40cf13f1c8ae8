using Proto;

namespace Lantern.Game.Items;

public sealed partial class BoxInfoDialog
{
    /// <summary>Lists the contents of a box.</summary>
    public void Show(ItemTemplate box) => Show(box.suppliesDetail.dropItemValues.SelectMany(static group => group.dropInfoWeightValues)
        .Select(static drop => new ShowDropValue(drop, showNumber: true)));

    public void Show(DungeonTemplate dungeon) => Show(DistinctDrops(dungeon.spawnDetail.Drops));

    public void Show(GuildShareBossTemplate boss) =>
        Show(DistinctDrops(boss.shareDropList.Prepend(boss.singleDrop).SelectMany(static share => share.dropDetail.dropInfoValues)));

    /// <summary>Lists the drops of all challenges at the difficulty <paramref name="targetStar"/>, which counts from 1.</summary>
    public void Show(AnotherWorldChallengeList challenges, int targetStar) => Show(DistinctDrops(
        from challenge in challenges.AnotherWorldChallengeValues
        let monster = ScriptObjectManager.GetInstance().GetAnotherWorldMonsterTemplate(challenge.Index)
        where targetStar >= 1 && monster?.dropItemDetails.Count >= targetStar
        from drop in monster.dropItemDetails[targetStar - 1].dropInfoValues
        select drop));

    /// <summary>
    /// Lists the drops of a boss, the rarest first. If a drop requires a minimum hunter value (the role's total strength), a note shows this minimum.
    /// </summary>
    public void Show(WorldBossTemplate boss)
    {
        var drops = boss.dropDetail;
        Show(drops.killMobRankDrops.SelectMany(static rank => Each(rank.dropDetail.dropInfoValues, ""))
            .Concat(drops.hunterValueDrops.SelectMany(static hunt => Each(hunt.dropDetail.dropInfoValues, $"{Word("狩猎值")}{Colon}{hunt.minHunterValueRequire}")))
            .Concat(Each(drops.randomDropValues, "")).DistinctBy(static value => (value.dropInfoWeightValue.itemTemplate, value.noteString))
            .OrderByDescending(static value => value.dropInfoWeightValue.itemTemplate.rarity));

        static IEnumerable<ShowDropValue> Each(IEnumerable<DropInfoValue> groups, string note) =>
            groups.SelectMany(static group => group.dropInfoWeightValues).Select(drop => new ShowDropValue(drop, note));
    }

    /// <summary>
    /// Lists the drops of all floors, added up for each item. Drops with a chance below 100% only count for the upper end of the shown range. In
    /// harder dungeons the chances are higher, and above 100% a drop is found several times.
    /// </summary>
    public void Show(GuildDungeonTemplate dungeon)
    {
        var totals = new Dictionary<ItemTemplate, DropInfoWeightValue>();
        foreach (var group in dungeon.guildDungeonLevels.SelectMany(static level => level.guildDungeonLevelValues).SelectMany(DropsOf)
            .SelectMany(static drop => drop.dropInfoValues))
            foreach (var drop in group.dropInfoWeightValues)
            {
                if (!totals.TryGetValue(drop.itemTemplate, out var total))
                    totals.Add(drop.itemTemplate, total = new() { itemTemplate = drop.itemTemplate, baseNum = 0, isBound = drop.isBound });
                var times = group.dropValue.Value * dungeon.found.Value;
                var min = (int)times * drop.baseNum;
                total.baseNum += min;
                total.extraNum += (int)MathF.Ceiling(times) * (drop.baseNum + drop.extraNum) - min;
            }
        Show(totals.Values.OrderByDescending(static drop => drop.itemTemplate.rarity).ThenBy(static drop => drop.itemTemplate.itemType)
            .Select(static drop => new ShowDropValue(drop, showNumber: true)));

        static IEnumerable<DropDetail> DropsOf(GuildDungeonLevelValue level) =>
            level.subRooms.Prepend(level.mainRoom).SelectMany(static room => room.guildDungeonRoomMobDetails)
                .Select(static mob => mob.dropDetail).Append(level.dropDetail);
    }

    /// <summary>Lists the rewards that a guild dungeon has given.</summary>
    public void Show(GuildDungeonData dungeon) => Show(
        from reward in dungeon.RewardItemValues
        let item = ScriptObjectManager.GetInstance().dataTemplate.FindItem(reward.ItemIndex, reward.ItemType)
        where item is not null
        select new ShowDropValue(new() { itemTemplate = item, baseNum = reward.ItemNum, isBound = reward.IsBound }, showNumber: true));

    /// <summary>Lists what a pass brings.</summary>
    public void Show(IEnumerable<ObtainItemValue> values) => Show(values.Select(static value =>
        new ShowDropValue(new() { itemTemplate = value.itemTemplate, baseNum = value.number.Value }, showNumber: true)));

    public void Show(IEnumerable<ItemTemplate> items) => Show(items.Select(static item => new ShowDropValue(new() { itemTemplate = item })));

    static IEnumerable<ShowDropValue> DistinctDrops(IEnumerable<DropInfoValue> groups) =>
        groups.SelectMany(static group => group.dropInfoWeightValues).DistinctBy(static drop => drop.itemTemplate)
            .Select(static drop => new ShowDropValue(drop));
}
