namespace Lantern.Game.World;

/// <summary>A light source on the stage, such as a lantern, that is only visible at night.</summary>
public sealed class CombatLightModule : Component
{
    public void Switch(bool on) => Node.Active = on;

    protected override void Wake() => CombatLightManager.GetInstance().Add(this);

    protected override void OnDestroy() => CombatLightManager.GetInstance().Remove(this);
}
