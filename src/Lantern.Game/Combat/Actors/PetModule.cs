namespace Lantern.Game.Combat;

/// <summary>A small companion. It doesn't fight and is in nobody's way.</summary>
public sealed class PetModule
{
    public void SetOwner(CombatModule? owner) => throw new NotImplementedException();
}
