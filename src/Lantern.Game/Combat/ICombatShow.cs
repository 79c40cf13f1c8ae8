using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// Shows a fight on a screen. It reads what happens and changes nothing of it, so a fight that nobody shows goes the same way.
/// What lasts (fighters, their buffs, areas, pets) it finds in the managers; here it is told what is over in a moment.
/// </summary>
public interface ICombatShow
{
    /// <summary>A fighter has come onto the stage. Its figure stays until <see cref="Leave"/>.</summary>
    void Appear(CombatModule actor);

    void Leave(CombatModule actor);

    /// <summary>The plain effects: 0 a normal attack, as its user strikes, and 1 a block.</summary>
    void CreateEffect(int index, CombatMod user, Vector2 targetPosition);

    /// <summary>An effect at its target.</summary>
    void CreateEffect(EffectTemplate template, Vector2 userPosition, Vector2 targetPosition, float scale = 1);

    /// <summary>The hit of an area is announced: it lands after so many seconds on whoever stands there then.</summary>
    void CreateWarning(AoeEffect area, Vector2 position, float size, float seconds);

    /// <summary>A number that rises from a fighter; 0 says that the blow has missed. Where nobody is left to be seen it rises from the place.</summary>
    void CreateNumber(CombatMod target, DamageNumberColor color, int damage, Vector2 position);

    /// <summary>One of the numbered sounds.</summary>
    void PlayOnce(int audioIndex);

    void PlayOnce(string clip);
}
