/*
 * Poses human figures by turning a time, a flinch strength or a death phase into calls on the
 * Stance that the caller passes in. Nothing is stored between calls, so the same input asks for
 * the same pose. Breathe, Stride, Sweep and Hover end with SwayLooseParts, which adds the movement
 * of hair and cloth, and Fly builds on Hover. Flinch and Fall bend loose parts themselves instead.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Movements of human figures: standing, walking, floating, flinching and dying. The death starts at phase 0 and ends at 2.</summary>
static class Walker
{
    public static void Breathe(Stance stance, float time)
    {
        var breath = Swing(time, 0.42f);
        stance.Stretch(Trunk, 1, 1 + 0.012f * breath).Rotate(Head, breath).Rotate(Arm, 1.5f * breath).Rotate(BackArm, -1.5f * breath);
        SwayLooseParts(stance, time, 0);
    }

    public static void Stride(Stance stance, float time) => Stride(stance, time, 28);

    public static void Stride(Stance stance, float time, float degrees)
    {
        // Both legs share one wave with opposite signs. The wave offset by 0.25 is split by Max:
        // its positive half turns Foot further, its negative half BackFoot. With degrees = 28 and
        // that wave at 1, Foot gets -9 - 25.2 = -34.2 while BackFoot stays at -9.
        var strides = time * 1.7f;
        stance.Shift(Root, 0, 1.8f * MathF.Abs(Swing(strides, 1, 0.25f))).Rotate(Trunk, -5 + 1.5f * Swing(strides, 2))
            .Rotate(Leg, degrees * Swing(strides, 1)).Rotate(Foot, -9 - 0.9f * degrees * MathF.Max(0, Swing(strides, 1, 0.25f)))
            .Rotate(BackLeg, -degrees * Swing(strides, 1)).Rotate(BackFoot, -9 - 0.9f * degrees * MathF.Max(0, -Swing(strides, 1, 0.25f)))
            .Rotate(Arm, -10 * Swing(strides, 1)).Rotate(BackArm, 7 * Swing(strides, 1));
        SwayLooseParts(stance, time, -16);
    }

    /// <summary>Walks in a long robe: the hem swings, and the tips of the shoes appear alternately.</summary>
    public static void Sweep(Stance stance, float time)
    {
        var strides = time * 1.6f;
        // Leg and BackLeg are shifted instead of rotated, in opposite directions, and each is
        // raised only during its own half of the offset wave.
        stance.Shift(Root, 0, 1.2f * MathF.Abs(Swing(strides, 1, 0.25f))).Rotate(Trunk, -4)
            .Shift(Leg, 7 * Swing(strides, 1), 2 * MathF.Max(0, Swing(strides, 1, 0.25f)))
            .Shift(BackLeg, 2 - 7 * Swing(strides, 1), 2 * MathF.Max(0, -Swing(strides, 1, 0.25f))).Bend(Skirt, -7 + 5 * Swing(strides, 1))
            .Rotate(Arm, -7 * Swing(strides, 1)).Rotate(BackArm, 4 * Swing(strides, 1));
        SwayLooseParts(stance, time, -16);
    }

    public static void Hover(Stance stance, float time)
    {
        stance.Shift(Root, 0, 3 + 2.5f * Swing(time, 0.5f)).Rotate(Arm, 3 * Swing(time, 0.4f)).Rotate(BackArm, 3 * Swing(time, 0.4f, 0.2f))
            .Bend(Tail, 9 * Swing(time, 0.55f));
        SwayLooseParts(stance, time * 1.4f, 0);
    }

    public static void Fly(Stance stance, float time)
    {
        Hover(stance, time);
        // Hover has already bent the tail and the loose parts, so they get a second bend here,
        // with a slightly faster sway and a wind of -12.
        stance.Rotate(Root, -14).Bend(Tail, -26);
        SwayLooseParts(stance, time * 1.5f, -12);
    }

    public static void Flinch(Stance stance, float strength) =>
        stance.Shift(Root, -4 * strength, 0).Rotate(Trunk, 13 * strength).Rotate(Head, 10 * strength).Rotate(Arm, 12 * strength).Rotate(BackArm, 16 * strength)
            .Bend(Cape, 14 * strength).Bend(Skirt, 8 * strength);

    /// <summary>Dies: staggers, sinks to the knees and falls over backwards.</summary>
    public static void Fall(Stance stance, float phase)
    {
        // The root's turn reaches 86 at 1.35, drops back to 82 at 1.5 and returns to 86 at 1.6, a
        // small rebound as the body lands. The other joints have their last keys between 1.3 and
        // 1.4, so the body is down well before the phase ends.
        stance.Rotate(Root, At(phase, (0, 0), (0.5f, 10), (1, 34), (1.35f, 86), (1.5f, 82), (1.6f, 86)))
            .Shift(Root, At(phase, (0, 0), (0.5f, -7), (1.35f, 8)), At(phase, (0.9f, 0), (1.35f, 9)))
            .Rotate(Head, At(phase, (0, 0), (0.4f, 22), (1.3f, -14))).Rotate(Arm, At(phase, (0, 0), (0.5f, 55), (1.35f, 70)))
                .Rotate(BackArm, At(phase, (0, 0), (0.5f, 70), (1.35f, -46)))
            .Rotate(Leg, At(phase, (0, 0), (0.8f, 26), (1.35f, 12))).Rotate(Foot, At(phase, (0, 0), (0.9f, -48), (1.4f, -16)))
            .Rotate(BackLeg, At(phase, (0, 0), (0.8f, 8), (1.35f, -4))).Rotate(BackFoot, At(phase, (0, 0), (0.9f, -52), (1.4f, -10)))
            .Bend(Cape, At(phase, (0, 0), (0.6f, -40), (1.4f, -16))).Bend(Skirt, At(phase, (0, 0), (0.7f, -22), (1.4f, 8)))
                .Bend(Tail, At(phase, (0, 0), (0.7f, -30), (1.4f, 10)));
    }

    /// <summary>Moves hair, cape and other loose parts with the air.</summary>
    /// <param name="wind">About how many degrees they are bent on average; negative = backwards.</param>
    static void SwayLooseParts(Stance stance, float time, float wind) => stance
        .Bend(Cape, wind * 1.2f + 4 * Swing(time, 0.37f)).Bend(Hair, wind * 0.7f + 7 * Swing(time, 0.45f, 0.3f)).Bend(Sash, wind + 8 * Swing(time, 0.4f, 0.6f))
            .Bend(Skirt, 1.5f * Swing(time, 0.3f))
        .Bend(Wing, wind * 0.8f + 7 * Swing(time, 0.35f, 0.4f)).Bend(BackWing, wind * 0.8f + 7 * Swing(time, 0.35f, 0.7f));
}
