using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Priest
{
    public static readonly Cutout Cutout = new Cutout { Height = 106, Accent = Color.FromHex("#F2C46B") }
        .Joint(Trunk, Root, 0, 50).Joint(Head, Trunk, 1, 78).Soft(Hair, Head, -6, 88, -12, -34).Soft(Skirt, Root, 0, 54, 0, -52).Soft(Sash, Trunk, -6, 60, -28, -18)
        .Joint(Leg, Root, 4, 20).Joint(BackLeg, Root, -4, 20)
        .Joint(Arm, Trunk, -5, 72).Joint(Hand, Arm, -9, 58).Joint(BackArm, Trunk, 6, 72).Joint(BackHand, BackArm, 14, 62).Joint(BackWeapon, BackHand, 23, 66)
            .Joint(Spare, BackWeapon, 38, 85)
        .On(Sash).Pane("-4 62 -14 62 -24 52 -38 50! -30 46 -36 38! -20 44 -8 54")
        .On(Hair).Leather("-1 92 -9 92 -14 80 -14 66 -22 54! -12 56 -8 50! -6 64 -3 78").Cut(0.6f, "-6 88 -10 74 -12 60")
        .On(BackWeapon).Stick(1.1f, "16 54 24 68 30 82 35 88 38 85")
        .On(Spare).Stick(0.4f, "38 85 38 80").Leather("33 78! 35 81 41 81 43 78! 46 72 45 62 43 57! 33 57! 31 62 30 72")
            .Pane("35 77 41 77 43 71 43 64 41 59 35 59 33 64 33 71").Light("38 75 35.5 68 38 61 40.5 68").Cut(0.5f, "35.5 77 34 68 35.5 59")
            .Cut(0.5f, "40.5 77 42 68 40.5 59").Stick(0.5f, "38 57 38 46").Pane("38 52 36 45 38 42 40 45")
        .On(BackArm).Leather("3 76 9 75 16 68 25 70! 25 62 17 50! 11 56 5 64").Cut(0.7f, "22 64 16 54")
        .On(BackHand).Disc(23.5f, 66, 2.5f)
        .On(BackLeg).Leather("-6 6 -1 6! 0 2.5 4 2 4 0! -6 0!")
        .On(Leg).Leather("2 6 7 6! 9 2.5 14 2 14 0! 2 0!")
        .On(Skirt).Leather("-7 56! 7 56! 9 40 16 20 25 4! 14 5 8 2! 0 5 -8 2! -14 5 -24 3! -14 20 -8 40").Cut(0.7f, "-2 52 -7 28 -12 8").Cut(0.7f, "4 52 8 28 14 9")
            .Cut(1.1f, "-20 11 -9 9 2 11 20 10")
        .Blossom(1, 20, 1).Blossom(-11, 15, 0.66f).Blossom(14, 15, 0.66f).Cloud(-5, 36, 0.7f, 90).Cloud(6, 38, 0.6f, 80)
        .On(Trunk).Leather("-10 74 -6 62 -7 52! 7 52! 7 62 10 74 5 79 -4 79").Cut(0.8f, "-4 79 3 68 1 54").Cut(0.8f, "7 78 2 70").Shade("-7.5 59! 7.5 59! 7 53! -7 53!")
            .PaneDisc(2, 56, 2)
        .On(Head).Leather("-6 90 -2 95 6 94 8.5 89 8.5 86.5! 10.5 84! 8.5 83 7 77 2 75 -5 78 -7 84").Light("4.6 87.6! 8.4 87.2! 7 85.8!").Cut(0.5f, "6 79.6 8 80")
            .Leather("-8 88 -6 97 2 99 9 94 9 90! 3 91 1 86 -2 78 -7 80").Disc(-4, 101, 5.5f).Cut(0.7f, "-8 99 -4 102 0 100").Stick(0.8f, "-12 103 4 99")
            .PaneDisc(-12, 103, 1.6f)
        .Leather("-1 85 -7 90 -13 92! -9 86 -3 81")
        .On(Arm).Leather("-9 75 -1 76 0 62 -4 44! -13 40 -19 44! -13 58").Cut(0.8f, "-17 48 -11 45 -4 49").Cut(0.7f, "-6 72 -8 62").Blossom(-9, 54, 0.6f)
        .On(Hand).Disc(-11, 41, 2.5f);

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Light,
        Walk = Walker.Sweep,
        Attack = static (stance, time) => stance.Turn(Trunk, Blow(time, 7, -9)).Turn(BackArm, Blow(time, 36, -20)).Turn(Spare, Blow(time, -30, 46))
        .Turn(Arm, Blow(time, -10, 26)).Bend(Skirt, Blow(time, 4, -10)).Bend(Hair, Blow(time, 8, -22)),
        Cast = static (stance, time) => stance.Turn(Trunk, Hold(time, 5)).Turn(Head, Hold(time, 10)).Turn(BackArm, Hold(time, 40)).Turn(Spare, 12 * Swing(time, 1.5f))
            .Stretch(Spare, 1 + Hold(time, 0.25f), 1 + Hold(time, 0.25f))
            .Turn(Arm, Hold(time, 96)).Shift(Root, 0, Hold(time, 5)).Bend(Skirt, Hold(time, 6)).Bend(Sash, Hold(time, -22)).Bend(Hair, Hold(time, -16)),
    };
}
