using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Battles with a stage of their own.</summary>
public sealed partial class Goals
{
    /// <summary>So near a fight has to be to be waited for.</summary>
    const int FightInSight = 3;

    /// <summary>So far below him a dungeon has nothing left that he could use.</summary>
    const int Outgrown = 12;

    static IEnumerable<DungeonTemplate> Dungeons => World.GetDungeonTemplates().Where(static dungeon => dungeon.defaultTimes.Value > 0);

    /// <summary>
    /// What level a hero needs for each, and how strong his soul has to be. A boss of the world has many against it: there the soul alone
    /// decides.
    /// </summary>
    static IEnumerable<Opened> Fights =>
    [
        .. Dungeons.Select(static dungeon =>
            Fight(dungeon, DungeonGate.LevelFor(dungeon), dungeon.unlockLevel.Value, () => View<DungeonDialog>().Show(dungeon))),
        .. World.GetActiveMobsRaidTemplates().Select(static swarm =>
            Fight(swarm, swarm.unlockLevel.Value, swarm.unlockLevel.Value, Open<ActiveMobsRaidDialog>)),
        .. World.GetRaidBossTemplates().Select(static raid =>
            Fight(raid, raid.levelLimitMin.Value, raid.levelLimitMin.Value, Open<RaidBossListDialog>)),
        .. Bosses.Select(static boss => Fight(boss, 0, boss.level.Value, () => View<BossInfoDialog>().Show(boss))),
    ];

    /// <summary>The bosses that walk about in this land.</summary>
    static IEnumerable<WorldBossTemplate> Bosses =>
        World.GetWorldBossTemplates().Where(static boss => !boss.hideInList && boss.mapNodeTemplates.Count > 0 && boss.mapType == Here?.mapType);

    static Opened Fight(IndexTemplate thing, int level, int soul, Action open) => new(thing, level) { Soul = soul, IsFight = true, Open = open };

    /// <summary>Whoever has fallen there, or has left, goes on where he was.</summary>
    static Goal? Unfinished(LocalRoleState role) => DungeonManager.GetInstance().Waiting is { } dungeon
        ? new(dungeon.sprite, dungeon.GetName(), Word("继续挑战"), () => View<DungeonDialog>().Show(dungeon))
        : null;

    /// <summary>As often as the day allows, the hardest one that he has grown up to.</summary>
    static Goal? Dungeon(LocalRoleState role) => Enter(role, static dungeon => UnitPrice.Of(dungeon.Cost).Covers(1)) is { Dungeon: { } dungeon } open
        ? new(dungeon.sprite, dungeon.GetName(), $"{Word("剩余次数")}{Colon}{open.Tries}", () => View<DungeonDialog>().Show(dungeon))
        : null;

    /// <summary>Only soul stones are missing, which he may be about to spend on something else.</summary>
    static Goal? Entry(LocalRoleState role)
    {
        var stones = Bag.GetSpriteStoneNum();
        return Enter(role, dungeon => dungeon.soulStoneCost.Value > stones) is { Dungeon: { } dungeon }
            ? new(dungeon.sprite, dungeon.GetName(), $"{Word("魂石")} {stones:N0}/{dungeon.soulStoneCost.Value:N0}",
                () => View<DungeonDialog>().Show(dungeon), false)
            : null;
    }

    static (DungeonTemplate? Dungeon, int Tries) Enter(LocalRoleState role, Func<DungeonTemplate, bool> fits)
    {
        var tries = DungeonGate.GetInstance().dungeons.ToDictionary(static known => known.DungeonIndex, static known => known.LeftTimes);
        var best = Dungeons.Where(dungeon => dungeon.unlockLevel.Value <= role.unlockLevel.Value && DungeonGate.LevelFor(dungeon) <= role.level.Value)
            .Where(dungeon => dungeon.unlockLevel.Value >= role.level.Value - Outgrown && tries.GetValueOrDefault(dungeon.index.Value) > 0 && fits(dungeon))
            .MaxBy(static dungeon => dungeon.unlockLevel.Value);
        return (best, tries.GetValueOrDefault(best?.index.Value ?? 0));
    }

    /// <summary>While one can join. It brings things, but no experience: nothing for who still grows quickly.</summary>
    static Goal? Swarm(LocalRoleState role) => ActiveMobsRaidManager.GetInstance().lobby.Value is { ChallengeTimes: > 0, IsApplied: false } lobby
        && lobby.ActiveMobsRaidData.Status is MobsRaidStatus.SignUp or MobsRaidStatus.Battle
        && World.GetActiveMobsRaidTemplate(lobby.ActiveMobsRaidData.ActiveIndex) is { } swarm
        && swarm.unlockLevel.Value <= Math.Min(role.unlockLevel.Value, role.level.Value)
        ? new(swarm.sprite, swarm.GetName(), $"{Word("剩余次数")}{Colon}{lobby.ChallengeTimes}", Open<ActiveMobsRaidDialog>)
        : null;

    /// <summary>The hardest that he has grown up to.</summary>
    static Goal? Raid(LocalRoleState role) => RaidManager.GetInstance().times.Value.Left is > 0 and var times
        && (from raid in RaidManager.GetInstance().raids
            let template = World.GetRaidBossTemplate(raid.RaidBossIndex)!
            where raid.Status == RaidStatus.Open && template.levelLimitMin.Value <= Math.Min(role.unlockLevel.Value, role.level.Value)
            select (raid, template)).FirstOrDefault() is ({ } open, { } boss)
        ? new(boss.sprite, boss.GetName(), $"{Word("剩余次数")}{Colon}{times}", () => View<RaidBossActionDialog>().Show(open))
        : null;

    /// <summary>The strongest that lets him near.</summary>
    static Goal? Boss(LocalRoleState role) => Bosses
        .Where(boss => boss.level.Value <= role.unlockLevel.Value && WorldBossManager.GetInstance().Find(boss) is not null)
        .MaxBy(static boss => boss.level.Value) is { } boss
        ? new(boss.sprite, boss.GetName(), Word("挑战"), () => View<BossInfoDialog>().Show(boss))
        : null;

    /// <summary>Against somebody of his own strength. Tries come back with time, so he hears of them when all are there.</summary>
    static Goal? Duel(LocalRoleState role) => ArenaManager.GetInstance().duels.Value?.PkRoleStatus is { } own
        && ArenaRules.DuelsLeft(own.ChallengeTime, TimeUtils.GetInstance().TrickSecondTime()) == ArenaRules.MostDuels
        ? new("crossed-swords", Word("积分对决"), $"{Word("剩余次数")}{Colon}{ArenaRules.MostDuels}", Open<PkDialog>)
        : null;
}
