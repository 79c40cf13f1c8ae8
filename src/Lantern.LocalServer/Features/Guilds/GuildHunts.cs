namespace Lantern.LocalServer.Features;

/// <summary>The guild boss that each member hunts with a party of their own: twice a day for free, then for gems.</summary>
static class GuildHunts
{
    const int FreeTimes = 2;
    const string AttemptKey = "guild hunt";

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildHunterBossTimes, TimesLeft);
        routes.AtMidnight(static session => session.Send(Messages.GuildHunterBossTimes, TimesLeft(session)));
        routes.On(Messages.GuildHunterBossStart, static (session, boss) => Begin(session, GetBoss(session, boss.Value, GuildBossType.HunterBoss)));
        routes.On(Messages.GuildHunterBoss, ApplyDamage);
    }

    /// <summary>Returns the boss. Throws a refusal if the guild's level is too low for it.</summary>
    public static GuildHunterBossTemplate GetBoss(Session session, int index, GuildBossType kind) =>
        session.Data.guildHunterBossTemplates[index] is { level.Value: > 0 } boss && boss.guildBossType == kind
            && Guilds.Of(session).Level >= boss.unlockLevel.Value
            ? boss : throw new Refusal(404);

    public static void Reward(Session session, GuildStrike strike)
    {
        if (session.Data.guildHunterBossTemplates[strike.Boss] is not { } boss)
            return;
        GuildStrikes.RewardDamage(session, boss, strike.Damage);
        if (strike.Damage >= MaxHealthOf(boss))
            Spoils.GiveLoot(session, [.. GuildStrikes.SpoilsOf(boss)]);
    }

    public static long MaxHealthOf(FighterTemplate boss) => boss.GetStateValue(StateType.MaxHp).Value;

    static Int32Data TimesLeft(Session session) => FreeTimes - Attempts.Used(session, AttemptKey);

    static void Begin(Session session, GuildHunterBossTemplate boss) => GuildStrikes.Begin(session, Fight.GuildHunt, boss, boss.challengeTime.Value, () =>
    {
        if (Attempts.Used(session, AttemptKey) < FreeTimes)
            Attempts.Use(session, AttemptKey, FreeTimes);
        else
            session.Pay(Money.Gems, boss.challengeCost.Value);
    });

    static void ApplyDamage(Session session, Int64Array2Data report)
    {
        if (GuildStrikes.Find(session, Fight.GuildHunt, report, out var damage) is not { } strike
            || session.Data.guildHunterBossTemplates[strike.Boss] is not { } boss)
            return;
        strike.Damage += Math.Min(damage, MaxHealthOf(boss) - strike.Damage);
        if (strike.Damage == MaxHealthOf(boss))
            GuildStrikes.Finish(session, strike);
        else
            Show(session, strike);
    }

    public static void Show(Session session, GuildStrike strike)
    {
        if (session.Data.guildHunterBossTemplates[strike.Boss] is { } boss)
            session.Send(Messages.GuildHunterBoss, GuildStrikes.ToBossValue(session, strike, boss, strike.Damage));
    }
}
