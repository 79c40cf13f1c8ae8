/*
 * Lets each member fight a guild boss whose damage is kept in that member's own GuildStrike, so
 * members don't share its health. Begin hands the fight to GuildFights along with the way to pay
 * for it, and ApplyDamage adds the client's reports until the health is used up. GuildFights calls
 * back into Reward and SendState, also when the time runs out or the player leaves.
 */
namespace Lantern.LocalServer.Features;

/// <summary>The guild boss that each member hunts with a party of their own: twice a day for free, then for gems.</summary>
static class GuildHunts
{
    const int FreeHunts = 2;
    const string AttemptKey = "guild hunt";

    public static void Add(Routes routes)
    {
        routes.On(Messages.GuildHunterBossTimes, FreeHuntsLeft);
        routes.AtMidnight(static session => session.Send(Messages.GuildHunterBossTimes, FreeHuntsLeft(session)));
        routes.On(Messages.GuildHunterBossStart, static (session, boss) => Begin(session, GetBoss(session, boss.Value, GuildBossType.HunterBoss)));
        routes.On(Messages.GuildHunterBoss, ApplyDamage);
    }

    /// <summary>Returns the boss. Throws a refusal if the guild's level is too low for it.</summary>
    public static GuildHunterBossTemplate GetBoss(Session session, int index, GuildBossType kind) =>
        session.Data.guildHunterBossTemplates[index] is { level.Value: > 0 } boss && boss.guildBossType == kind
            && Guilds.Of(session).Level >= boss.unlockLevel.Value
            ? boss : throw new Refusal(404);

    /// <summary>
    /// Also runs for a fight that was lost or interrupted. The damage share is then still paid, but
    /// the loot needs the full health.
    /// </summary>
    public static void Reward(Session session, GuildStrike bossFight)
    {
        if (session.Data.guildHunterBossTemplates[bossFight.Boss] is not { } boss)
            return;
        GuildFights.RewardDamage(session, boss, bossFight.Damage);
        if (bossFight.Damage >= MaxHealthOf(boss))
            Spoils.GiveLoot(session, [.. GuildFights.SpoilsOf(boss)]);
    }

    public static long MaxHealthOf(FighterTemplate boss) => boss.GetStateValue(StateType.MaxHp).Value;

    static Int32Data FreeHuntsLeft(Session session) => FreeHunts - Attempts.Used(session, AttemptKey);

    /// <summary>
    /// The payment is passed as a callback because GuildFights.Begin skips it when the same fight
    /// is still running.
    /// </summary>
    static void Begin(Session session, GuildHunterBossTemplate boss) => GuildFights.Begin(session, Fight.GuildHunt, boss, boss.challengeTime.Value, () =>
    {
        if (Attempts.Used(session, AttemptKey) < FreeHunts)
            Attempts.Use(session, AttemptKey, FreeHunts);
        else
            session.Pay(Money.Gems, boss.challengeCost.Value);
    });

    static void ApplyDamage(Session session, Int64Array2Data report)
    {
        if (GuildFights.Find(session, Fight.GuildHunt, report, out var damage) is not { } bossFight
            || session.Data.guildHunterBossTemplates[bossFight.Boss] is not { } boss)
            return;
        // Capped at the health left: with 1000 health and 900 dealt, a report of 250 adds 100. The
        // comparison for equality below relies on this cap.
        bossFight.Damage += Math.Min(damage, MaxHealthOf(boss) - bossFight.Damage);
        if (bossFight.Damage == MaxHealthOf(boss))
            GuildFights.Finish(session, bossFight);
        else
            SendState(session, bossFight);
    }

    public static void SendState(Session session, GuildStrike bossFight)
    {
        if (session.Data.guildHunterBossTemplates[bossFight.Boss] is { } boss)
            session.Send(Messages.GuildHunterBoss, GuildFights.ToBossValue(session, bossFight, boss, bossFight.Damage));
    }
}
