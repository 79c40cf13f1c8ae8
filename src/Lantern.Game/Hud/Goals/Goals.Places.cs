using Lantern.Game.Role;
using Lantern.Game.World;

namespace Lantern.Game.Hud;

/// <summary>Where the hero could go.</summary>
public sealed partial class Goals
{
    const int LeastForCompany = 4;

    /// <summary>Hunt points that each level brings.</summary>
    const int PowerOfALevel = 5;

    /// <summary>Those that he isn't far too weak for: until then other things help him more.</summary>
    static IEnumerable<MapNodeTemplate> HuntingGrounds(LocalRoleState role) => World.GetMapNodeTemplates()
        .Where(place => place.IsHuntingGround && place.attackPower.Value <= role.attackPower.Value + NewInSight * PowerOfALevel);

    static Goal? Hunt(LocalRoleState role) => HuntGuide.GetInstance().FindBetter() is { } hunt
        ? new(hunt.sprite, hunt.GetName(), Word("怪物更值得打"), View<WorldMapPanel>().ShowHunt)
        : null;

    /// <summary>He has outgrown the monsters around him, and learns nothing from them any more.</summary>
    static Goal? MoveOn(LocalRoleState role) => Here?.LessonFor(role.level.Value) <= 0 ? Hunt(role) : null;

    /// <summary>The boatman takes along whoever has outgrown this side of the water.</summary>
    static Goal? Ride(LocalRoleState role) => Here is { } here && HuntGuide.GetInstance().FindRide(here) is var (harbour, ride)
        ? new("ferry", ride.target.GetName(), $"{Word("船家")}{Colon}{harbour.GetName()}", () => View<WorldMapPanel>().Show(harbour)) { IsElsewhere = true }
        : null;

    /// <summary>What is left to do in a village takes a fight first.</summary>
    static Goal? Depart(LocalRoleState role) =>
        Here is { IsPeaceful: true } village && HuntGuide.GetInstance().FindHunt(village) is var hunt && hunt != village
        ? new(hunt.sprite, hunt.GetName(), Word("出发冒险"), View<WorldMapPanel>().ShowHunt) { IsElsewhere = true }
        : null;

    /// <summary>The next place for a hero of his level lets nobody in who can't hold his own there.</summary>
    static Goal? Power(LocalRoleState role) => HuntingGrounds(role)
        .Where(place => HuntGuide.LevelFor(place) <= role.level.Value && place.attackPower.Value > role.attackPower.Value)
        .MinBy(static place => place.attackPower.Value) is { } closed
        ? new(closed.sprite, closed.GetName(), $"{Word("狩猎值")} {role.attackPower}/{closed.attackPower}", () => View<WorldMapPanel>().Show(closed), false)
        : null;

    /// <summary>Nobody learns less in company, and dungeons are made for it. Others go their own way again, and leave room for somebody new.</summary>
    static Goal? Company(LocalRoleState role) => role.level.Value >= LeastForCompany
        && TeamManager.GetInstance() is { members.Count: < PartyRules.MostMembers and var number, recruiting.Value: false } team
        && (number == 1 || team.IsLeader)
        ? new("three-friends", Word("招募队员"), $"{number}/{PartyRules.MostMembers}", Open<TeamRecruitSettingsDialog>)
        : null;

    /// <summary>
    /// Where treasure lies, once no more challenge points can be earned, unless he learns next to nothing there. Who has run out of other
    /// things to do is glad of it.
    /// </summary>
    static Goal? Treasure(LocalRoleState role)
    {
        var (now, most) = GameUtil.GetInstance().challengePoints.Value;
        if (now < most || Here is not { mapTreasureTemplate: null } here)
            return null;
        var hunting = HuntGuide.GetInstance().FindHunt(here).LessonFor(role.level.Value);
        var best = World.GetMapNodeTemplates().Where(static place => place.mapTreasureTemplate is not null)
            .Where(place => HuntGuide.LevelFor(place) <= role.level.Value && HuntGuide.WorthLeaving(place) * place.LessonFor(role.level.Value) >= hunting
                && place.GetObstacle(here, role.unlockLevel.Value, now, role.attackPower.Value) is null)
            .MaxBy(static place => place.unlockLevel.Value);
        return best is null ? null : new("locked-chest", best.GetName(), $"{Word("挑战点")} {now}/{most}", () => View<WorldMapPanel>().Show(best)) { ComesAgain = true };
    }

    static Goal? Box(LocalRoleState role) => MapBoxManager.GetInstance().own.Count(static own => own.Opens.IsOver) is > 0 and var full
        ? new("locked-chest", Word("地图宝箱"), $"{Word("领取")} x{full}", Open<MapTreasureDialog>)
        : null;
}
