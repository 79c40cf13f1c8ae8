using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Wizard
{
    public static readonly Cutout Cutout = new Cutout { Height = 108, Accent = Color.FromHex("#B98BFF") }
        .Joint(Trunk, Root, -2, 46).Joint(Head, Trunk, 8, 72).Soft(Hair, Head, 10, 84, 0, -20).Soft(Skirt, Root, -2, 50, -2, -48).Soft(Sash, Trunk, -8, 60, -14, -40)
        .Joint(Arm, Trunk, -2, 68).Joint(Hand, Arm, -2, 52).Joint(BackArm, Trunk, 9, 67).Joint(BackHand, BackArm, 18, 58).Joint(BackWeapon, BackHand, 27, 62)
            .Joint(Spare, BackWeapon, 33, 94).Joint(SpareTip, Hand, 14, 56)
        .On(Sash).Leather("-4 70 -14 64 -22 44 -34 20! -26 22 -27 11! -18 18 -10 36").Cut(0.7f, "-10 60 -20 38 -27 22")
        .On(BackWeapon).Stick(1.5f, "25 2 27 50 30 88").Leather("27 96 28 101 33 104 39 101 40 95 38 91! 37 87! 31 87! 30 91!").Light("30.5 97 33 97.5 33 94.5 31 94")
            .Light("35.5 97.5 38 97 37.5 94 35.5 94.5").Cut(0.6f, "33 90 33 87.5").Cut(0.6f, "35 90 35 87.5")
        .On(Spare).Stick(0.4f, "40 93 40 84").Pane("38 85! 42 85! 42.5 72! 37.5 72!").Cut(0.4f, "39 82 41 80 39 78 41 75")
        .On(BackArm).Leather("5 72 12 70 19 63 28 66! 29 58 22 44! 14 48 7 58").Cut(0.7f, "26 60 20 48")
        .On(BackHand).Disc(27.5f, 62, 2.8f)
        .On(Skirt).Leather("-11 52! 8 52! 11 34 17 14 20 0! 12 6 8 0! 3 7 -3 0! -8 7 -14 1! -19 8 -25 2! -18 24 -12 40").Cut(0.7f, "-5 48 -9 28 -14 10")
            .Cut(0.7f, "3 48 6 28 8 10").Cut(0.9f, "-18 16 -6 14 4 16 15 15").Star(-11, 24, 0.6f).Star(2, 27, 0.7f).Star(10, 22, 0.5f)
        .On(Trunk).Leather("-8 66 -12 58 -11 47! 8 47! 10 56 14 66 9 74 -1 74").Cut(0.8f, "3 73 8 62 5 48").Shade("-11.5 54! 9 54! 8 48! -11 48!")
            .Pane("-2 54 1 51 -2 48 -5 51")
        .On(Head).Leather("2 84! 18 84! 18 79! 22 76! 18 75 17 71 13 64! 9 70 3 71").Light("12 80.5! 17 80! 16.5 78.3! 13 78.6").Cut(0.6f, "12 74 17 74")
        .Leather("-14 80! -4 84 0 90 1 100 -8 112! 8 106 14 98 19 88 28 79! 18 82 6 84 -4 82").Cut(0.9f, "0 89 8 91 18 88").Pane("6 97 9 93.6 6 90.6 3.5 93.6")
            .Star(0, 103, 0.5f).Cloud(13, 87, 0.5f)
        .On(Hair).Pane("9 84! 14 84! 14 68! 9.5 68!").Cut(0.4f, "10.5 81 13 79 10.5 76 13 73 11 70")
        .On(Arm).Leather("-8 70 2 71 4 60 3 42! -6 36 -14 40! -11 54").Cut(0.8f, "-12 45 -5 41 3 47").Cut(0.7f, "-3 68 -4 56 -6 46")
        .On(Hand).Limb(-4, 46, 4.5f, 10, 51, 3.2f).Disc(11, 51.5f, 2.4f)
        .On(SpareTip).Pane("14 54 9 58 10 64 14 74! 19 65 19 58").Light("14 55 12 59 14 65 16 59");

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Ghost,
        Walk = Walker.Sweep,
        Attack = static (stance, time) => stance.Turn(Trunk, Blow(time, 8, -12)).Turn(Arm, Blow(time, -20, 52)).Turn(Hand, Blow(time, -10, 30))
        .Shift(SpareTip, Blow(time, 0, 8), Blow(time, 4, 2)).Stretch(SpareTip, 1 + Blow(time, 0.5f, 1), 1 + Blow(time, 0.5f, 1)).Turn(BackArm, Blow(time, 6, 12))
        .Bend(Skirt, Blow(time, 5, -10)),
        Cast = static (stance, time) => stance.Turn(Trunk, Hold(time, 12)).Turn(Head, Hold(time, 12)).Shift(BackWeapon, 0, Hold(time, 12)).Turn(BackArm, Hold(time, 20))
        .Turn(BackWeapon, 6 * Swing(time, 3)).Turn(Arm, Hold(time, 76)).Turn(Hand, Hold(time, 40)).Shift(SpareTip, 0, Hold(time, 14))
        .Stretch(SpareTip, 1 + Hold(time, 1), 1 + Hold(time, 1)).Turn(Spare, 20 * Swing(time, 2)).Bend(Skirt, 8 * Swing(time, 1.5f)).Bend(Sash, -Hold(time, 30))
        .Bend(Hair, 16 * Swing(time, 2)),
    };
}
