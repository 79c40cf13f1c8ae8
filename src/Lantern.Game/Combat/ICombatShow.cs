using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Displays a fight. It only reads the fight and never changes it, so a fight without a display has the same result. The methods report fighters that
/// enter and leave, and short events. Buffs, areas and pets aren't reported: the display reads them from the fight.
/// </summary>
public interface ICombatShow
{
    /// <summary>Shows a fighter that has entered the stage, until <see cref="Leave"/> is called.</summary>
    void Appear(CombatModule actor);

    void Leave(CombatModule actor);

    /// <summary>Moves the figure of a fighter that has leapt to the other side of another one.</summary>
    void ShowLeap(CombatMod user, CombatMod other, Vector2 position);

    /// <summary>Shows the strike of a fighter whose skill has no animation and takes effect at once.</summary>
    void ShowStrike(CombatMod user);

    /// <summary>Shows a basic effect: 0 = the normal attack of the user, 1 = a block.</summary>
    void CreateEffect(int index, CombatMod user, Vector2 targetPosition);

    /// <summary>
    /// Shows an effect at its target, or at its user if the template says so. <paramref name="hitSize"/> is the radius of the hit of an area, in the unit of
    /// <see cref="AoeEffect.Radius"/>; 1 if no area causes the effect.
    /// </summary>
    void CreateEffect(EffectTemplate template, Vector2 userPosition, Vector2 targetPosition, float hitSize = 1);

    /// <summary>
    /// Warns of a hit of an area, with a mark as large as an area of radius <paramref name="size"/>. After <paramref name="seconds"/> the hit lands on the
    /// fighters that are there at that time.
    /// </summary>
    void CreateWarning(AoeEffect area, Vector2 position, float size, float seconds);

    /// <summary>
    /// Shows a number that rises from a fighter, or from the position if the fighter is gone. Damage of 0 is a miss, a heal of 0 isn't shown.
    /// </summary>
    void CreateNumber(CombatMod target, DamageNumberColor color, int damage, Vector2 position);

    /// <summary>Plays a sound by its index in <c>SoundLibrary.Effects</c>.</summary>
    void PlayOnce(int audioIndex);

    void PlayOnce(string clip);
}
