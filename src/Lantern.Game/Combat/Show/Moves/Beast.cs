/*
 * Sets the joints of a four-legged figure for a single moment, using numbers from Curve and
 * keeping no state between calls. Idling and gaits take a running time and repeat, attacks and the
 * death take a phase, and Flinch takes a strength. Walk and the short Trot only choose pace and
 * swing for the longer Trot, which moves the legs through SwingLeg, as Gallop does. Attacks are
 * built on curves that are back at 0 by phase 2, while Fall keeps its last values, so the body
 * stays down.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Movements of four-legged figures. Arm and Leg are the foreleg and the hind leg on the near side, BackArm and BackLeg those on the far side. Attacks
/// and deaths start at phase 0 and end at 2; attacks hit at 1.
/// </summary>
static class Beast
{
    public static void Breathe(Stance stance, float time)
    {
        // One breath takes 2 units of time. Tail and Cape use other frequencies, so the whole pose
        // repeats only after 10 units.
        var breath = Swing(time, 0.5f);
        stance.Stretch(Trunk, 1, 1 + 0.015f * breath).Rotate(Neck, 2 * breath).Rotate(Head, 2 * Swing(time, 0.5f, 0.2f)).Bend(Tail, 12 * Swing(time, 0.6f))
            .Bend(Hair, 5 * Swing(time, 0.5f, 0.4f)).Bend(Cape, 5 * Swing(time, 0.4f, 0.1f));
    }

    /// <summary>Moves diagonally opposite legs together.</summary>
    public static void Trot(Stance stance, float time) => Trot(stance, time * 1.9f, 26);

    /// <summary>
    /// A stride lasts about 0.91 units of time here and about 0.53 in the trot.
    /// </summary>
    public static void Walk(Stance stance, float time) => Trot(stance, time * 1.1f, 17);

    public static void Trot(Stance stance, float strides, float degrees)
    {
        // The absolute sine lifts the body twice per stride, once for each diagonal pair, and
        // never below its resting height.
        stance.Shift(Root, 0, 2 * MathF.Abs(Swing(strides, 1))).Rotate(Trunk, 1.5f * Swing(strides, 2)).Rotate(Neck, 4 * Swing(strides, 2, 0.2f));
        SwingLeg(stance, Arm, Hand, strides, degrees);
        SwingLeg(stance, BackArm, BackHand, strides + 0.5f, degrees);
        // The hind legs run 0.05 strides ahead of their diagonal partners. With 26 degrees at
        // stride 0.25, Arm is at 26 and BackLeg at 24.7, while BackArm and Leg are at the same
        // angles below zero.
        SwingLeg(stance, Leg, Foot, strides + 0.55f, degrees);
        SwingLeg(stance, BackLeg, BackFoot, strides + 0.05f, degrees);
        stance.Bend(Tail, 10 + 8 * Swing(strides, 1)).Bend(Hair, -8 + 5 * Swing(strides, 2)).Bend(Cape, -8 + 5 * Swing(strides, 2));
    }

    /// <summary>Runs in leaps: moves first both forelegs, then both hind legs.</summary>
    public static void Gallop(Stance stance, float time)
    {
        var strides = time * 2.1f;
        // Cutting off the negative half gives one leap per stride, with the body at resting height
        // for the other half.
        stance.Shift(Root, 0, 5 * MathF.Max(0, Swing(strides, 1))).Rotate(Trunk, 6 * Swing(strides, 1, 0.15f)).Rotate(Neck, -7 * Swing(strides, 1, 0.1f));
        SwingLeg(stance, Arm, Hand, strides, 40);
        SwingLeg(stance, BackArm, BackHand, strides + 0.1f, 40);
        SwingLeg(stance, Leg, Foot, strides + 0.5f, 40);
        SwingLeg(stance, BackLeg, BackFoot, strides + 0.6f, 40);
        stance.Bend(Tail, 18 * Swing(strides, 1, 0.3f)).Bend(Hair, -16).Bend(Cape, -14);
    }

    /// <summary>
    /// The height has its own keys because the figure must leave the ground late: it peaks at phase
    /// 0.86 and is still about 6.4 up at the hit.
    /// </summary>
    public static void Pounce(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -9, 18), At(phase, (0.5f, 0), (0.86f, 12), (1.1f, 3), (1.4f, 0)))
        .Rotate(Trunk, Blow(phase, -8, 14)).Rotate(Neck, Blow(phase, 12, -12)).Rotate(Head, Blow(phase, 8, -8)).Rotate(Jaw, Blow(phase, -34, 4))
        .Rotate(Arm, Blow(phase, -18, 52)).Rotate(BackArm, Blow(phase, -14, 60)).Rotate(Leg, Blow(phase, 22, -38)).Rotate(BackLeg, Blow(phase, 26, -32))
            .Bend(Tail, Blow(phase, 16, -20)).Bend(Hair, Blow(phase, 8, -18)).Bend(Cape, Blow(phase, 8, -18));

    /// <summary>
    /// Jaw is widest at phase 0.72 and has swung past its resting angle to about 3 at the hit, so
    /// the bite closes on time.
    /// </summary>
    public static void Bite(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -5, 9), 0).Rotate(Trunk, Blow(phase, 3, -4))
        .Rotate(Neck, Blow(phase, 22, -20)).Rotate(Head, Blow(phase, 10, -8)).Rotate(Jaw, Blow(phase, -36, 5))
        .Rotate(Arm, Blow(phase, -8, 16)).Rotate(BackArm, Blow(phase, -6, 10)).Bend(Tail, Blow(phase, 14, -16)).Bend(Hair, Blow(phase, 8, -14))
        .Bend(Cape, Blow(phase, 8, -14));

    /// <summary>Lowers the head and thrusts it up.</summary>
    public static void Gore(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -12, 16), 0).Rotate(Trunk, Blow(phase, -7, 7))
        .Rotate(Neck, Blow(phase, -26, 20)).Rotate(Head, Blow(phase, -12, 16)).Rotate(Arm, Blow(phase, 22, -14)).Rotate(Hand, Blow(phase, -30, 0))
        .Rotate(Leg, Blow(phase, -10, -16)).Rotate(BackLeg, Blow(phase, -6, -12)).Bend(Tail, Blow(phase, 20, -14)).Bend(Hair, Blow(phase, 10, -16));

    /// <summary>Rises on the hind legs and comes down again.</summary>
    public static void Rear(Stance stance, float phase) => stance.Rotate(Root, At(phase, (0, 0), (0.7f, 26), (1, -4), (1.3f, 0)))
        .Shift(Root, Blow(phase, -8, 8), 0)
        .Rotate(Neck, Blow(phase, 12, -16)).Rotate(Jaw, Hold(phase, -30)).Rotate(Arm, Blow(phase, 58, 6)).Rotate(Hand, Blow(phase, -44, 0))
        .Rotate(BackArm, Blow(phase, 44, 4))
        .Rotate(BackHand, Blow(phase, -50, 0))
        .Rotate(Leg, Blow(phase, -20, 0)).Rotate(BackLeg, Blow(phase, -16, 0)).Bend(Tail, Blow(phase, 24, -10)).Bend(Hair, Blow(phase, 14, -20))
        .Bend(Cape, Blow(phase, 14, -20));

    /// <summary>
    /// Strength is a plain factor, so the caller shapes the recoil over time; 0 adds no movement.
    /// </summary>
    public static void Flinch(Stance stance, float strength) =>
        stance.Shift(Root, -5 * strength, 1.5f * strength).Rotate(Trunk, 5 * strength).Rotate(Neck, 16 * strength).Rotate(Head, 8 * strength)
            .Rotate(Jaw, -20 * strength).Bend(Tail, -20 * strength);

    /// <summary>Dies: raises the head, then collapses with spread legs.</summary>
    public static void Fall(Stance stance, float phase)
    {
        // The dip to -0.12 reverses each movement scaled by it, so the legs first draw together
        // (Arm to -7.4 degrees) before they spread to 62.
        var down = At(phase, (0, 0), (0.35f, -0.12f), (1.1f, 1));
        stance.Shift(Root, -6 * down, -3 * down).Stretch(Root, 1, 1 - 0.28f * down).Rotate(Trunk, At(phase, (0, 0), (0.4f, 12), (1.1f, -3)))
            .Rotate(Neck, At(phase, (0, 0), (0.4f, 26), (1.2f, -34))).Rotate(Head, -10 * down).Rotate(Jaw, -16 * down)
            .Rotate(Arm, 62 * down).Rotate(Hand, -24 * down).Rotate(BackArm, 44 * down).Rotate(BackHand, -30 * down).Rotate(Leg, -56 * down)
            .Rotate(Foot, 34 * down)
                .Rotate(BackLeg, -40 * down).Rotate(BackFoot, 30 * down).Bend(Tail, -24 * down);
    }

    /// <summary>
    /// The foot runs a quarter wave ahead and only folds while the leg's angle grows. With 26
    /// degrees it is at -23.4 as the leg passes 0, and straight again once the leg reaches 26.
    /// </summary>
    static void SwingLeg(Stance stance, Joint leg, Joint foot, float strides, float degrees) =>
        stance.Rotate(leg, degrees * Swing(strides, 1)).Rotate(foot, -0.9f * degrees * MathF.Max(0, Swing(strides, 1, 0.25f)));
}
