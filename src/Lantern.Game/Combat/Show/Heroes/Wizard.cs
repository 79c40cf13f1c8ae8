using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the wizard looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class Wizard
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "wizard",
        AttackEffect = AttackEffects.Ghost,
        Walk = Walker.Sweep,
        Attack = static (stance, time) => stance.Rotate(Trunk, Blow(time, 8, -12)).Rotate(Arm, Blow(time, -20, 70)).Rotate(Hand, Blow(time, -10, -50))
        .Shift(SpareTip, Blow(time, 0, 8), Blow(time, 4, 2)).Stretch(SpareTip, 1 + Blow(time, 0.5f, 1), 1 + Blow(time, 0.5f, 1))
        .Rotate(BackArm, Blow(time, 6, 12)).Bend(Skirt, Blow(time, 5, -10)),
        Cast = static (stance, time) => stance.Rotate(Trunk, Hold(time, 12)).Rotate(Head, Hold(time, 12)).Shift(BackWeapon, 0, Hold(time, 12))
            .Rotate(BackArm, Hold(time, 20)).Rotate(BackWeapon, 6 * Swing(time, 3)).Rotate(Arm, Hold(time, 90)).Rotate(Hand, Hold(time, -100))
            .Shift(SpareTip, 0, Hold(time, 14)).Stretch(SpareTip, 1 + Hold(time, 1), 1 + Hold(time, 1)).Rotate(Spare, 20 * Swing(time, 2))
            .Bend(Skirt, 8 * Swing(time, 1.5f)).Bend(Sash, -Hold(time, 30)).Bend(Hair, 16 * Swing(time, 2)),
    };
}
