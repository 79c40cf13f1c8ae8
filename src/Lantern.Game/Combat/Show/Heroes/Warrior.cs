using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the warrior looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class Warrior
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "warrior",
        AttackEffect = AttackEffects.Cut,
        Attack = static (stance, time) => stance.Rotate(Trunk, Blow(time, 12, -20)).Shift(Root, Blow(time, -4, 8), 0).Rotate(Arm, Blow(time, 62, 34))
            .Rotate(Hand, Blow(time, 46, 30))
            .Rotate(Weapon, At(time, (0, 0), (0.72f, -40), (1.04f, -168), (1.35f, -176), (2, 0))).Rotate(BackArm, Blow(time, 40, 20))
            .Rotate(Leg, Blow(time, 0, 20))
                .Rotate(Foot, Blow(time, 0, -18)).Rotate(BackLeg, Blow(time, 0, -16)).Bend(Cape, Blow(time, 14, -30)).Bend(Hair, Blow(time, 14, -30)),
        Strike = static (stance, time) => stance.Spin(At(time, (0.3f, 0), (0.95f, 360))).Rotate(Trunk, Blow(time, 8, -12))
            .Rotate(Arm, Blow(time, 70, 64)).Rotate(Hand, Blow(time, 30, 24))
            .Rotate(Weapon, At(time, (0, 0), (0.6f, -60), (1.04f, -150), (1.4f, -150), (2, 0))).Rotate(BackArm, Blow(time, 30, -30))
            .Rotate(Leg, Blow(time, 10, 18))
                .Rotate(BackLeg, Blow(time, -10, -18)).Bend(Cape, Blow(time, 30, -50)).Bend(Hair, Blow(time, 30, -50)),
        Cast = static (stance, time) => stance.Rotate(Trunk, Hold(time, 14)).Rotate(Head, Hold(time, 22)).Rotate(Arm, Hold(time, -34))
            .Rotate(Hand, Hold(time, -20))
        .Rotate(BackArm, Hold(time, 70)).Rotate(BackHand, Hold(time, 40)).Stretch(Trunk, 1 + Hold(time, 0.06f), 1 + Hold(time, 0.04f))
        .Bend(Cape, 16 * Swing(time, 2)),
    };
}
