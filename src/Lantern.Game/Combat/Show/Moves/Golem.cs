/*
 * Poses heavy two-legged figures, with values from Curve and no state of its own. Walk takes its
 * gait from Walker.Stride and lays a sway over it. Most strikes combine Blow curves, so trunk,
 * arms and legs draw back together and pass through the hit together; Hold is used where a pose
 * must last across the hit, as for the levelled weapon in Thrust and the raised hands in Conjure.
 * The attacks are back at rest at phase 2, while Crumble keeps its final heap.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Movements of heavy figures on two legs. Figures of other kinds use the attacks, too. Attacks and deaths start at phase 0 and end at 2; attacks hit at 1.
/// </summary>
static class Golem
{
    public static void Walk(Stance stance, float time)
    {
        // The slowed time makes the steps heavy; the sway below uses the unscaled time, so a new
        // pace here needs a matching frequency there.
        Walker.Stride(stance, time * 0.7f, 19);
        // The shared frequency keeps the sway together: when Root is at 4, Arm is at -12 and
        // BackArm at 12.
        stance.Rotate(Root, 4 * Swing(time, 1.19f)).Rotate(Arm, -12 * Swing(time, 1.19f)).Rotate(BackArm, 12 * Swing(time, 1.19f));
    }

    /// <summary>Strikes down with both fists.</summary>
    public static void Smash(Stance stance, float phase) => stance.Rotate(Trunk, Blow(phase, 14, -24)).Shift(Root, Blow(phase, -4, 8), Blow(phase, 3, -2))
        .Rotate(Arm, Blow(phase, 150, 62)).Rotate(Hand, Blow(phase, 24, 8)).Rotate(BackArm, Blow(phase, 138, 56)).Rotate(BackHand, Blow(phase, 24, 8))
        .Rotate(Head, Blow(phase, 10, -8)).Rotate(Jaw, Blow(phase, -22, 0)).Rotate(Leg, Blow(phase, 0, 14)).Rotate(BackLeg, Blow(phase, 0, -14))
        .Bend(Cape, Blow(phase, 14, -26)).Bend(Hair, Blow(phase, 14, -26)).Bend(Tail, Blow(phase, 14, -20));

    /// <summary>Strikes with both claws, one after the other.</summary>
    public static void Claw(Stance stance, float phase) => stance.Rotate(Trunk, Blow(phase, 9, -16)).Shift(Root, Blow(phase, -6, 13), Blow(phase, 0, 2))
        .Rotate(Arm, Blow(phase, 108, 20)).Rotate(Hand, Blow(phase, 30, 14)).Rotate(BackArm, At(phase, (0, 0), (0.9f, 96), (1.2f, 18), (2, 0)))
        .Rotate(Head, Blow(phase, 10, -6)).Rotate(Jaw, Blow(phase, -30, 4)).Rotate(Leg, Blow(phase, -4, 24)).Rotate(Foot, Blow(phase, 0, -20))
        .Rotate(BackLeg, Blow(phase, 4, -20)).Bend(Cape, Blow(phase, 10, -24)).Bend(Hair, Blow(phase, 10, -24)).Bend(Tail, Blow(phase, 16, -24));

    /// <summary>Strikes down with the weapon in the hand.</summary>
    public static void Hew(Stance stance, float phase) => stance.Rotate(Trunk, Blow(phase, 10, -17)).Shift(Root, Blow(phase, -5, 10), 0)
        .Rotate(Arm, Blow(phase, 120, 34)).Rotate(Hand, Blow(phase, 34, 12)).Rotate(Weapon, Blow(phase, 20, -42)).Rotate(BackArm, Blow(phase, 16, -26))
        .Rotate(Head, Blow(phase, 6, -4)).Rotate(Leg, Blow(phase, -4, 22)).Rotate(Foot, Blow(phase, 0, -18)).Rotate(BackLeg, Blow(phase, 4, -18))
        .Bend(Cape, Blow(phase, 10, -26)).Bend(Skirt, Blow(phase, 6, -12)).Bend(Hair, Blow(phase, 10, -24)).Bend(Tail, Blow(phase, 12, -20));

    /// <summary>Lowers a long weapon, which is upright at rest, and thrusts it forward.</summary>
    public static void Thrust(Stance stance, float phase)
    {
        // The three angles are kept in variables because the weapon must cancel them: it is
        // carried by the hand, and so turns with hand, arm and trunk.
        var (body, arm, hand) = (Blow(phase, 8, -14), Blow(phase, -26, 50), Blow(phase, -20, 30));
        // Subtracting the angles leaves the weapon's total at the held value, level from phase
        // 0.75 to 1.35 however the arm moves. At the hit they are about -13, 47 and 28, so Weapon
        // gets about -151.5 and the sum is -90. Any further turn given to Trunk, Arm or Hand must
        // be subtracted too, or the weapon tilts.
        stance.Rotate(Trunk, body).Rotate(Arm, arm).Rotate(Hand, hand).Rotate(Weapon, Hold(phase, -90) - body - arm - hand).Shift(Root, Blow(phase, -5, 11), 0)
            .Rotate(BackArm, Blow(phase, 10, -22))
            .Rotate(Leg, Blow(phase, -6, 20)).Rotate(Foot, Blow(phase, 0, -18)).Rotate(BackLeg, Blow(phase, 4, -16)).Bend(Cape, Blow(phase, 8, -22))
            .Bend(Skirt, Blow(phase, 6, -12)).Bend(Hair, Blow(phase, 8, -20)).Bend(Tail, Blow(phase, 8, -20));
    }

    /// <summary>Casts a spell with both hands raised.</summary>
    public static void Conjure(Stance stance, float phase) => stance.Rotate(Trunk, Hold(phase, 7)).Rotate(Head, Hold(phase, 10))
        .Rotate(Arm, Hold(phase, 118) + 6 * Swing(phase, 2)).Rotate(BackArm, Hold(phase, 104) - 6 * Swing(phase, 2)).Rotate(Jaw, Hold(phase, -24))
        .Shift(Root, 0, Hold(phase, 5)).Bend(Cape, Hold(phase, 16)).Bend(Skirt, 8 * Swing(phase, 1.5f)).Bend(Hair, Hold(phase, -18)).Bend(Tail, Hold(phase, 16))
        .Stretch(Spare, 1 + Hold(phase, 0.4f), 1 + Hold(phase, 0.4f));

    /// <summary>Dies: collapses into a heap.</summary>
    public static void Crumble(Stance stance, float phase)
    {
        // Only a tenth of the collapse happens by phase 0.4, then the rest follows quickly until
        // 1.05. Later phases return 1, so the heap stays.
        var down = At(phase, (0, 0), (0.4f, 0.1f), (1.05f, 1));
        // Trunk has its own keys because it first turns 9 degrees the other way, which a multiple
        // of the steadily growing value could not do. Shifting Trunk, Head and both arms as well
        // as turning them moves the parts out of their places, so the figure falls apart rather
        // than just bending.
        stance.Shift(Root, 0, -2 * down).Rotate(Trunk, At(phase, (0, 0), (0.4f, 9), (1.05f, -38))).Shift(Trunk, 0, -20 * down).Rotate(Head, -34 * down)
            .Shift(Head, 6 * down, -7 * down).Rotate(Arm, 30 * down).Shift(Arm, -5 * down, -6 * down).Rotate(BackArm, 52 * down)
            .Shift(BackArm, 4 * down, -8 * down)
            .Rotate(Leg, 52 * down).Rotate(Foot, -96 * down).Rotate(BackLeg, -34 * down).Rotate(BackFoot, -34 * down).Bend(Tail, -20 * down);
    }
}
