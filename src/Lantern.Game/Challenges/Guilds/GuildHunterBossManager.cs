/*
 * Supplies the base fight with what is particular to the guild hunt: the messages that start,
 * carry and end it, the frame shown over it, and how to read a GuildBossValue. The boss's index
 * alone leads to its fighter and stage, through FindBoss.
 */
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>The fight of a guild member's party against the boss of the guild hunt.</summary>
public sealed class GuildHunterBossManager : GuildBossFight<GuildHunterBossManager, GuildBossValue>, IStartsWithGame
{
    protected override Request<Int32Data> StartMessage => Messages.GuildHunterBossStart;
    protected override Message<Int64Array2Data, GuildBossValue> FightMessage => Messages.GuildHunterBoss;
    protected override Message EndMessage => Messages.GuildHunterBossEnd;
    protected override BaseView Frame => View<GuildBossStateDialog>();

    protected override long VersionOf(GuildBossValue boss) => boss.Version;

    protected override long SecondsLeft(GuildBossValue boss) => boss.LeftTime;

    protected override bool IsDead(GuildBossValue boss) => boss.IsDead;

    /// <summary>
    /// Writes into the later value, so that FindBoss finds the same template for it as for the
    /// first.
    /// </summary>
    protected override void CopyIndex(GuildBossValue later, GuildBossValue first) => later.Index = first.Index;

    protected override (FighterTemplate, MapModuleTemplate)? FindTemplate(GuildBossValue boss) => FindBoss(boss);

    /// <summary>
    /// Also used by GuildShareBossManager. An index without a template gives null.
    /// </summary>
    internal static (FighterTemplate, MapModuleTemplate)? FindBoss(GuildBossValue boss) =>
        ScriptObjectManager.GetInstance().GetGuildHunterBossTemplate(boss.Index) is { } template ? (template, template.mapModuleTemplate) : null;
}
