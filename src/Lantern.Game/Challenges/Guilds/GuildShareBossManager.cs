/*
 * Gives the base fight the messages for a boss whose health the guild wears down together. The
 * value type, the frame and the template lookup are those of the guild hunt, so a change to
 * GuildHunterBossManager.FindBoss affects both fights.
 */
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The fight against a boss that the members of the guild kill together, over many fights.</summary>
public sealed class GuildShareBossManager : GuildBossFight<GuildShareBossManager, GuildBossValue>, IStartsWithGame
{
    protected override Request<Int32Data> StartMessage => Messages.GuildShareBossStart;
    protected override Message<Int64Array2Data, GuildBossValue> FightMessage => Messages.GuildShareBoss;
    protected override Message EndMessage => Messages.GuildShareBossEnd;
    protected override BaseView Frame => View<GuildBossStateDialog>();
    /// <summary>
    /// The guild hunt doesn't override this, so the two fights can differ in type though they share
    /// their frame.
    /// </summary>
    protected override BattleType BattleType => BattleType.WorldBoss;

    protected override long VersionOf(GuildBossValue boss) => boss.Version;

    protected override long SecondsLeft(GuildBossValue boss) => boss.LeftTime;

    protected override bool IsDead(GuildBossValue boss) => boss.IsDead;

    protected override void CopyIndex(GuildBossValue later, GuildBossValue first) => later.Index = first.Index;

    protected override (FighterTemplate, MapModuleTemplate)? FindTemplate(GuildBossValue boss) => GuildHunterBossManager.FindBoss(boss);
}
