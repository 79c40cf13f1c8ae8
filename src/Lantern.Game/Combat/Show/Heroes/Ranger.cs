using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the ranger looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class Ranger
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "ranger",
        AttackEffect = AttackEffects.Arrow,
        Stand = static (stance, time) =>
        {
            Walker.Breathe(stance, time);
            LowerBow(stance, 1);
        },
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time, 32);
            LowerBow(stance, 1);
        },
        Attack = static (stance, phase) =>
        {
            // The stance already contains the standing pose, in which the bow is lowered and the arrow hidden. Start from the rest pose instead.
            stance.Clear();
            LowerBow(stance, At(phase, (0, 1), (0.4f, 0), (1.4f, 0), (2, 1)));
            // The bowstring follows the hand until the hand lets go.
            var pull = At(phase, (0.3f, 0), (0.85f, 1), (0.97f, 1), (1.01f, -0.12f), (1.1f, 0));
            stance.Rotate(Arm, Blow(phase, 0, -14)).Shift(Hand, 8 - 8 * MathF.Max(pull, 0), 0).Stretch(Weapon, phase < 1 ? 1 : 0, phase < 1 ? 1 : 0)
                .Rotate(Spare, -43 * pull).Rotate(SpareTip, 43 * pull).Stretch(Spare, 1, 1 + 0.36f * pull).Stretch(SpareTip, 1, 1 + 0.36f * pull)
                .Rotate(Trunk, Blow(phase, 5, -2)).Rotate(BackArm, Blow(phase, 2, 5)).Bend(Cape, Blow(phase, 6, -14));
        },
    };

    /// <summary>Lowers the bow and hides the arrow: 0 = ready to shoot, 1 = completely lowered and hidden.</summary>
    static void LowerBow(Stance stance, float amount) => stance
        .Rotate(BackArm, -52 * amount).Rotate(BackHand, -16 * amount).Rotate(BackWeapon, 34 * amount).Rotate(Arm, 34 * amount).Rotate(Hand, 28 * amount)
            .Stretch(Weapon, 1 - amount, 1 - amount);
}
