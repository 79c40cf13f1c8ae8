using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Where the hero could go.</summary>
public sealed partial class Goals
{
    /// <summary>So near a fight has to be to be waited for.</summary>
    const int FightInSight = 3;

    /// <summary>So far below him a dungeon has nothing left that he could use.</summary>
    const int Outgrown = 12;

    const int LeastForCompany = 4;

    static IEnumerable<MapNodeTemplate> HuntingGrounds =>
        World.GetMapNodeTemplates().Where(static place => !place.IsPeaceful && place.challengeValueModify.Value >= 0);

    static IEnumerable<DungeonTemplate> Dungeons => World.GetDungeonTemplates().Where(static dungeon => dungeon.defaultTimes.Value > 0);

    /// <summary>
    /// Battles with a stage of their own, what level a hero needs for each, and how strong his soul has to be. Where many strike together, the
    /// soul alone decides.
    /// </summary>
    static IEnumerable<Opened> Fights =>
    [
        .. Dungeons.Select(static dungeon =>
            Fight(dungeon, DungeonGate.LevelFor(dungeon), dungeon.unlockLevel.Value, () => View<DungeonDialog>().Show(dungeon))),
        .. World.GetActiveMobsRaidTemplates().Select(static swarm =>
            Fight(swarm, swarm.unlockLevel.Value, swarm.unlockLevel.Value, Open<ActiveMobsRaidDialog>)),
        .. World.GetRaidBossTemplates().Select(static raid => Fight(raid, 0, raid.levelLimitMin.Value, Open<RaidBossListDialog>)),
        .. Bosses.Select(static boss => Fight(boss, 0, boss.level.Value, () => View<BossInfoDialog>().Show(boss))),
    ];

    /// <summary>The bosses that walk about in this land.</summary>
    static IEnumerable<WorldBossTemplate> Bosses =>
        World.GetWorldBossTemplates().Where(static boss => !boss.hideInList && boss.mapNodeTemplates.Count > 0 && boss.mapType == Here?.mapType);

    static Opened Fight(IndexTemplate thing, int level, int soul, Action open) => new(thing, level) { Soul = soul, IsFight = true, Open = open };

    static Goal? Hunt(LocalRoleState role) => HuntGuide.GetInstance().FindBetter() is { } hunt
        ? new(hunt.sprite, hunt.GetName(), Word("怪物更值得打"), View<WorldMapPanel>().ShowHunt)
        : null;

    /// <summary>The boatman takes along whoever has outgrown this side of the water.</summary>
    static Goal? Ride(LocalRoleState role) => Here is { } here && role.targetMapId.Value == 0 && HuntGuide.GetInstance().FindRide(here) is var (harbour, ride)
        ? new("ferry", ride.target.GetName(), $"{Word("船家")}{Colon}{harbour.GetName()}", () => View<WorldMapPanel>().Show(harbour))
        : null;

    /// <summary>What is left to do in a village takes a fight first.</summary>
    static Goal? Depart(LocalRoleState role) => Here is { IsPeaceful: true } village && role.targetMapId.Value == 0
        && HuntGuide.GetInstance().FindHunt(village) is var hunt && hunt != village
        ? new(hunt.sprite, hunt.GetName(), Word("出发冒险"), View<WorldMapPanel>().ShowHunt)
        : null;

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

    /// <summary>It brings things, but no experience: nothing for who still grows quickly.</summary>
    static Goal? Swarm(LocalRoleState role) => ActiveMobsRaidManager.GetInstance().lobby.Value is { ChallengeTimes: > 0 } lobby
        && World.GetActiveMobsRaidTemplate(lobby.ActiveMobsRaidData.ActiveIndex) is { } swarm
        && swarm.unlockLevel.Value <= Math.Min(role.unlockLevel.Value, role.level.Value)
        ? new(swarm.sprite, swarm.GetName(), $"{Word("剩余次数")}{Colon}{lobby.ChallengeTimes}", Open<ActiveMobsRaidDialog>)
        : null;

    /// <summary>The next place for a hero of his level lets nobody in who can't hold his own there.</summary>
    static Goal? Power(LocalRoleState role) => HuntingGrounds
        .Where(place => HuntGuide.LevelFor(place) <= role.level.Value && place.attackPower.Value > role.attackPower.Value)
        .MinBy(static place => place.attackPower.Value) is { } closed
        ? new(closed.sprite, closed.GetName(), $"{Word("狩猎值")} {role.attackPower}/{closed.attackPower}", () => View<WorldMapPanel>().Show(closed), false)
        : null;

    /// <summary>The strongest that lets him near.</summary>
    static Goal? Boss(LocalRoleState role) => Bosses
        .Where(boss => boss.level.Value <= role.unlockLevel.Value && WorldBossManager.GetInstance().Find(boss) is not null)
        .MaxBy(static boss => boss.level.Value) is { } boss
        ? new(boss.sprite, boss.GetName(), Word("挑战"), () => View<BossInfoDialog>().Show(boss))
        : null;

    /// <summary>Nobody learns less in company, and dungeons are made for it.</summary>
    static Goal? Company(LocalRoleState role) => role.level.Value >= LeastForCompany
        && TeamManager.GetInstance() is { members.Count: 1, recruiting.Value: false }
        ? new("three-friends", Word("招募队员"), $"1/{PartyRules.MostMembers}", Open<TeamRecruitSettingsDialog>)
        : null;

    /// <summary>Where treasure lies, once no more challenge points can be earned, and as long as he still learns there.</summary>
    static Goal? Treasure(LocalRoleState role)
    {
        var (now, most) = GameUtil.GetInstance().challengePoints.Value;
        var best = World.GetMapNodeTemplates().Where(static place => place.mapTreasureTemplate is not null)
            .Where(place => HuntGuide.LevelFor(place) <= role.level.Value && place.LessonFor(role.level.Value) > 0
                && place.GetObstacle(Here, role.unlockLevel.Value, now, role.attackPower.Value) is null)
            .MaxBy(static place => place.unlockLevel.Value);
        return best is not null && best != Here && now >= most
            ? new("locked-chest", best.GetName(), $"{Word("挑战点")} {now}/{most}", () => View<WorldMapPanel>().Show(best))
            : null;
    }

    static Goal? Box(LocalRoleState role) => MapBoxManager.GetInstance().own.Count(static own => own.Opens.IsOver) is > 0 and var full
        ? new("locked-chest", Word("地图宝箱"), $"{Word("领取")} x{full}", Open<MapTreasureDialog>)
        : null;
}
