/*
 * Poses dragons from a time, a strength or a phase, without any state of its own. Hover and Swim
 * go through Wave, which moves the body with swings of different offsets; Swim runs it faster and
 * higher and then turns the limbs. Bite, BreathAttack, Flinch and Fall don't use Wave and set
 * joints directly.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Movements of dragons, which swim through the air: a wave runs from the neck to the tip of the tail. Attacks and deaths start at
/// phase 0 and end at 2; attacks hit at 1.
/// </summary>
static class Wyrm
{
    public static void Hover(Stance stance, float time) => Wave(stance, time, 1);

    public static void Swim(Stance stance, float time)
    {
        // The faster time turns Wave's rate of 0.4 into 0.68. Wave also rotates the four limbs, so
        // the next line is a second turn for them.
        Wave(stance, time * 1.7f, 1.5f);
        stance.Rotate(Root, -5).Rotate(Arm, -20).Rotate(BackArm, -16).Rotate(Leg, -22).Rotate(BackLeg, -18);
    }

    /// <summary>Strikes down with the head.</summary>
    public static void Bite(Stance stance, float phase) => stance.Shift(Root, Blow(phase, -8, 13), Blow(phase, 4, -5)).Rotate(Neck, Blow(phase, 24, -26))
        .Bend(Neck, Blow(phase, 18, -22)).Rotate(Head, Blow(phase, -8, 14)).Rotate(Jaw, Blow(phase, -40, 5)).Rotate(Arm, Blow(phase, -16, 44))
        .Rotate(BackArm, Blow(phase, -10, 50)).Bend(Tail, Blow(phase, 18, -26)).Bend(Hair, Blow(phase, 16, -26)).Rotate(Wing, Blow(phase, 24, -24))
        .Rotate(BackWing, Blow(phase, 24, -24));

    /// <summary>Attacks with the breath: breathes in, then out at the opponent.</summary>
    public static void BreathAttack(Stance stance, float phase) => stance.Rotate(Neck, Hold(phase, 16)).Rotate(Head, Blow(phase, 20, -16))
        .Rotate(Jaw, At(phase, (0, 0), (0.7f, -8), (0.95f, -44), (1.6f, -40), (2, 0))).Stretch(Trunk, 1 + Hold(phase, 0.05f), 1 + Hold(phase, 0.08f))
        .Rotate(Arm, Hold(phase, 26)).Rotate(BackArm, Hold(phase, 30)).Bend(Hair, Hold(phase, 22) + 8 * Swing(phase, 3)).Rotate(Wing, Hold(phase, 26))
        .Rotate(BackWing, Hold(phase, 26)).Shift(Root, Blow(phase, -5, 4), Hold(phase, 5));

    public static void Flinch(Stance stance, float strength) => stance.Shift(Root, -4 * strength, 3 * strength).Rotate(Neck, 14 * strength)
        .Rotate(Head, 8 * strength).Rotate(Jaw, -22 * strength).Bend(Tail, 16 * strength);

    /// <summary>Dies: falls out of the air, head first.</summary>
    public static void Fall(Stance stance, float phase)
    {
        // One value drives nearly the whole fall. Its dip to -0.1 at 0.3 makes the joints first
        // move slightly the other way: Neck is turned by 4.2, then by -42 once down is 1. The
        // root's height has its own keys and starts at 7, the height around which Wave moves it.
        var down = At(phase, (0, 0), (0.3f, -0.1f), (1.15f, 1));
        stance.Rotate(Root, -8 * down).Shift(Root, 0, At(phase, (0, 7), (0.3f, 14), (1.15f, -8))).Rotate(Neck, -42 * down)
            .Bend(Neck, -24 * down).Rotate(Head, -10 * down).Rotate(Jaw, -26 * down).Stretch(Root, 1 + 0.08f * down, 1 - 0.42f * down).Rotate(Arm, -40 * down)
            .Rotate(Leg, -46 * down).Bend(Tail, 34 * down).Rotate(Wing, -30 * down).Rotate(BackWing, -40 * down);
    }

    /// <summary>
    /// The swings from Root to TailTip share the rate 0.4 and differ in offset, which makes them
    /// one travelling wave; a different rate for one joint would let it drift out of step. Here
    /// height scales the body and wings, but not the jaw, limbs, hair, Sash or Cape.
    /// </summary>
    static void Wave(Stance stance, float time, float height) => stance.Shift(Root, 0, 7 + 3 * height * Swing(time, 0.4f))
        .Rotate(Trunk, 2 * height * Swing(time, 0.4f, 0.1f)).Rotate(Neck, 4 * height * Swing(time, 0.4f, 0.2f))
        .Bend(Neck, 6 * height * Swing(time, 0.4f, 0.25f))
        .Rotate(Head, -5 * height * Swing(time, 0.4f, 0.25f))
        .Bend(Tail, 13 * height * Swing(time, 0.4f, -0.2f)).Bend(TailTip, 20 * height * Swing(time, 0.4f, -0.35f)).Bend(Hair, 10 * Swing(time, 0.6f))
            .Bend(Sash, 14 * Swing(time, 0.7f)).Bend(Cape, 10 * Swing(time, 0.55f, 0.3f)).Rotate(Arm, 7 * Swing(time, 0.5f))
        .Rotate(BackArm, 7 * Swing(time, 0.5f, 0.2f)).Rotate(Leg, 7 * Swing(time, 0.5f, 0.4f)).Rotate(BackLeg, 7 * Swing(time, 0.5f, 0.6f))
        .Rotate(Jaw, -4 - 4 * Swing(time, 0.3f)).Rotate(Wing, 16 * height * Swing(time, 0.7f)).Rotate(BackWing, 16 * height * Swing(time, 0.7f, 0.05f));
}
