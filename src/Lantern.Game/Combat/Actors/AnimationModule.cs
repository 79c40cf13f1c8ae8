namespace Lantern.Game.Combat;

/// <summary>
/// The movements of a fighter and their moments, counted in the fight's own steps. Blows land by them, also where nobody looks;
/// a figure on the screen follows them.
/// </summary>
public sealed class AnimationModule(CombatModule actor)
{
    internal void FixedStep() => throw new NotImplementedException(actor.ToString());
}
