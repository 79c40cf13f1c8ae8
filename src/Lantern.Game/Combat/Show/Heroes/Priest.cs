/*
 * Describes the priest's motion as functions that write joint changes for a given phase into a
 * stance. Walking is handed to Walker.Sweep, while Attack and Cast are composed here from the
 * curves Blow, Hold and Swing. Kind ties them to the figure's name and the light effect.
 */
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the priest looks and moves. Attacks and skills start at phase 0, hit at 1 and end at 2.</summary>
public static class Priest
{
    /// <summary>
    /// In Attack, Spare turns against BackArm: -30 and 46 beside 36 and -20. In Cast, Stretch takes
    /// factors, so Hold is added to 1: a Hold of 0 leaves the size alone and 0.25 gives 1.25.
    /// Without the 1, Spare would shrink to nothing whenever Hold is 0.
    /// </summary>
    public static readonly FigureKind Kind = new()
    {
        Figure = "priest",
        AttackEffect = AttackEffects.Light,
        Walk = Walker.Sweep,
        Attack = static (stance, phase) => stance.Rotate(Trunk, Blow(phase, 7, -9)).Rotate(BackArm, Blow(phase, 36, -20)).Rotate(Spare, Blow(phase, -30, 46))
        .Rotate(Arm, Blow(phase, -10, 26)).Bend(Skirt, Blow(phase, 4, -10)).Bend(Hair, Blow(phase, 8, -22)),
        Cast = static (stance, phase) => stance.Rotate(Trunk, Hold(phase, 5)).Rotate(Head, Hold(phase, 10)).Rotate(BackArm, Hold(phase, 40))
            .Rotate(Spare, 12 * Swing(phase, 1.5f)).Stretch(Spare, 1 + Hold(phase, 0.25f), 1 + Hold(phase, 0.25f))
            .Rotate(Arm, Hold(phase, 96)).Shift(Root, 0, Hold(phase, 5)).Bend(Skirt, Hold(phase, 6)).Bend(Sash, Hold(phase, -22)).Bend(Hair, Hold(phase, -16)),
    };
}
