using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Thief
{
    public static readonly Cutout Cutout = new Cutout { Height = 92, Accent = Color.FromHex("#E0533F") }
        .Joint(Trunk, Root, -2, 38).Joint(Head, Trunk, 9, 66).Soft(Hair, Trunk, 2, 68, -34, 4).Soft(Cape, Trunk, 0, 65, -20, -34)
        .Joint(Leg, Root, 3, 38).Joint(Foot, Leg, 15, 25).Joint(BackLeg, Root, -5, 38).Joint(BackFoot, BackLeg, -14, 22)
        .Joint(Arm, Trunk, 3, 62).Joint(Hand, Arm, -7, 50).Joint(Weapon, Hand, 4, 44).Joint(BackArm, Trunk, 11, 62).Joint(BackHand, BackArm, 22, 55)
            .Joint(BackWeapon, BackHand, 30, 62)
        .On(Cape).Leather("6 70 -6 66 -18 50 -30 28! -24 30 -24 20! -16 26 -12 20! -6 34 2 50").Cut(0.7f, "-2 62 -14 44 -22 30").Cloud(-12, 36, 0.8f, 50)
        .On(BackWeapon).Leather("28 60! 31.5 63.5! 42 70 46 82! 38 74 29.5 66.5").Light("32 63.6! 42 70 46 82! 40 72 32 65.4!")
        .On(BackArm).Limb(11, 62, 7, 22, 55, 5.5f)
        .On(BackHand).Limb(22, 55, 5.5f, 30, 62, 4).Disc(30, 62, 2.6f)
        .On(BackLeg).Limb(-4, 38, 10, -14, 22, 7.5f)
        .On(BackFoot).Leather("-18 22 -11 24! -18 8! -15 1.5 -15 0! -28 0! -25 5").Cut(0.8f, "-20 14 -14 16")
        .On(Leg).Limb(3, 38, 10.5f, 15, 26, 8)
        .On(Foot).Leather("11 25 19 27! 17 8! 25 2 25 0! 10 0! 10.5 7").Cut(0.8f, "10.5 16 18 17")
        .On(Trunk).Leather("-9 42! -14 27! -8 30 -4 25! 1 31 7 26! 8 42!").Cut(0.7f, "-4 40 -6 30")
        .Leather("-3 66 -7 52 -9 40! 8 40! 11 50 17 63 12 69 3 70").Cut(0.8f, "-8 45 8 45").Cut(0.8f, "3 69 10 56 8 46").Cut(0.6f, "-4 62 9 54").Cut(0.6f, "-6 56 9 49")
            .Star(2, 58, 0.5f).PaneDisc(1, 43, 2)
        .On(Head).Leather("4 78! 18 80! 19 76! 20.5 74! 18 72 14 66 7 66").Light("13 76.5! 18.5 76! 18 74.8! 14 75")
        .Leather("17 82! 19 78! 14 78 11 72 12 66 4 64 -1 70 -1 80 4 88 13 90 20 86!").Cut(0.7f, "15 86 7 83 4 75 6 68")
        .On(Hair).Pane("16 71 6 72 -6 70 -20 78 -36 74! -28 70 -36 62! -20 66 -6 62 8 64 16 66")
        .On(Weapon).Leather("2 42! 5.5 45.5! 20 38 27 28! 18 32 4 40").Light("6 45! 20 38 27 28! 19 35 6 43.4!")
        .On(Arm).Limb(3, 62, 8, -7, 50, 6)
        .On(Hand).Limb(-7, 50, 6, 4, 44, 4.2f).Cut(0.7f, "-2.5 50 -4.5 45.5").Disc(4.5f, 43.5f, 2.8f);

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Cut,
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time * 1.25f, 36);
            stance.Turn(Trunk, -10).Turn(BackArm, -40).Turn(Arm, -20);
        },
        Attack = static (stance, time) => stance.Shift(Root, Blow(time, -8, 20), Blow(time, -2, 4)).Turn(Trunk, Blow(time, 10, -16)).Turn(Arm, Blow(time, -46, 100))
            .Turn(Hand, Blow(time, -20, 34)).Turn(Weapon, Blow(time, 20, 14))
            .Turn(BackArm, Blow(time, 30, -64)).Turn(Leg, Blow(time, -4, 26)).Turn(Foot, Blow(time, 4, -22)).Turn(BackLeg, Blow(time, 8, -20))
                .Bend(Hair, Blow(time, 6, -18)).Bend(Cape, Blow(time, 12, -40)),
        Strike = static (stance, time) => stance.Shift(Root, Blow(time, -4, 14), At(time, (0, 0), (0.6f, 26), (1, 0)))
            .Roll(At(time, (0.2f, 0), (0.95f, -360), (0.951f, 0)), 42).Turn(Arm, Blow(time, 30, 110)).Turn(Hand, Blow(time, 10, 30)).Turn(BackArm, Blow(time, 40, -40))
            .Turn(Leg, Hold(time, 30)).Turn(Foot, Hold(time, -30)).Turn(BackLeg, Hold(time, 30)).Bend(Hair, Hold(time, -30)).Bend(Cape, Hold(time, -30)),
    };
}
