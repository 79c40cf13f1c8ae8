/*
 * Poses the fire mage with functions that compute each joint from the phase alone and keep no
 * state, so one Kind can serve several figures at once.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the fire mage looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class FireMage
{
    /// <summary>
    /// Strike and Shoot stay null, so those skills use Attack. The "1 +" in Stretch turns a curve's
    /// offset into a factor: an offset of 0 keeps the drawn size, and 1.1 makes it 2.1 times as
    /// large.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "fire-mage",
        AttackEffect = AttackEffects.Fire,
        Walk = Walker.Sweep,
        Attack = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, 9, -11)).Rotate(BackArm, Blow(phase, 44, -24))
            .Rotate(BackWeapon, Blow(phase, 10, -34)).Rotate(Arm, Blow(phase, -12, 22))
            .Stretch(Spare, 1 + Blow(phase, 0.4f, 0.9f), 1 + Blow(phase, 0.5f, 1.1f)).Bend(Skirt, Blow(phase, 6, -12)).Bend(Hair, Blow(phase, 10, -26)),
        Cast = static (stance, phase) => stance.Rotate(Trunk, Hold(phase, 7)).Rotate(Head, Hold(phase, 9)).Rotate(BackArm, Hold(phase, 52))
            .Rotate(BackWeapon, Hold(phase, -30)).Rotate(Arm, Hold(phase, 118)).Shift(Root, 0, Hold(phase, 3))
            .Stretch(Spare, 1 + Hold(phase, 1.1f), 1 + Hold(phase, 1.3f)).Bend(Skirt, 8 * Swing(phase, 2)).Bend(Hair, Hold(phase, 24))
            .Bend(Sash, 14 * Swing(phase, 2)),
    };
}
