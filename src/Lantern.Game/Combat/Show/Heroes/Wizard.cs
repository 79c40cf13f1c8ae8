/*
 * Animates the wizard through functions that write joint changes for a phase into the stance.
 * Walker.Sweep does the walking; Attack and Cast are built here from curves. Kind combines them
 * with the figure's name and the ghost effect, and its static lambdas keep nothing between calls.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the wizard looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class Wizard
{
    /// <summary>
    /// SpareTip grows by a factor of 1 plus the curve, so a curve value of 1 doubles it and 0
    /// leaves it as drawn. In Cast, Arm and Hand turn by 90 and -100, so a hand hanging on the arm
    /// ends up only 10 from its first direction. The loose parts swing at different rates, 3, 2 and
    /// 1.5, which keeps them from moving as one block.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "wizard",
        AttackEffect = AttackEffects.Ghost,
        Walk = Walker.Sweep,
        Attack = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, 8, -12)).Rotate(Arm, Blow(phase, -20, 70)).Rotate(Hand, Blow(phase, -10, -50))
        .Shift(SpareTip, Blow(phase, 0, 8), Blow(phase, 4, 2)).Stretch(SpareTip, 1 + Blow(phase, 0.5f, 1), 1 + Blow(phase, 0.5f, 1))
        .Rotate(BackArm, Blow(phase, 6, 12)).Bend(Skirt, Blow(phase, 5, -10)),
        Cast = static (stance, phase) => stance.Rotate(Trunk, Hold(phase, 12)).Rotate(Head, Hold(phase, 12)).Shift(BackWeapon, 0, Hold(phase, 12))
            .Rotate(BackArm, Hold(phase, 20)).Rotate(BackWeapon, 6 * Swing(phase, 3)).Rotate(Arm, Hold(phase, 90)).Rotate(Hand, Hold(phase, -100))
            .Shift(SpareTip, 0, Hold(phase, 14)).Stretch(SpareTip, 1 + Hold(phase, 1), 1 + Hold(phase, 1)).Rotate(Spare, 20 * Swing(phase, 2))
            .Bend(Skirt, 8 * Swing(phase, 1.5f)).Bend(Sash, -Hold(phase, 30)).Bend(Hair, 16 * Swing(phase, 2)),
    };
}
