using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Thief
{
    public static readonly FigureKind Kind = new()
    {
        Figure = "thief",
        AttackEffect = AttackEffects.Cut,
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time * 1.25f, 36);
            stance.Turn(Trunk, -10).Turn(BackArm, -40).Turn(Arm, -20);
        },
        Attack = static (stance, time) => stance.Shift(Root, Blow(time, -8, 20), Blow(time, -2, 4)).Turn(Trunk, Blow(time, 10, -16))
            .Turn(Arm, Blow(time, -46, 100)).Turn(Hand, Blow(time, -20, 34)).Turn(Weapon, Blow(time, 20, 14))
            .Turn(BackArm, Blow(time, 30, -64)).Turn(Leg, Blow(time, -4, 26)).Turn(Foot, Blow(time, 4, -22)).Turn(BackLeg, Blow(time, 8, -20))
                .Bend(Hair, Blow(time, 6, -18)).Bend(Cape, Blow(time, 12, -40)),
        Strike = static (stance, time) => stance.Shift(Root, Blow(time, -4, 14), At(time, (0, 0), (0.6f, 26), (1, 0)))
            .Roll(At(time, (0.2f, 0), (0.95f, -360)), 42).Turn(Arm, Blow(time, 30, 110)).Turn(Hand, Blow(time, 10, 30))
            .Turn(BackArm, Blow(time, 40, -40)).Turn(Leg, Hold(time, 30)).Turn(Foot, Hold(time, -30)).Turn(BackLeg, Hold(time, 30))
            .Bend(Hair, Hold(time, -30)).Bend(Cape, Hold(time, -30)),
    };
}
