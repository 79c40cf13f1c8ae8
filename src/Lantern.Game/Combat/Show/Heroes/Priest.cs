using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the priest looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class Priest
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "priest",
        AttackEffect = AttackEffects.Light,
        Walk = Walker.Sweep,
        Attack = static (stance, time) => stance.Rotate(Trunk, Blow(time, 7, -9)).Rotate(BackArm, Blow(time, 36, -20)).Rotate(Spare, Blow(time, -30, 46))
        .Rotate(Arm, Blow(time, -10, 26)).Bend(Skirt, Blow(time, 4, -10)).Bend(Hair, Blow(time, 8, -22)),
        Cast = static (stance, time) => stance.Rotate(Trunk, Hold(time, 5)).Rotate(Head, Hold(time, 10)).Rotate(BackArm, Hold(time, 40))
            .Rotate(Spare, 12 * Swing(time, 1.5f)).Stretch(Spare, 1 + Hold(time, 0.25f), 1 + Hold(time, 0.25f))
            .Rotate(Arm, Hold(time, 96)).Shift(Root, 0, Hold(time, 5)).Bend(Skirt, Hold(time, 6)).Bend(Sash, Hold(time, -22)).Bend(Hair, Hold(time, -16)),
    };
}
