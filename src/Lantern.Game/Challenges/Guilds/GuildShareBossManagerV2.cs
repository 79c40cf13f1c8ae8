/*
 * Adapts the base fight to bosses that outlast it: unlike the two fights over GuildBossValue, it
 * doesn't override IsDead. The server's answers are RoleGuildShareBossValue, and
 * GuildShareBossStateDialog shows them by binding to this manager's state.
 */
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The fight against a boss that can't be killed. The guild is rewarded for the damage of all its members.</summary>
public sealed class GuildShareBossManagerV2 : GuildBossFight<GuildShareBossManagerV2, RoleGuildShareBossValue>, IStartsWithGame
{
    protected override Request<Int32Data> StartMessage => Messages.GuildShareBossV2Start;
    protected override Message<Int64Array2Data, RoleGuildShareBossValue> FightMessage => Messages.GuildShareBossV2;
    protected override Message EndMessage => Messages.GuildShareBossV2End;
    protected override BaseView Frame => View<GuildShareBossStateDialog>();

    protected override long VersionOf(RoleGuildShareBossValue boss) => boss.Version;

    protected override long SecondsLeft(RoleGuildShareBossValue boss) => boss.LeftTime;

    protected override void CopyIndex(RoleGuildShareBossValue later, RoleGuildShareBossValue first) => later.BossIndex = first.BossIndex;

    /// <summary>
    /// Searches the share boss templates, not those of the guild hunt, so an index from one must
    /// not be used with the other. Null if there is no such template.
    /// </summary>
    protected override (FighterTemplate, MapModuleTemplate)? FindTemplate(RoleGuildShareBossValue boss) =>
        ScriptObjectManager.GetInstance().GetGuildShareBossTemplate(boss.BossIndex) is { } template ? (template, template.mapModuleTemplate) : null;
}
