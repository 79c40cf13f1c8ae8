using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Warrior
{
    public static readonly Cutout Cutout = new Cutout { Height = 106, Accent = Color.FromHex("#E85A2A") }
        .Joint(Trunk, Root, 0, 44).Joint(Head, Trunk, 4, 76).Soft(Hair, Head, -3, 86, -18, -24).Soft(Cape, Trunk, -8, 74, -12, -46)
        .Joint(Leg, Root, 6, 42).Joint(Foot, Leg, 11, 23).Joint(BackLeg, Root, -6, 42).Joint(BackFoot, BackLeg, -11, 23)
        .Joint(Arm, Trunk, -9, 70).Joint(Hand, Arm, -19, 57).Joint(Weapon, Hand, -9, 49).Joint(BackArm, Trunk, 12, 70).Joint(BackHand, BackArm, 22, 59)
        .On(Cape).Leather("-4 78 -16 74 -22 50 -30 26! -24 28 -22 18! -16 25 -12 17! -6 30 0 50").Cut(0.7f, "-10 70 -16 46 -24 28").Cut(0.7f, "-6 66 -10 42 -15 24")
        .On(BackArm).Limb(11, 70, 10, 21, 58, 8)
        .On(BackHand).Limb(21, 58, 8, 14, 47, 6).Cut(0.8f, "20.5 51 15.5 54").Disc(13, 47, 3.6f)
        .On(BackLeg).Limb(-6, 43, 13, -11, 23, 10)
        .On(BackFoot).Leather("-17 25 -6 25! -7 7! -2 2 -2 0! -19 0! -17 8").Pane("-16.5 19 -6.5 19! -6.5 15! -16.5 15!")
        .On(Leg).Limb(6, 43, 13.5f, 11, 23, 10.5f)
        .On(Foot).Leather("5 25 17 25! 17 7! 25 2 25 0! 5 0! 6 8").Pane("5.5 19 17 19! 17 15! 5.5 15!")
        .On(Trunk).Leather("-13 48! -16 28! -10 31 -6 23! 0 29 6 22! 11 30 17 28! 13 48!").Cut(0.7f, "-5 46 -8 31").Cut(0.7f, "5 46 8 30")
        .Leather("-17 72 -12 58 -12 46! 12 46! 13 58 19 72 10 79 -8 79").Cut(0.8f, "-4 64 2 61 9 64").Cut(0.7f, "2 61 1 53").Cut(0.6f, "-4 57 6 57")
            .Cloud(-7, 58, 0.7f, 90).Cloud(9, 58, 0.7f, 90).Shade("-13 52! 13 52! 13 46! -13 46!").PaneDisc(1, 49, 2.6f)
        .Leather("-20 71! -18 77 -10 82 2 80 12 82 20 77 22 70! 17 73 15 66! 10 72 6 66! 1 72 -5 66! -9 72 -14 65! -16 73")
        .On(Hair).Leather("2 93 -8 92 -14 80 -24 72! -16 72 -20 62! -10 66 -8 60! -2 70 2 80").Cut(0.6f, "-4 88 -10 78 -16 70")
        .On(Head).Leather("-3 92 2 96 10 94 12 88! 14.5 85! 12.5 84 13 78 9 64! 6 69 3 64! 1 71 -4 76").Light("6.6 87.6! 12 87! 10.4 85!")
            .Cut(0.7f, "5 81.4 9 80.6 12.5 81.4").Cut(0.6f, "6 78 6 71").Cut(0.6f, "10 78 9 70")
        .Leather("-6 87! -5 96 3 101 11 97 13 88! 8 89.5 2 89").Cut(0.7f, "3 100 4 89").Pane("-5 94 -13 95 -15 107! -19 96 -13 88 -5 89")
            .Pane("11 96 18 97 22 108! 24 97 18 90 12 90")
        .On(Weapon).Stick(2, "20 26 -34 94").Leather("-29 82! -22 92 -26 103 -37 109! -36 98 -44 88! -34 90").Cut(0.8f, "-26 91 -29 101").Cloud(-32, 95, 0.7f, 130)
            .Leather("-34 86! -40 78 -49 76! -44 86 -41 92! -36 91").Disc(-31, 89, 3.2f)
        .On(Arm).Limb(-10, 70, 12, -19, 57, 9).Cut(0.8f, "-18 67 -10 61")
        .On(Hand).Limb(-19, 57, 9, -10, 50, 6.5f).Cut(0.8f, "-17 51 -13 57").Disc(-9, 49, 3.8f);

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Cut,
        Attack = static (stance, time) => stance.Turn(Trunk, Blow(time, 12, -20)).Shift(Root, Blow(time, -4, 8), 0).Turn(Arm, Blow(time, 62, 34))
            .Turn(Hand, Blow(time, 46, 30))
            .Turn(Weapon, At(time, (0, 0), (0.72f, -40), (1.04f, -168), (1.35f, -176), (2, 0))).Turn(BackArm, Blow(time, 40, 20)).Turn(Leg, Blow(time, 0, 20))
                .Turn(Foot, Blow(time, 0, -18)).Turn(BackLeg, Blow(time, 0, -16)).Bend(Cape, Blow(time, 14, -30)).Bend(Hair, Blow(time, 14, -30)),
        Strike = static (stance, time) => stance.Stretch(Root, At(time, (0.7f, 1), (0.85f, -1), (1, 1)), 1).Turn(Trunk, Blow(time, 8, -12)).Turn(Arm, Blow(time, 70, 64))
            .Turn(Hand, Blow(time, 30, 24))
            .Turn(Weapon, At(time, (0, 0), (0.6f, -60), (1.04f, -150), (1.4f, -150), (2, 0))).Turn(BackArm, Blow(time, 30, -30)).Turn(Leg, Blow(time, 10, 18))
                .Turn(BackLeg, Blow(time, -10, -18)).Bend(Cape, Blow(time, 30, -50)).Bend(Hair, Blow(time, 30, -50)),
        Cast = static (stance, time) => stance.Turn(Trunk, Hold(time, 14)).Turn(Head, Hold(time, 22)).Turn(Arm, Hold(time, -34)).Turn(Hand, Hold(time, -20))
        .Turn(BackArm, Hold(time, 70)).Turn(BackHand, Hold(time, 40)).Stretch(Trunk, 1 + Hold(time, 0.06f), 1 + Hold(time, 0.04f)).Bend(Cape, 16 * Swing(time, 2)),
    };
}
