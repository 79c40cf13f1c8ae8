using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Movements of dragons, which swim through the air: a wave runs from the neck to the tip of the tail.</summary>
static class Wyrm
{
    public static void Hang(Stance stance, float time) => Wave(stance, time, 1);

    public static void Swim(Stance stance, float time)
    {
        Wave(stance, time * 1.7f, 1.5f);
        stance.Turn(Root, -5).Turn(Arm, -20).Turn(BackArm, -16).Turn(Leg, -22).Turn(BackLeg, -18);
    }

    /// <summary>Strikes down with the head.</summary>
    public static void Bite(Stance stance, float time) => stance.Shift(Root, Blow(time, -8, 13), Blow(time, 4, -5)).Turn(Neck, Blow(time, 24, -26))
        .Bend(Neck, Blow(time, 18, -22)).Turn(Head, Blow(time, -8, 14)).Turn(Jaw, Blow(time, -40, 5)).Turn(Arm, Blow(time, -16, 44))
        .Turn(BackArm, Blow(time, -10, 50)).Bend(Tail, Blow(time, 18, -26)).Bend(Hair, Blow(time, 16, -26)).Turn(Wing, Blow(time, 24, -24))
        .Turn(BackWing, Blow(time, 24, -24));

    /// <summary>Draws breath and blows it at the opponent.</summary>
    public static void Breathe(Stance stance, float time) => stance.Turn(Neck, Hold(time, 16)).Turn(Head, Blow(time, 20, -16))
        .Turn(Jaw, At(time, (0, 0), (0.7f, -8), (0.95f, -44), (1.6f, -40), (2, 0))).Stretch(Trunk, 1 + Hold(time, 0.05f), 1 + Hold(time, 0.08f))
        .Turn(Arm, Hold(time, 26)).Turn(BackArm, Hold(time, 30)).Bend(Hair, Hold(time, 22) + 8 * Swing(time, 3)).Turn(Wing, Hold(time, 26))
        .Turn(BackWing, Hold(time, 26)).Shift(Root, Blow(time, -5, 4), Hold(time, 5));

    public static void Flinch(Stance stance, float strength) => stance.Shift(Root, -4 * strength, 3 * strength).Turn(Neck, 14 * strength)
        .Turn(Head, 8 * strength).Turn(Jaw, -22 * strength).Bend(Tail, 16 * strength);

    /// <summary>Falls out of the air, head first.</summary>
    public static void Fall(Stance stance, float time)
    {
        var down = At(time, (0, 0), (0.3f, -0.1f), (1.15f, 1));
        stance.Turn(Root, -8 * down).Shift(Root, 0, At(time, (0, 7), (0.3f, 14), (1.15f, -8))).Turn(Neck, -42 * down)
            .Bend(Neck, -24 * down).Turn(Head, -10 * down).Turn(Jaw, -26 * down).Stretch(Root, 1 + 0.08f * down, 1 - 0.42f * down).Turn(Arm, -40 * down)
            .Turn(Leg, -46 * down).Bend(Tail, 34 * down).Turn(Wing, -30 * down).Turn(BackWing, -40 * down);
    }

    static void Wave(Stance stance, float time, float height) => stance.Shift(Root, 0, 7 + 3 * height * Swing(time, 0.4f))
        .Turn(Trunk, 2 * height * Swing(time, 0.4f, 0.1f)).Turn(Neck, 4 * height * Swing(time, 0.4f, 0.2f)).Bend(Neck, 6 * height * Swing(time, 0.4f, 0.25f))
        .Turn(Head, -5 * height * Swing(time, 0.4f, 0.25f))
        .Bend(Tail, 13 * height * Swing(time, 0.4f, -0.2f)).Bend(TailTip, 20 * height * Swing(time, 0.4f, -0.35f)).Bend(Hair, 10 * Swing(time, 0.6f))
            .Bend(Sash, 14 * Swing(time, 0.7f)).Bend(Cape, 10 * Swing(time, 0.55f, 0.3f)).Turn(Arm, 7 * Swing(time, 0.5f))
        .Turn(BackArm, 7 * Swing(time, 0.5f, 0.2f)).Turn(Leg, 7 * Swing(time, 0.5f, 0.4f)).Turn(BackLeg, 7 * Swing(time, 0.5f, 0.6f))
        .Turn(Jaw, -4 - 4 * Swing(time, 0.3f)).Turn(Wing, 16 * height * Swing(time, 0.7f)).Turn(BackWing, 16 * height * Swing(time, 0.7f, 0.05f));
}
