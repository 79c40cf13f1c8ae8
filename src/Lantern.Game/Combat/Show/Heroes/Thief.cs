/*
 * Poses the thief by composing curves over time or phase into joint changes on the stance. The
 * walk builds on Walker's stride, and both Attack and Strike carry the whole figure forward by
 * shifting Root. Kind joins these functions with the figure's name and the cutting effect.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the thief looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class Thief
{
    /// <summary>
    /// Strike is a somersault: Root rises to 26 at phase 0.6 and is back at 0 at phase 1, the
    /// moment of the hit. The roll runs from 0.2 to 0.95, so it is over just before landing. It
    /// ends at -360, a full turn that looks like 0, and needs no key to turn it back.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "thief",
        AttackEffect = AttackEffects.Cut,
        Walk = static (stance, time) =>
        {
            // Scaling the time quickens the steps: 4 units of time advance the stride by 5.
            Walker.Stride(stance, time * 1.25f, 36);
            // These fixed angles add a constant crouch to the stride, since rotations of one joint
            // add up.
            stance.Rotate(Trunk, -10).Rotate(BackArm, -40).Rotate(Arm, -20);
        },
        Attack = static (stance, phase) => stance.Shift(Root, Blow(phase, -8, 20), Blow(phase, -2, 4)).Rotate(Trunk, Blow(phase, 10, -16))
            .Rotate(Arm, Blow(phase, -46, 100)).Rotate(Hand, Blow(phase, -20, 34)).Rotate(Weapon, Blow(phase, 20, 14))
            .Rotate(BackArm, Blow(phase, 30, -64)).Rotate(Leg, Blow(phase, -4, 26)).Rotate(Foot, Blow(phase, 4, -22)).Rotate(BackLeg, Blow(phase, 8, -20))
                .Bend(Hair, Blow(phase, 6, -18)).Bend(Cape, Blow(phase, 12, -40)),
        Strike = static (stance, phase) => stance.Shift(Root, Blow(phase, -4, 14), At(phase, (0, 0), (0.6f, 26), (1, 0)))
            .Roll(At(phase, (0.2f, 0), (0.95f, -360)), 42).Rotate(Arm, Blow(phase, 30, 110)).Rotate(Hand, Blow(phase, 10, 30))
            .Rotate(BackArm, Blow(phase, 40, -40)).Rotate(Leg, Hold(phase, 30)).Rotate(Foot, Hold(phase, -30)).Rotate(BackLeg, Hold(phase, 30))
            .Bend(Hair, Hold(phase, -30)).Bend(Cape, Hold(phase, -30)),
    };
}
