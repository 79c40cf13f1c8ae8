/*
 * Answers requests about the shared bosses and keeps their weekly damage records. A fight starts
 * in Begin, and each damage report passes through ApplyDamage to AddDamage, which writes to the
 * guild's GuildWeek and raises the guild's experience. The number of reached steps isn't stored:
 * it is counted from the total damage when needed, and only the number that a member has collected
 * is kept. Claim hands out these rewards one by one. GuildWeeks has SendUnclaimedRewards mail the
 * rest before it clears the records for a new week.
 */
namespace Lantern.LocalServer.Features;

/// <summary>
/// Guild bosses that can't be killed. The damage of all members adds up. At certain totals, called steps, everyone who has fought the boss can
/// collect a reward.
/// </summary>
static class GuildSharedBosses
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildShareBossesV2, List);
        routes.On(Messages.GuildShareBossV2Start, static (session, boss) => Begin(session, GetBoss(session, boss.Value)));
        routes.On(Messages.GuildShareBossV2, ApplyDamage);
        // The ranking asks only for a known boss, not for an open one, so it also answers for a
        // boss that the guild's level doesn't reach.
        routes.On(Messages.GuildShareBossRanks, static (session, boss) =>
        {
            var template = session.Data.GuildShareBossTemplates[boss.Value] ?? throw new Refusal(404);
            return FightRanks.ByDamage(session, Week(session).Of(template).Damages.Select(static entry => (entry.Key, entry.Value)));
        });
        routes.On(Messages.GuildShareBossReward, static (session, boss) => Claim(session, GetBoss(session, boss.Value)));
        Guilds.AtMidnight(routes, static session => session.Send(Messages.GuildShareBossesV2, List(session)));
    }

    /// <summary>
    /// List repeats the first half of this condition without the guild level, so members also see
    /// bosses that Begin still refuses.
    /// </summary>
    public static bool IsOpen(GuildShareBossTemplate boss, Guild guild) => boss is { hide: false, level.Value: > 0 } && guild.Level >= boss.guildLevel.Value;

    /// <summary>Adds damage, and guild experience for each step that is newly reached. Returns that experience.</summary>
    public static int AddDamage(Session session, Guild guild, GuildWeek week, GuildShareBossTemplate boss, long damage)
    {
        var record = week.Of(boss);
        // This must be counted before the damage is added, because the record's total changes at
        // once.
        var stepsBefore = CountReachedSteps(boss, record);
        record.AddDamage(session.RoleId, damage);
        // One hit can pass several steps. If 1 step was reached before and 3 are now,
        // Take(3).Skip(1) leaves the second and third. This needs shareDropList in ascending order
        // of damage, because a count of reached steps is used as a position in the list.
        var exp = boss.shareDropList.Take(CountReachedSteps(boss, record)).Skip(stepsBefore).Sum(static step => step.guildExp.Value);
        GuildDonations.AddExp(guild, exp);
        return exp;
    }

    /// <summary>Rewards a single fight in which the player has dealt enough damage.</summary>
    public static void Reward(Session session, GuildStrike bossFight)
    {
        // Ends quietly if the boss is unknown, if the damage of this fight is too low, or if the
        // player is no longer in the guild for which the fight began.
        if (session.Data.GuildShareBossTemplates[bossFight.Boss] is not { } boss || bossFight.Damage < boss.singleDrop.damage.Value
            || Guilds.Find(session) is not { } guild || guild.Id != bossFight.GuildId)
            return;
        Spoils.GiveLoot(session, boss.singleDrop.dropDetail.dropInfoValues);
        GuildDonations.AddExp(guild, boss.singleDrop.guildExp.Value);
        session.Send(Messages.GuildExp, boss.singleDrop.guildExp.Value);
    }

    /// <summary>Mails the players all shared rewards that they haven't collected.</summary>
    public static void SendUnclaimedRewards(Session session, GuildWeek week)
    {
        // The bosses are filtered by the existing records because week.Of would create an empty
        // record for a boss without one.
        foreach (var boss in session.Data.GuildShareBossTemplates.Where(boss => week.Bosses.ContainsKey(boss.name)))
        {
            var record = week.Of(boss);
            // The recipients come from the damage record, not from the guild's member list. Each
            // gets one mail per boss: with 3 steps reached and 1 collected, it holds the loot of
            // the second and third. Claimed isn't raised here, so the caller must clear the
            // records afterwards, or a second call would mail the same rewards again.
            foreach (var role in session.Existing(record.Damages.Keys).Where(static role => !ComputerPlayers.IsOne(role)))
                if (boss.shareDropList.Take(CountReachedSteps(boss, record)).Skip(record.Claimed.GetValueOrDefault(role.RoleId)).ToList()
                    is { Count: > 0 } unclaimed)
                    Mails.Send(role, MailTitle.ChallengeReward, DisplayLanguage.GetWord(boss.name, role.Language),
                        unclaimed.SelectMany(step => Drops.Roll(session.Random, step.dropDetail.dropInfoValues)));
        }
    }

    /// <summary>
    /// Reading the week can change it: GuildWeeks.Of first adds the computer players' fights and
    /// starts a new week if one is due. A role without a guild gets a refusal.
    /// </summary>
    static GuildWeek Week(Session session) => GuildWeeks.Of(session, Guilds.Of(session));

    static GuildShareBossTemplate GetBoss(Session session, int index) =>
        session.Data.GuildShareBossTemplates[index] is { } boss && IsOpen(boss, Guilds.Of(session)) ? boss : throw new Refusal(404);

    /// <summary>
    /// Reaching a threshold exactly counts. With steps at 100, 500 and 1000, a total of 600 gives
    /// 2.
    /// </summary>
    static int CountReachedSteps(GuildShareBossTemplate boss, GuildWeekBoss record) => boss.shareDropList.Count(step => record.Damage >= step.damage.Value);

    /// <summary>
    /// The player must have dealt damage to this boss this week. Damage by other members alone
    /// isn't enough.
    /// </summary>
    static bool HasReward(Session session, GuildShareBossTemplate boss, GuildWeekBoss record) =>
        record.Damages.GetValueOrDefault(session.RoleId) > 0 && record.Claimed.GetValueOrDefault(session.RoleId) < CountReachedSteps(boss, record);

    /// <summary>
    /// Begin uses up the attempt under this key and List looks it up, so both must build it here.
    /// </summary>
    static string AttemptKey(GuildShareBossTemplate boss) => $"guild boss {boss.index.Value}";

    static GuildShareBossData List(Session session)
    {
        // week.Of below adds an empty record for each listed boss without one. That does no harm
        // when unclaimed rewards are mailed, since a record without damage has no recipients.
        var (week, secondsLeft) = (Week(session), GuildWeeks.SecondsLeft(session));
        return new()
        {
            GuildId = Guilds.Of(session).Id,
            GuildShareBossValues =
            {
                session.Data.GuildShareBossTemplates.Where(static boss => boss is { hide: false, level.Value: > 0 })
                    .Select(boss => (Boss: boss, Record: week.Of(boss))).Select(entry => new GuildShareBossValue
                {
                    BossIndex = entry.Boss.index.Value,
                    CurrentDamage = entry.Record.Damage,
                    CurrentDamageMax = entry.Boss.shareDropList.LastOrDefault()?.damage.Value ?? 0,
                    RewardTimes = CountReachedSteps(entry.Boss, entry.Record),
                    RewardMaxTimes = entry.Boss.shareDropList.Count,
                    CurrentObtainRewardTimes = entry.Record.Claimed.GetValueOrDefault(session.RoleId),
                    // Also after a fight on an earlier day while its reward waits, because the client can only collect it then.
                    IsChallenged = Attempts.Used(session, AttemptKey(entry.Boss)) > 0 || HasReward(session, entry.Boss, entry.Record),
                    LeftTime = secondsLeft,
                }),
            },
        };
    }

    /// <summary>
    /// The attempt is handed over as a callback, so it is used up when GuildFights.Begin calls it,
    /// not before.
    /// </summary>
    static void Begin(Session session, GuildShareBossTemplate boss) =>
        GuildFights.Begin(session, Fight.GuildSharedBoss, boss, GuildWeeks.FightSeconds, () => Attempts.Use(session, AttemptKey(boss), 1));

    static void ApplyDamage(Session session, Int64Array2Data report)
    {
        // A report that matches no fight, or a fight whose boss is unknown, is ignored without an
        // answer.
        if (GuildFights.Find(session, Fight.GuildSharedBoss, report, out var damage) is not { } bossFight
            || session.Data.GuildShareBossTemplates[bossFight.Boss] is not { } boss)
            return;
        var guild = Guilds.Of(session);
        // One report can't count for more than the boss's full health, neither in the fight's
        // total nor in the guild's.
        damage = Math.Min(damage, GuildHunts.MaxHealthOf(boss));
        // The fight keeps its own sum, which Reward compares with the damage for the single drop.
        // The guild's weekly total is kept separately by AddDamage.
        bossFight.Damage += damage;
        if (AddDamage(session, guild, GuildWeeks.Of(session, guild), boss, damage) is > 0 and var exp)
            session.Send(Messages.GuildExp, exp);
        SendState(session, bossFight);
    }

    /// <summary>
    /// Times are kept in milliseconds, but the client gets EndTime in seconds. Damage is that of
    /// this fight, while CurrentGuildDamage is the week's total of all members.
    /// </summary>
    public static void SendState(Session session, GuildStrike bossFight)
    {
        if (session.Data.GuildShareBossTemplates[bossFight.Boss] is { } boss)
            session.Send(Messages.GuildShareBossV2, new RoleGuildShareBossValue
            {
                GuildId = bossFight.GuildId,
                BossIndex = boss.index.Value,
                Damage = bossFight.Damage,
                CurrentGuildDamage = Week(session).Of(boss).Damage,
                LeftTime = session.SecondsUntil(bossFight.EndsAt),
                EndTime = bossFight.EndsAt / 1000,
                Version = bossFight.Version,
            });
    }

    static void Claim(Session session, GuildShareBossTemplate boss)
    {
        var record = Week(session).Of(boss);
        // The number of collected rewards is also the index of the next one: after 1 reward,
        // shareDropList[1] is the second step.
        var claimed = record.Claimed.GetValueOrDefault(session.RoleId);
        if (record.Damages.GetValueOrDefault(session.RoleId) == 0)
            throw new Refusal("挑战后领取");
        // Each request collects one step at most. If none is waiting, the player only gets the
        // current list.
        if (claimed < CountReachedSteps(boss, record))
        {
            record.Claimed[session.RoleId] = claimed + 1;
            Spoils.GiveLoot(session, boss.shareDropList[claimed].dropDetail.dropInfoValues);
        }
        session.Send(Messages.GuildShareBossesV2, List(session));
    }
}
