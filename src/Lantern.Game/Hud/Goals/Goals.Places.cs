using Lantern.Game.Challenges;
using Lantern.Game.Items;
using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Where the hero could go.</summary>
public sealed partial class Goals
{
    static IEnumerable<MapNodeTemplate> HuntingGrounds =>
        World.GetMapNodeTemplates().Where(static place => !place.IsPeaceful && place.challengeValueModify.Value >= 0);

    static IEnumerable<DungeonTemplate> Dungeons => World.GetDungeonTemplates().Where(static dungeon => dungeon.defaultTimes.Value > 0);

    static Goal? Hunt(LocalRoleState role) => HuntGuide.GetInstance().FindBetter() is { } hunt
        ? new(hunt.sprite, hunt.GetName(), Word("怪物更值得打"), View<WorldMapPanel>().ShowHunt)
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
    static Goal? Dungeon(LocalRoleState role)
    {
        var tries = DungeonGate.GetInstance().dungeons.ToDictionary(static known => known.DungeonIndex, static known => known.LeftTimes);
        var most = Math.Min(role.unlockLevel.Value, role.level.Value + DungeonGate.PartyLead);
        return Dungeons.Where(dungeon => dungeon.unlockLevel.Value <= most && tries.GetValueOrDefault(dungeon.index.Value) > 0
            && UnitPrice.Of(dungeon.Cost).Covers(1))
            .MaxBy(static dungeon => dungeon.unlockLevel.Value) is { } open
            ? new(open.sprite, open.GetName(), $"{Word("剩余次数")}{Colon}{tries[open.index.Value]}", () => View<DungeonDialog>().Show(open))
            : null;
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
}
