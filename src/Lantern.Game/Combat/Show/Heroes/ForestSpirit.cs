/*
 * Poses the forest spirit with stateless functions: walking reuses Walker's stride, while attacks
 * and skills set the joints from the phase.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the forest spirit looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class ForestSpirit
{
    /// <summary>
    /// In Cast, the arm and weapon at the back rise until phase 0.75, to 22 and 16, and drop to -2
    /// exactly at 1, when the hit lands. Their times must stay equal, or the two come apart.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "forest-spirit",
        AttackEffect = AttackEffects.Thorn,
        Walk = static (stance, time) =>
        {
            // Slows the stride to three quarters: after 2 seconds the legs are where 1.5 would put
            // them. The sway below uses the unscaled time.
            Walker.Stride(stance, time * 0.75f, 20);
            stance.Rotate(Root, 3 * Swing(time, 1.3f));
        },
        Attack = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, 10, -16)).Shift(Root, Blow(phase, -3, 6), 0).Rotate(Arm, Blow(phase, -30, 96))
        .Rotate(Hand, Blow(phase, -10, 36)).Stretch(Hand, 1, 1 + Blow(phase, 0, 0.5f)).Rotate(BackArm, Blow(phase, 8, -10)).Rotate(Leg, Blow(phase, 0, 12))
        .Bend(Hair, Blow(phase, 10, -20)),
        Cast = static (stance, phase) => stance.Rotate(Trunk, Hold(phase, 4)).Shift(BackWeapon, 0, At(phase, (0, 0), (0.75f, 16), (1, -2), (2, 0)))
        .Rotate(BackArm, At(phase, (0, 0), (0.75f, 22), (1, -2), (2, 0))).Rotate(Arm, Hold(phase, 130))
        .Rotate(Spare, Hold(phase, 9)).Rotate(SpareTip, Hold(phase, -9))
        .Stretch(Spare, 1, 1 + Hold(phase, 0.2f)).Stretch(SpareTip, 1, 1 + Hold(phase, 0.2f)),
    };
}
