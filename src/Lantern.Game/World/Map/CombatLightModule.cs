namespace Lantern.Game.World;

/// <summary>Something that shines on the stage, such as a lantern: it is there by night alone.</summary>
public sealed class CombatLightModule : Component
{
    public void Switch(bool on) => Node.Active = on;

    protected override void Wake() => CombatLightManager.GetInstance().Add(this);

    protected override void OnDestroy() => CombatLightManager.GetInstance().Remove(this);
}
