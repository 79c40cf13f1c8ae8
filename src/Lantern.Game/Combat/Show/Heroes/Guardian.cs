/*
 * Poses the guardian by turning a time or a phase into joint rotations, shifts and bends on the
 * stance it is given. Kind bundles these functions with the figure's name and its attack effect.
 * The lambdas are static and capture nothing, so a pose depends on the arguments alone and Kind
 * holds no state of a running fight.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the guardian looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class Guardian
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "guardian",
        AttackEffect = AttackEffects.Stab,
        Walk = static (stance, time) =>
        {
            // The weapon's sway comes on top of the stride and has its own rate, 1.7.
            Walker.Stride(stance, time);
            stance.Rotate(Weapon, 10 * Swing(time, 1.7f));
        },
        Attack = static (stance, phase) =>
        {
            // These three angles are kept because the weapon's rotation below has to subtract the
            // very same values.
            var (body, arm, hand) = (Blow(phase, 8, -14), Blow(phase, -30, 115), Blow(phase, -20, 90));
            // A joint turns with those it hangs on, so taking off body, arm and hand leaves the
            // weapon at the angle Hold gives, however the arm swings. With -14, 115 and 90 the
            // correction is -191. A further turn of Trunk, Arm or Hand must enter this sum too, or
            // the weapon tilts with it.
            stance.Rotate(Trunk, body).Rotate(Arm, arm).Rotate(Hand, hand).Rotate(Weapon, Hold(phase, -92) - body - arm - hand)
                .Shift(Root, Blow(phase, -4, 10), 0)
                .Rotate(BackArm, Blow(phase, 10, -22))
                .Rotate(Leg, Blow(phase, -6, 20)).Rotate(Foot, Blow(phase, 0, -18)).Rotate(BackLeg, Blow(phase, 4, -16)).Bend(Cape, Blow(phase, 8, -22));
        },
        Strike = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, 12, -20)).Shift(Root, Blow(phase, -7, 16), Blow(phase, 0, 3))
            .Rotate(BackArm, Blow(phase, -26, 34)).Shift(BackHand, Blow(phase, -6, 12), Blow(phase, -4, 4)).Rotate(Arm, Blow(phase, 10, -20))
            .Rotate(Leg, Blow(phase, -8, 30)).Rotate(Foot, Blow(phase, 0, -26)).Rotate(BackLeg, Blow(phase, 4, -22)).Bend(Cape, Blow(phase, 10, -34)),
        Cast = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, -6, 6)).Shift(Weapon, 0, Blow(phase, 16, -3)).Rotate(Arm, Hold(phase, -14))
        .Shift(BackHand, 0, Hold(phase, 12)).Rotate(Head, Hold(phase, 10)).Bend(Cape, Blow(phase, -10, 20)),
    };
}
