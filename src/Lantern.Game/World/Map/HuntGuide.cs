using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Where the hero would learn most by now, of the places that he has grown up to.</summary>
public sealed class HuntGuide : Singleton<HuntGuide>, IStartsWithGame
{
    /// <summary>From then on players have reasons of their own to stay somewhere.</summary>
    const int LastGuidedLevel = 30;

    /// <summary>Monsters that are hardly better aren't worth the way.</summary>
    const double WorthTheWay = 1.1;

    /// <summary>There are better monsters than here. It tells new players that it is time to travel on.</summary>
    public readonly Watched<bool> isBetterOpen = new(false);

    /// <summary>The role can walk there from here at any time, without challenge points.</summary>
    public static bool IsOpen(MapNodeTemplate place, MapNodeTemplate? here, LocalRoleState role) =>
        place.GetObstacle(here, role.unlockLevel.Value, 0, role.attackPower.Value) is null;

    /// <summary>The best place to hunt for the current role; here, if there is no better one.</summary>
    public MapNodeTemplate FindHunt(MapNodeTemplate here) => RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role
        ? ScriptObjectManager.GetInstance().GetMapNodeTemplates()
            .Where(place => place.IsHuntingGround && place.unlockLevel.Value <= role.level.Value && IsOpen(place, here, role)).Prepend(here)
            .MaxBy(place => place.LessonFor(role.level.Value))!
        : here;

    /// <summary>
    /// Nothing in a village, where the way out is shown anyway, nor on the way: who travels knows where to. Nor for who is after treasure.
    /// </summary>
    public MapNodeTemplate? FindBetter() => GameUtil.GetInstance().currentMap.Value is { IsPeaceful: false, mapTreasureTemplate: null } here
        && RoleManager.GetInstance().GetCurrentLocalRoleState() is { targetMapId.Value: 0 } role && FindHunt(here) is var hunt
        && hunt.LessonFor(role.level.Value) > WorthTheWay * here.LessonFor(role.level.Value) ? hunt : null;

    protected override void Init()
    {
        GameUtil.GetInstance().currentMap.AddListener(_ => Check());
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => Check());
    }

    void Check() => isBetterOpen.Value = RoleManager.GetInstance().GetCurrentLocalRoleState()?.level.Value <= LastGuidedLevel && FindBetter() is not null;
}
