using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>
/// Movements of four-legged figures. Arm and Leg are the foreleg and the hind leg on the near side, BackArm and BackLeg those on the far side. Attacks
/// and falls start at phase 0, hit at 1 and end at 2.
/// </summary>
static class Beast
{
    public static void Breathe(Stance stance, float time)
    {
        var breath = Swing(time, 0.5f);
        stance.Stretch(Trunk, 1, 1 + 0.015f * breath).Rotate(Neck, 2 * breath).Rotate(Head, 2 * Swing(time, 0.5f, 0.2f)).Bend(Tail, 12 * Swing(time, 0.6f))
            .Bend(Hair, 5 * Swing(time, 0.5f, 0.4f)).Bend(Cape, 5 * Swing(time, 0.4f, 0.1f));
    }

    /// <summary>Moves diagonally opposite legs together.</summary>
    public static void Trot(Stance stance, float time) => Trot(stance, time * 1.9f, 26);

    public static void Walk(Stance stance, float time) => Trot(stance, time * 1.1f, 17);

    public static void Trot(Stance stance, float step, float reach)
    {
        stance.Shift(Root, 0, 2 * MathF.Abs(Swing(step, 1))).Rotate(Trunk, 1.5f * Swing(step, 2)).Rotate(Neck, 4 * Swing(step, 2, 0.2f));
        Step(stance, Arm, Hand, step, reach);
        Step(stance, BackArm, BackHand, step + 0.5f, reach);
        Step(stance, Leg, Foot, step + 0.55f, reach);
        Step(stance, BackLeg, BackFoot, step + 0.05f, reach);
        stance.Bend(Tail, 10 + 8 * Swing(step, 1)).Bend(Hair, -8 + 5 * Swing(step, 2)).Bend(Cape, -8 + 5 * Swing(step, 2));
    }

    /// <summary>Runs in leaps: moves first both forelegs, then both hind legs.</summary>
    public static void Gallop(Stance stance, float time)
    {
        var step = time * 2.1f;
        stance.Shift(Root, 0, 5 * MathF.Max(0, Swing(step, 1))).Rotate(Trunk, 6 * Swing(step, 1, 0.15f)).Rotate(Neck, -7 * Swing(step, 1, 0.1f));
        Step(stance, Arm, Hand, step, 40);
        Step(stance, BackArm, BackHand, step + 0.1f, 40);
        Step(stance, Leg, Foot, step + 0.5f, 40);
        Step(stance, BackLeg, BackFoot, step + 0.6f, 40);
        stance.Bend(Tail, 18 * Swing(step, 1, 0.3f)).Bend(Hair, -16).Bend(Cape, -14);
    }

    /// <summary>Leaps at the opponent.</summary>
    public static void Pounce(Stance stance, float time) => stance.Shift(Root, Blow(time, -9, 18), At(time, (0.5f, 0), (0.86f, 12), (1.1f, 3), (1.4f, 0)))
        .Rotate(Trunk, Blow(time, -8, 14)).Rotate(Neck, Blow(time, 12, -12)).Rotate(Head, Blow(time, 8, -8)).Rotate(Jaw, Blow(time, -34, 4))
        .Rotate(Arm, Blow(time, -18, 52)).Rotate(BackArm, Blow(time, -14, 60)).Rotate(Leg, Blow(time, 22, -38)).Rotate(BackLeg, Blow(time, 26, -32))
            .Bend(Tail, Blow(time, 16, -20)).Bend(Hair, Blow(time, 8, -18)).Bend(Cape, Blow(time, 8, -18));

    public static void Bite(Stance stance, float time) => stance.Shift(Root, Blow(time, -5, 9), 0).Rotate(Trunk, Blow(time, 3, -4))
        .Rotate(Neck, Blow(time, 22, -20)).Rotate(Head, Blow(time, 10, -8)).Rotate(Jaw, Blow(time, -36, 5))
        .Rotate(Arm, Blow(time, -8, 16)).Rotate(BackArm, Blow(time, -6, 10)).Bend(Tail, Blow(time, 14, -16)).Bend(Hair, Blow(time, 8, -14))
        .Bend(Cape, Blow(time, 8, -14));

    /// <summary>Lowers the head and thrusts it up.</summary>
    public static void Gore(Stance stance, float time) => stance.Shift(Root, Blow(time, -12, 16), 0).Rotate(Trunk, Blow(time, -7, 7))
        .Rotate(Neck, Blow(time, -26, 20)).Rotate(Head, Blow(time, -12, 16)).Rotate(Arm, Blow(time, 22, -14)).Rotate(Hand, Blow(time, -30, 0))
        .Rotate(Leg, Blow(time, -10, -16)).Rotate(BackLeg, Blow(time, -6, -12)).Bend(Tail, Blow(time, 20, -14)).Bend(Hair, Blow(time, 10, -16));

    /// <summary>Rises on the hind legs and comes down again.</summary>
    public static void Rear(Stance stance, float time) => stance.Rotate(Root, At(time, (0, 0), (0.7f, 26), (1, -4), (1.3f, 0)))
        .Shift(Root, Blow(time, -8, 8), 0)
        .Rotate(Neck, Blow(time, 12, -16)).Rotate(Jaw, Hold(time, -30)).Rotate(Arm, Blow(time, 58, 6)).Rotate(Hand, Blow(time, -44, 0))
        .Rotate(BackArm, Blow(time, 44, 4))
        .Rotate(BackHand, Blow(time, -50, 0))
        .Rotate(Leg, Blow(time, -20, 0)).Rotate(BackLeg, Blow(time, -16, 0)).Bend(Tail, Blow(time, 24, -10)).Bend(Hair, Blow(time, 14, -20))
        .Bend(Cape, Blow(time, 14, -20));

    public static void Flinch(Stance stance, float strength) =>
        stance.Shift(Root, -5 * strength, 1.5f * strength).Rotate(Trunk, 5 * strength).Rotate(Neck, 16 * strength).Rotate(Head, 8 * strength)
            .Rotate(Jaw, -20 * strength).Bend(Tail, -20 * strength);

    /// <summary>Raises the head, then collapses with spread legs.</summary>
    public static void Fall(Stance stance, float time)
    {
        var down = At(time, (0, 0), (0.35f, -0.12f), (1.1f, 1));
        stance.Shift(Root, -6 * down, -3 * down).Stretch(Root, 1, 1 - 0.28f * down).Rotate(Trunk, At(time, (0, 0), (0.4f, 12), (1.1f, -3)))
            .Rotate(Neck, At(time, (0, 0), (0.4f, 26), (1.2f, -34))).Rotate(Head, -10 * down).Rotate(Jaw, -16 * down)
            .Rotate(Arm, 62 * down).Rotate(Hand, -24 * down).Rotate(BackArm, 44 * down).Rotate(BackHand, -30 * down).Rotate(Leg, -56 * down)
            .Rotate(Foot, 34 * down)
                .Rotate(BackLeg, -40 * down).Rotate(BackFoot, 30 * down).Bend(Tail, -24 * down);
    }

    static void Step(Stance stance, Joint leg, Joint foot, float step, float reach) =>
        stance.Rotate(leg, reach * Swing(step, 1)).Rotate(foot, -0.9f * reach * MathF.Max(0, Swing(step, 1, 0.25f)));
}
