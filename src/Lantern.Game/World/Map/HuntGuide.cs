using Lantern.Game.Role;

namespace Lantern.Game.World;

/// <summary>Where the hero would learn most by now: the best monsters that are open to him, and not above him.</summary>
public sealed class HuntGuide : Singleton<HuntGuide>, IStartsWithGame
{
    /// <summary>From then on players have reasons of their own to stay somewhere.</summary>
    const int LastGuidedLevel = 30;

    /// <summary>There are better monsters than here. It tells new players that it is time to travel on.</summary>
    public readonly Watched<bool> isBetterOpen = new(false);

    /// <summary>The best place to hunt for the current role; here, if there is no better one.</summary>
    public MapNodeTemplate FindHunt(MapNodeTemplate here)
    {
        var best = here;
        if (RoleManager.GetInstance().GetCurrentLocalRoleState() is not { } role)
            return best;
        foreach (var place in ScriptObjectManager.GetInstance().GetMapNodeTemplates())
            if (!place.IsPeaceful && place.challengeValueModify.Value >= 0 && place.unlockLevel.Value <= role.level.Value
                && (best.IsPeaceful || place.unlockLevel.Value > best.unlockLevel.Value)
                && place.GetObstacle(here, role.unlockLevel.Value, 0, role.attackPower.Value) is null)
                best = place;
        return best;
    }

    protected override void Init()
    {
        GameUtil.GetInstance().currentMap.AddListener(_ => Check());
        RoleManager.GetInstance().AddCurrentRoleStateChangedListener(_ => Check());
    }

    /// <summary>In a village the way out is shown anyway, and who travels knows where to.</summary>
    void Check() => isBetterOpen.Value = GameUtil.GetInstance().currentMap.Value is { IsPeaceful: false } here
        && RoleManager.GetInstance().GetCurrentLocalRoleState() is { } role && role.targetMapId.Value == 0 && role.level.Value <= LastGuidedLevel && FindHunt(here) != here;
}
