/*
 * Rolls the loot of a world boss for each ranked fighter, hands it out and shows the players what
 * everyone got. Share goes through the ranking, and GroupsFor picks the drop groups that fit a
 * fighter's rank and hunter value. Reward pays real players and adds their soul stones to the same
 * list of drops, from which Share then builds the common message. That message is sent only after
 * the loop over the ranking, because each player's copy also holds the loot of the others.
 */
namespace Lantern.LocalServer.Features;

/// <summary>The loot of world bosses, drawn for each attacker. A good rank brings more, and so does a high hunter value, except for summoned bosses.</summary>
static class BossSpoils
{
    /// <summary>Factor for the loot chances of summoned bosses.</summary>
    const float SummonedLootFactor = 1.5f;

    public static void Share(Session session, WorldBossTemplate boss, BossFighters fighters, bool isSummoned = false)
    {
        var ranking = session.Existing(fighters.Ranking().Select(static striker => striker.Role)).ToList();
        var message = new BossRewardData();
        for (var index = 0; index < ranking.Count; index++)
        {
            var role = ranking[index];
            // Rank is the position in the list plus one, so the first fighter rolls with rank 1.
            var found = Drops.Roll(session.Random, GroupsFor(boss, index + 1, isSummoned ? null : role.Role.StateData.AttackPower),
                isSummoned ? SummonedLootFactor : 1);
            if (ComputerPlayers.IsOne(role))
                // Only the rare loot of computer players is shown.
                found.RemoveAll(drop => !IsRare(boss, drop.Item));
            else
                Reward(role, boss, found);
            // A fighter without loot to show gets no entry, not even a name. For computer players,
            // this is so whenever nothing rare was rolled.
            if (found.Count == 0)
                continue;
            message.BossRewardRoleValues.Add(new BossRewardRoleValue { RoleId = role.RoleId, RoleName = role.Role.StateData.Name });
            // Merges equal drops: 2 and 3 of an item, both bound, become one entry of 5, while
            // unbound ones stay separate.
            message.BossRewardValues.Add(found.GroupBy(static drop => (drop.Item, drop.IsBound)).Select(drops => new BossRewardValue
                {
                    ItemIndex = drops.Key.Item.index.Value, ItemType = (int)drops.Key.Item.itemType, ItemNumber = drops.Sum(static one => one.Number),
                    RoleId = role.RoleId, IsBinding = drops.Key.IsBound
                }));
        }
        // Each player gets a list that begins with their own loot, the rarest items first.
        foreach (var player in ranking.Where(static role => !ComputerPlayers.IsOne(role)))
            player.Send(Messages.BossReward, new()
            {
                BossRewardRoleValues = { message.BossRewardRoleValues },
                BossRewardValues =
                {
                    message.BossRewardValues.OrderByDescending(value => value.RoleId == player.RoleId)
                        .ThenByDescending(value => session.Data.FindItem(value.ItemIndex, value.ItemType)!.rarity)
                },
            });
    }

    /// <summary>
    /// Changes the caller's list, so it must run before the message is built from it.
    /// </summary>
    static void Reward(Session role, WorldBossTemplate boss, List<(ItemTemplate Item, int Number, bool IsBound)> found)
    {
        MobCards.AddKills(role, MobCardKind.Boss, boss, 1);
        role.Give(Money.Experience, boss.dropDetail.exp.Value);
        foreach (var (item, number, isBound) in found)
        {
            role.GiveOrMail(item, number, isBound);
            if (IsRare(boss, item))
                Notices.AnnounceLoot(role, boss, item);
        }
        if (role.Data.itemTemplates[(int)Money.SoulStones] is { } stones && boss.dropDetail.spriteStone.Value is > 0 and var amount)
        {
            role.Give(Money.SoulStones, amount);
            // Inserted only after the loop, as changing a list while enumerating it throws. The
            // stones are thus neither given twice nor announced.
            found.Insert(0, (stones, amount, false));
        }
    }

    /// <summary>
    /// Judges an item only against the random drop groups, whichever group it was actually drawn
    /// from.
    /// </summary>
    static bool IsRare(WorldBossTemplate boss, ItemTemplate item) =>
        Drops.IsNotable(boss.dropDetail.randomDropValues.SelectMany(static group => group.dropInfoWeightValues), item);

    /// <param name="hunterValue">The role's hunter value. Null for a summoned boss, whose loot doesn't depend on it.</param>
    static IEnumerable<DropInfoValue> GroupsFor(WorldBossTemplate boss, int rank, int? hunterValue)
    {
        var drops = boss.dropDetail;
        // The best rank is the lowest number: maxRank 1 and minRank 3 cover ranks 1 to 3, both
        // included. Hunter value ranges exclude their upper end, so adjoining ranges don't
        // overlap. Comparisons with a null hunter value are false, which leaves out all those
        // prizes.
        return
        [
            .. drops.allDropValues,
            .. drops.killMobRankDrops.Where(prize => rank >= prize.maxRank.Value && rank <= prize.minRank.Value)
                .SelectMany(static prize => prize.dropDetail.dropInfoValues),
            .. drops.hunterValueDrops.Where(prize => hunterValue >= prize.minHunterValueRequire.Value && hunterValue < prize.maxHunterValueRequire.Value)
                .SelectMany(static prize => prize.dropDetail.dropInfoValues),
            .. drops.randomDropValues,
            .. boss.FindMapFragment() is { } fragment && hunterValue is not null
                ? [new DropInfoValue { dropValue = 1, dropInfoWeightValues = [fragment] }]
                : Array.Empty<DropInfoValue>(),
        ];
    }
}
