/*
 * Poses figures that leave the ground, from a time, phase or strength, with values from Curve and
 * no state of its own. Float and Flap are the resting movements in the air; Glide and Fly run them
 * at a faster time and then add a fixed lean for travelling. The deaths continue from these
 * heights: Fade starts at 7, the middle of Float, and Drop at 13, the middle of Flap, so a change
 * to one height needs the same change in its partner.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Movements of figures that hop, float or fly. Attacks and deaths start at phase 0 and end at 2; attacks hit at 1.</summary>
static class Drifter
{
    /// <summary>
    /// The height stays between 3.5 and 10.5. The frequencies differ from joint to joint, so the
    /// whole pose repeats only after 20 units of time.
    /// </summary>
    public static void Float(Stance stance, float time) => stance.Shift(Root, 0, 7 + 3.5f * Swing(time, 0.45f)).Rotate(Root, 3 * Swing(time, 0.3f))
        .Bend(Tail, 12 * Swing(time, 0.6f)).Bend(Skirt, 8 * Swing(time, 0.5f, 0.2f)).Bend(Hair, 9 * Swing(time, 0.5f)).Bend(Sash, 12 * Swing(time, 0.4f))
        .Rotate(Arm, 7 * Swing(time, 0.5f)).Rotate(BackArm, -7 * Swing(time, 0.5f)).Rotate(Spare, 9 * Swing(time, 0.7f));

    public static void Glide(Stance stance, float time)
    {
        // Scaling the time speeds up all waves alike, so the joints keep their timing relative to
        // each other.
        Float(stance, time * 1.6f);
        stance.Rotate(Root, -10).Bend(Tail, -22).Bend(Skirt, -18).Bend(Hair, -16).Bend(Sash, -16);
    }

    /// <summary>
    /// The figure climbs by 9 while drawing back and ends slightly below its resting height just
    /// after the hit.
    /// </summary>
    public static void Swoop(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -9, 16), Blow(phase, 9, -2)).Rotate(Root, Blow(phase, 14, -18))
        .Rotate(Arm, Blow(phase, -30, 70)).Rotate(BackArm, Blow(phase, -20, 80)).Rotate(Hand, Blow(phase, 0, 14)).Rotate(Jaw, Blow(phase, -24, -6))
        .Rotate(Spare, Blow(phase, -30, 34)).Bend(Tail, Blow(phase, 20, -34)).Bend(Skirt, Blow(phase, 14, -26)).Bend(Hair, Blow(phase, 14, -26))
        .Bend(Sash, Blow(phase, 14, -26));

    /// <summary>Stays in the air with beating wings.</summary>
    public static void Flap(Stance stance, float time)
    {
        // The body moves against the wings: at a beat of 1 they are turned by 30 and the height is
        // 9, at -1 it is 17. The bend lags 0.15 waves behind, so the wings trail their own stroke.
        var beat = Swing(time, 1.3f);
        stance.Shift(Root, 0, 13 - 4 * beat).Rotate(Wing, 30 * beat).Rotate(BackWing, 30 * beat).Bend(Wing, 26 * Swing(time, 1.3f, -0.15f))
            .Bend(BackWing, 26 * Swing(time, 1.3f, -0.15f)).Rotate(Neck, 4 * beat).Bend(Tail, 9 * Swing(time, 0.7f)).Rotate(Leg, 6 * beat)
            .Rotate(BackLeg, 6 * Swing(time, 1.3f, 0.2f));
    }

    public static void Fly(Stance stance, float time)
    {
        Flap(stance, time * 1.5f);
        stance.Rotate(Trunk, -9).Rotate(Neck, 7).Rotate(Leg, -26).Rotate(BackLeg, -26);
    }

    /// <summary>
    /// Both wing values are positive, so the wings stay raised through the hit and fold back to
    /// rest only towards phase 2.
    /// </summary>
    public static void Dive(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -10, 18), Blow(phase, 16, -6)).Rotate(Trunk, Blow(phase, 16, -24))
        .Rotate(Wing, Blow(phase, 26, 44)).Rotate(BackWing, Blow(phase, 26, 44)).Rotate(Leg, Blow(phase, -10, 46)).Rotate(BackLeg, Blow(phase, -10, 40))
        .Rotate(Neck, Blow(phase, 12, -8)).Rotate(Jaw, Blow(phase, -26, 0));

    /// <summary>Moves in small jumps, with a squat at each landing.</summary>
    public static void Hop(Stance stance, float time)
    {
        // The absolute sine gives two jumps per wave, so 1.9 per unit of time, and touches 0 at
        // each landing.
        var leap = MathF.Abs(Swing(time, 0.95f));
        // Squatting happens only while the leap is below about 0.29: at 0 the height is 0.84, at
        // 0.2 about 0.95. Without the lower limit of 0 the figure would stretch to 1.4 at the top
        // of the jump.
        var squat = MathF.Max(0, 1 - leap * 3.5f);
        // The tilt has the same rate as the jumps, so it is -5 at each landing and 5 at each top.
        stance.Shift(Root, 0, 17 * leap).Stretch(Root, 1 + 0.12f * squat, 1 - 0.16f * squat).Rotate(Root, -5 * Swing(time, 1.9f, 0.25f)).Rotate(Arm, 34 * leap)
            .Rotate(BackArm, 40 * leap).Rotate(Leg, 24 * leap).Rotate(BackLeg, -18 * leap).Rotate(Foot, -24 * leap).Bend(Tail, 16 * leap).Bend(Skirt, -9 * leap)
            .Bend(Hair, 12 * leap);
    }

    /// <summary>Jumps up and lands on the opponent.</summary>
    public static void Stomp(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -4, 14), At(phase, (0, 0), (0.2f, -1), (0.7f, 26), (1, 0)))
        .Stretch(Root, 1, At(phase, (0, 1), (0.2f, 0.84f), (0.5f, 1.08f), (0.97f, 1.06f), (1.06f, 0.84f), (1.4f, 1))).Rotate(Trunk, Blow(phase, 10, -16))
        .Rotate(Arm, Blow(phase, 130, 40)).Rotate(BackArm, Blow(phase, 130, 46)).Rotate(Leg, Blow(phase, 30, 10)).Rotate(Jaw, Blow(phase, -24, 0))
        .Bend(Tail, Blow(phase, -16, 20));

    public static void Flinch(Stance stance, float strength) => stance.Shift(Root, -8 * strength, 2 * strength).Rotate(Root, 13 * strength)
        .Rotate(Arm, 20 * strength).Rotate(BackArm, 24 * strength).Rotate(Wing, 24 * strength).Rotate(BackWing, 24 * strength)
        .Bend(Tail, 18 * strength).Bend(Skirt, 12 * strength);

    /// <summary>Dies: sways, rises and becomes thin.</summary>
    public static void Fade(Stance stance, float phase) => stance.Shift(Root, 0, At(phase, (0, 7), (1, 22), (2, 40)))
        .Rotate(Root, At(phase, (0, 0), (0.5f, 16), (1.2f, -12), (2, 14)))
        .Stretch(Root, At(phase, (0, 1), (0.8f, 0.9f), (2, 0.3f)), At(phase, (0, 1), (0.8f, 1.1f), (2, 1.35f))).Bend(Tail, At(phase, (0, 0), (1, 50)))
        .Bend(Skirt, At(phase, (0, 0), (1, 34))).Rotate(Arm, At(phase, (0, 0), (0.6f, 90))).Rotate(BackArm, At(phase, (0, 0), (0.6f, 110)));

    /// <summary>Dies: falls out of the air.</summary>
    public static void Drop(Stance stance, float phase) => stance.Shift(Root, 0, At(phase, (0, 13), (0.3f, 18), (1, -4), (1.12f, 0), (1.25f, -3)))
        .Rotate(Trunk, At(phase, (0, 0), (0.9f, -64), (1.1f, -52))).Rotate(Wing, At(phase, (0, 0), (0.5f, 70), (1.1f, 44)))
        .Rotate(BackWing, At(phase, (0, 0), (0.5f, 60), (1.1f, 70))).Rotate(Neck, At(phase, (0, 0), (1, -20))).Rotate(Leg, At(phase, (0, 0), (0.6f, -40)));
}
