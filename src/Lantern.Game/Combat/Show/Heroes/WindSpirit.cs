/*
 * Animates the wind spirit, which hovers and flies with Walker's functions and has its own Attack
 * and Cast. Both move the figure through Root, which carries the joints hung on it, and let Tail,
 * Hair and Sash trail behind by bending. Kind gathers the functions with the figure's name and the
 * wind effect.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the wind spirit looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class WindSpirit
{
    /// <summary>
    /// Attack and Cast both contain a constant lift of 4 that no curve fades, so the spirit is
    /// raised even at phase 0; Cast adds up to 12 more through Hold. In Cast, BackWeapon, Tail and
    /// Hair swing at the same rate, 1.5, and so stay in step, while the extra 0.3 sets Sash apart
    /// from them.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "wind-spirit",
        AttackEffect = AttackEffects.Wind,
        Stand = Walker.Hover,
        Walk = Walker.Fly,
        Attack = static (stance, phase) => stance.Shift(Root, Blow(phase, -4, 6), 4).Rotate(Root, Blow(phase, 8, -10)).Rotate(BackArm, Blow(phase, 60, -34))
            .Rotate(BackWeapon, Blow(phase, 34, -44)).Rotate(Arm, Blow(phase, -20, 30))
            .Bend(Tail, Blow(phase, 16, -30)).Bend(Hair, Blow(phase, -14, 24)).Bend(Sash, Blow(phase, -20, 30)),
        Cast = static (stance, phase) => stance.Shift(Root, 0, 4 + Hold(phase, 12)).Rotate(BackArm, Hold(phase, 48)).Rotate(BackWeapon, 22 * Swing(phase, 1.5f))
            .Rotate(Arm, Hold(phase, 110)).Rotate(Head, Hold(phase, 10))
            .Bend(Tail, 22 * Swing(phase, 1.5f)).Bend(Hair, 18 * Swing(phase, 1.5f)).Bend(Sash, 24 * Swing(phase, 1.5f, 0.3f)),
    };
}
