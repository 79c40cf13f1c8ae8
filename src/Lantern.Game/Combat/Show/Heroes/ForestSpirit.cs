using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class ForestSpirit
{
    public static readonly Cutout Cutout = new Cutout { Height = 114, Accent = Color.FromHex("#A8E05A") }
        .Joint(Trunk, Root, 0, 34).Joint(Head, Trunk, 5, 74).Joint(Leg, Root, 7, 34).Joint(Foot, Leg, 11, 18).Joint(BackLeg, Root, -8, 34)
            .Joint(BackFoot, BackLeg, -13, 18)
        .Soft(Hair, Head, 6, 70, 2, -26).Joint(Spare, Head, 0, 92).Joint(SpareTip, Head, 10, 93)
        .Joint(Arm, Trunk, -12, 68).Joint(Hand, Arm, -24, 52).Joint(BackArm, Trunk, 15, 68).Joint(BackHand, BackArm, 26, 56).Joint(BackWeapon, BackHand, 33, 62)
        .On(BackWeapon).Stick(2, "31 2 34 40 32 70 36 92").Stick(1, "33 72 27 82").Leather("36 90 31 96 34 104! 40 98").Pane("26 80 20 82 18 90! 26 88")
            .Pane("37 88 44 89 49 96! 40 95").PaneDisc(35, 81, 2.4f)
        .On(BackArm).Limb(14, 68, 9, 26, 56, 7)
        .On(BackHand).Limb(26, 56, 7, 33, 62, 5).Disc(33, 62, 3.4f)
        .On(BackLeg).Limb(-7, 36, 14, -13, 18, 11)
        .On(BackFoot).Leather("-19 19 -7 19! -6 8 0 0! -6 2 -9 0! -13 3 -17 0! -20 3 -27 0! -20 8")
        .On(Leg).Limb(7, 36, 14, 11, 18, 12)
        .On(Foot).Leather("4 19 17 19! 18 8 28 0! 20 2 16 0! 12 3 8 0! 4 3 -1 0! 4 8").Cut(0.7f, "10 16 10 7")
        .On(Trunk).Leather("-18 70 -20 52 -14 32 -8 26! -2 31 4 25! 9 31 14 28! 18 40 19 56 20 70 10 78 -8 78").Cut(0.8f, "-10 72 -13 54 -9 38")
            .Cut(0.8f, "12 72 14 56 11 40").Cut(0.7f, "-4 42 -5 33").Cut(0.7f, "5 42 6 32").Leaf(-11, 44, 0.8f, 70).Leaf(13, 46, 0.8f, 110)
        .Pane("0 68 8 62 8 52 0 46 -8 52 -8 62").Light("0 62 4 57 0 51 -4 57")
        .Pane("-18 72 -26 76 -30 84! -20 82 -14 76").Pane("-14 75 -18 84 -14 92! -8 84 -9 77")
        .On(Spare).Stick(1.8f, "0 90 -6 100 -16 106 -18 112").Stick(1.4f, "-8 101 -8 111").Pane("-18 110 -24 112 -26 119! -18 117").Pane("-8 109 -12 114 -8 120! -4 114")
            .Pane("-13 104 -20 100 -26 102! -19 106")
        .On(SpareTip).Stick(1.8f, "10 91 16 101 26 105 29 112").Stick(1.4f, "18 102 17 111").Pane("29 110 35 111 38 118! 30 117").Pane("17 109 13 114 17 120! 21 114")
            .Pane("23 104 30 99 36 101! 29 105")
        .On(Hair).Leather("-2 78 14 78! 15 66 11 54! 9 60 6 46! 3 58 0 52! -3 66").Cut(0.6f, "3 74 4 60").Cut(0.6f, "9 74 8 62")
        .On(Head).Leather("-8 90 -4 96 6 98 14 94 17 86! 20 83! 17 81 14 74 6 71 -5 74 -9 82").Cut(0.9f, "4 92 6 88 14 90").Light("8 86 13 87 14 84 9 83")
            .Cut(0.8f, "8 78 12 79 16 78").Cut(0.7f, "-4 92 -5 82 -2 76")
        .On(Arm).Limb(-12, 68, 12, -24, 52, 9).Ring(0.6f, -14, 65, 2.2f).Ring(0.5f, -14, 65, 4).Cut(0.7f, "-18 61 -24 53")
        .On(Hand).Leather("-29 54 -19 52! -17 42 -12 36! -18 37 -18 30! -22 36 -25 29! -26 37 -31 33! -29 42").Cut(0.7f, "-24 50 -23 40");

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Thorn,
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time * 0.75f, 20);
            stance.Turn(Root, 3 * Swing(time, 1.3f));
        },
        Attack = static (stance, time) => stance.Turn(Trunk, Blow(time, 10, -16)).Shift(Root, Blow(time, -3, 6), 0).Turn(Arm, Blow(time, -30, 96))
        .Turn(Hand, Blow(time, -10, 36)).Stretch(Hand, 1, 1 + Blow(time, 0, 0.5f)).Turn(BackArm, Blow(time, 8, -10)).Turn(Leg, Blow(time, 0, 12))
        .Bend(Hair, Blow(time, 10, -20)),
        Cast = static (stance, time) => stance.Turn(Trunk, Hold(time, 4)).Shift(BackWeapon, 0, At(time, (0, 0), (0.75f, 16), (1, -2), (2, 0)))
        .Turn(BackArm, At(time, (0, 0), (0.75f, 22), (1, -2), (2, 0))).Turn(Arm, Hold(time, 130)).Turn(Spare, Hold(time, 9)).Turn(SpareTip, Hold(time, -9))
        .Stretch(Spare, 1, 1 + Hold(time, 0.2f)).Stretch(SpareTip, 1, 1 + Hold(time, 0.2f)),
    };
}
