/*
 * Runs fights against bosses whose damage is collected in the guild's GuildWeek record, next to
 * the member's own damage in GuildStrike. ApplyDamage updates both: the shared record decides when
 * the boss is dead, the own damage decides the member's reward. Loot is mailed by AddDamage at the
 * kill, whereas Reward pays the damage share when GuildFights ends or closes a fight.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Guild bosses whose health is shared by the whole guild: the damage of all members adds up. Killing one rewards all who have fought it.</summary>
static class GuildKillableBosses
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildShareBosses, static (session, wanted) => List(session, wanted.Values));
        Guilds.AtMidnight(routes, static session =>
            session.Send(Messages.GuildShareBosses, List(session, session.Data.guildHunterBossTemplates.Select(static boss => boss.index.Value))));
        routes.On(Messages.GuildShareBossStart, static (session, boss) => Begin(session, GuildHunts.GetBoss(session, boss.Value, GuildBossType.Single)));
        routes.On(Messages.GuildShareBoss, ApplyDamage);
    }

    public static bool IsOpen(GuildHunterBossTemplate boss, Guild guild) =>
        boss is { guildBossType: GuildBossType.Single, level.Value: > 0 } && guild.Level >= boss.unlockLevel.Value;

    /// <summary>
    /// Adds damage to the shared record and mails the loot if this was the killing blow. With 300
    /// health left, a hit of 500 is recorded as 300 and sends the mails. A later hit finds 0 left
    /// and returns early, so the loot isn't sent twice.
    /// </summary>
    public static void AddDamage(Session session, GuildWeek week, GuildHunterBossTemplate boss, long damage)
    {
        var record = week.Of(boss);
        var healthLeft = GuildHunts.MaxHealthOf(boss) - record.Damage;
        record.AddDamage(session.RoleId, Math.Min(healthLeft, damage));
        if (healthLeft < 1 || damage < healthLeft)
            return;
        // Everyone with recorded damage is considered, however little it was, except computer
        // players. The drops are rolled anew for each hunter.
        foreach (var hunter in session.Existing(record.Damages.Where(static entry => entry.Value > 0).Select(static entry => entry.Key))
            .Where(static hunter => !ComputerPlayers.IsOne(hunter)).ToList())
            Mails.Send(hunter, MailTitle.ChallengeReward, DisplayLanguage.GetWord(boss.name, hunter.Language),
                Drops.Roll(session.Random, GuildFights.SpoilsOf(boss)));
    }

    /// <summary>
    /// Gives no loot, unlike the reward of GuildHunts, because the kill has already sent it by
    /// mail.
    /// </summary>
    public static void Reward(Session session, GuildStrike bossFight)
    {
        if (session.Data.guildHunterBossTemplates[bossFight.Boss] is { } boss)
            GuildFights.RewardDamage(session, boss, bossFight.Damage);
    }

    /// <summary>
    /// Duplicate, unknown and unsuitable indexes are dropped without an error. Dead bosses and
    /// those above the guild's level stay in the list.
    /// </summary>
    static GuildShareBossInfo List(Session session, IEnumerable<int> wanted)
    {
        var guild = Guilds.Of(session);
        var week = GuildWeeks.Of(session, guild);
        return new()
        {
            GuildBossValues =
            {
                wanted.Distinct().Select(index => session.Data.guildHunterBossTemplates[index])
                    .Where(static boss => boss is { guildBossType: GuildBossType.Single, level.Value: > 0 })
                    .Select(boss => GuildFights.ToBossValue(boss!, week.Of(boss!).Damage, guild.Id)),
            },
        };
    }

    static void Begin(Session session, GuildHunterBossTemplate boss)
    {
        // Checked before the fight begins, so that no attempt is used on a dead boss.
        if (GuildWeeks.Of(session, Guilds.Of(session)).Of(boss).Damage >= GuildHunts.MaxHealthOf(boss))
            throw new Refusal("已被击杀");
        GuildFights.Begin(session, Fight.GuildKillableBoss, boss, boss.challengeTime.Value, () => Attempts.Use(session, $"guild boss {boss.index.Value}", 1));
    }

    /// <summary>Counts reported damage. Another member may have killed the boss in the meantime.</summary>
    static void ApplyDamage(Session session, Int64Array2Data report)
    {
        if (GuildFights.Find(session, Fight.GuildKillableBoss, report, out var damage) is not { } bossFight
            || session.Data.guildHunterBossTemplates[bossFight.Boss] is not { } boss)
            return;
        var week = GuildWeeks.Of(session, Guilds.Of(session));
        // Must come before AddDamage, which changes the record read here. With 1000 health and 950
        // recorded, a report of 80 credits the member with 50; in the other order it would be 0.
        bossFight.Damage += Math.Min(damage, GuildHunts.MaxHealthOf(boss) - week.Of(boss).Damage);
        AddDamage(session, week, boss, damage);
        // Also true if another member has killed the boss, so this member's fight ends with the
        // next report.
        if (week.Of(boss).Damage >= GuildHunts.MaxHealthOf(boss))
            GuildFights.Finish(session, bossFight);
        else
            SendState(session, bossFight);
    }

    /// <summary>
    /// Shows the damage of the whole guild, not the member's own, so the health bar includes what
    /// others have dealt.
    /// </summary>
    public static void SendState(Session session, GuildStrike fight)
    {
        if (session.Data.guildHunterBossTemplates[fight.Boss] is { } boss)
            session.Send(Messages.GuildShareBoss, GuildFights.ToBossValue(session, fight, boss, GuildWeeks.Of(session, Guilds.Of(session)).Of(boss).Damage));
    }
}
