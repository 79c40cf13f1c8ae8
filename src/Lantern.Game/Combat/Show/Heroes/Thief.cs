using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>How the thief looks and moves. An attack or skill starts at 0, hits at 1 and ends at 2.</summary>
public static class Thief
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "thief",
        AttackEffect = AttackEffects.Cut,
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time * 1.25f, 36);
            stance.Rotate(Trunk, -10).Rotate(BackArm, -40).Rotate(Arm, -20);
        },
        Attack = static (stance, time) => stance.Shift(Root, Blow(time, -8, 20), Blow(time, -2, 4)).Rotate(Trunk, Blow(time, 10, -16))
            .Rotate(Arm, Blow(time, -46, 100)).Rotate(Hand, Blow(time, -20, 34)).Rotate(Weapon, Blow(time, 20, 14))
            .Rotate(BackArm, Blow(time, 30, -64)).Rotate(Leg, Blow(time, -4, 26)).Rotate(Foot, Blow(time, 4, -22)).Rotate(BackLeg, Blow(time, 8, -20))
                .Bend(Hair, Blow(time, 6, -18)).Bend(Cape, Blow(time, 12, -40)),
        Strike = static (stance, time) => stance.Shift(Root, Blow(time, -4, 14), At(time, (0, 0), (0.6f, 26), (1, 0)))
            .Roll(At(time, (0.2f, 0), (0.95f, -360)), 42).Rotate(Arm, Blow(time, 30, 110)).Rotate(Hand, Blow(time, 10, 30))
            .Rotate(BackArm, Blow(time, 40, -40)).Rotate(Leg, Hold(time, 30)).Rotate(Foot, Hold(time, -30)).Rotate(BackLeg, Hold(time, 30))
            .Bend(Hair, Hold(time, -30)).Bend(Cape, Hold(time, -30)),
    };
}
