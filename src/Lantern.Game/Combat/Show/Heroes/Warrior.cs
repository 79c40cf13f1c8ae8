/*
 * Defines the warrior's attack, strike and cast as joint changes computed from the phase. Blow and
 * Hold shape the body, while the weapon follows explicit keys through At, because its swing needs
 * its own timing. Kind sets no Stand or Walk. Its Cast is also read by the Chief in DarkWood, so a
 * change to it alters that monster too, and it must stay set.
 */
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the warrior looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class Warrior
{
    /// <summary>
    /// In Attack the weapon turns 128 degrees between phase 0.72 and 1.04, so it is still sweeping
    /// at the hit at 1. In Strike it turns 90 between 0.6 and 1.04 and stays at -150 until 1.4.
    /// Both end with a key of 0 at phase 2, which returns the weapon to its rest angle. The spin
    /// needs no such key: it stops at 360, which looks the same as 0, shortly before the hit.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "warrior",
        AttackEffect = AttackEffects.Cut,
        Attack = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, 12, -20)).Shift(Root, Blow(phase, -4, 8), 0).Rotate(Arm, Blow(phase, 62, 34))
            .Rotate(Hand, Blow(phase, 46, 30))
            .Rotate(Weapon, At(phase, (0, 0), (0.72f, -40), (1.04f, -168), (1.35f, -176), (2, 0))).Rotate(BackArm, Blow(phase, 40, 20))
            .Rotate(Leg, Blow(phase, 0, 20))
                .Rotate(Foot, Blow(phase, 0, -18)).Rotate(BackLeg, Blow(phase, 0, -16)).Bend(Cape, Blow(phase, 14, -30)).Bend(Hair, Blow(phase, 14, -30)),
        Strike = static (stance, phase) => stance.Spin(At(phase, (0.3f, 0), (0.95f, 360))).Rotate(Trunk, Blow(phase, 8, -12))
            .Rotate(Arm, Blow(phase, 70, 64)).Rotate(Hand, Blow(phase, 30, 24))
            .Rotate(Weapon, At(phase, (0, 0), (0.6f, -60), (1.04f, -150), (1.4f, -150), (2, 0))).Rotate(BackArm, Blow(phase, 30, -30))
            .Rotate(Leg, Blow(phase, 10, 18))
                .Rotate(BackLeg, Blow(phase, -10, -18)).Bend(Cape, Blow(phase, 30, -50)).Bend(Hair, Blow(phase, 30, -50)),
        Cast = static (stance, phase) => stance.Rotate(Trunk, Hold(phase, 14)).Rotate(Head, Hold(phase, 22)).Rotate(Arm, Hold(phase, -34))
            .Rotate(Hand, Hold(phase, -20))
        .Rotate(BackArm, Hold(phase, 70)).Rotate(BackHand, Hold(phase, 40)).Stretch(Trunk, 1 + Hold(phase, 0.06f), 1 + Hold(phase, 0.04f))
        .Bend(Cape, 16 * Swing(phase, 2)),
    };
}
