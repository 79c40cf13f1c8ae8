using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class WindSpirit
{
    public static readonly Cutout Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#8FE3F2") }
        .Joint(Trunk, Root, 2, 54).Joint(Head, Trunk, 6, 84).Soft(Hair, Head, 0, 98, -36, -8).Soft(Tail, Trunk, 1, 58, -6, -52).Soft(Sash, Trunk, -4, 76, -34, -22)
            .Soft(Cape, Trunk, 2, 76, -24, 24)
        .Joint(Arm, Trunk, 0, 79).Joint(Hand, Arm, -9, 68).Joint(Weapon, Hand, 0, 60).Joint(BackArm, Trunk, 10, 79).Joint(BackHand, BackArm, 21, 76)
            .Joint(BackWeapon, BackHand, 30, 84)
        .On(Sash).Pane("0 78 -12 78 -24 68 -36 70 -44 62! -36 62 -28 58 -14 68 -2 72")
        .On(Hair).Leather("8 104 -4 106 -16 100 -28 102 -42 94! -30 94 -38 84! -24 90 -14 86 -4 90 4 94").Cut(0.6f, "2 101 -14 95 -30 97").Cut(0.6f, "0 96 -12 90 -24 92")
        .On(BackArm).Limb(9, 79, 6, 21, 76, 4.5f)
        .On(BackHand).Limb(21, 76, 4.5f, 30, 84, 3.5f)
        .On(BackWeapon).Leather("29 83! 24 98 30 106 38 108 46 103 49 94 46 86! 33 83!").Cut(0.6f, "31 85 29 102").Cut(0.6f, "31.5 85 37 106").Cut(0.6f, "32 85 44 102")
            .Cut(0.6f, "32 84 47 93").Pane("30 90 31 96 38 98 42 93 41 88 35 87").Disc(30.5f, 84, 2.5f)
        .On(Tail).Leather("-6 60! 8 60! 13 46 8 34 -6 26 0 16 10 12 4 6 -10 2! -4 8 -14 12 -22 22 -8 32 -12 46").Cut(0.9f, "5 54 6 42 -4 32 -14 24")
            .Cut(0.7f, "-1 56 -3 42 4 34").Cut(0.8f, "-8 20 0 13 4 10")
        .Cloud(3, 46, 1, 90).Cloud(-7, 32, 0.9f, 20).Cloud(-10, 20, 0.6f, 60)
        .On(Trunk).Leather("-4 82 -5 70 -6 57! 8 57! 9 68 13 81 8 86 1 86").Cut(0.8f, "0 85 7 74 4 60").Shade("-6.5 65! 8.5 65! 8 59! -6 59!").PaneDisc(3, 62, 2)
        .On(Head).Leather("0 99 6 103 13 101 14.5 95 14.5 93.5! 16.5 91! 14.5 90 13 85 8 83 2 85 -1 91").Leather("-1 92 0 104 8 108 16 103 16 99! 9 99 6 94 4 86 0 87")
            .Leather("5 93 -2 98 -9 101! -4 93 2 89").Light("10 95.6! 14.6 95! 13 93.2!").Cut(0.5f, "11 86.6 13.6 87").Pane("9 104 12 102 15 104 12 110!")
        .On(Arm).Leather("-4 82 3 82 3 73 -3 62! -12 60 -16 66! -9 72").Cut(0.7f, "-13 66 -8 63 -3 66")
        .On(Hand).Limb(-8, 65, 4.5f, 1, 60, 3.6f).Disc(2, 60, 2.3f).Light("6 62 9 59 6 56 4 59");

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Wind,
        Stand = Walker.Hover,
        Walk = Walker.Fly,
        Attack = static (stance, time) => stance.Shift(Root, Blow(time, -4, 6), 4).Turn(Root, Blow(time, 8, -10)).Turn(BackArm, Blow(time, 60, -34))
            .Turn(BackWeapon, Blow(time, 34, -44)).Turn(Arm, Blow(time, -20, 30))
            .Bend(Tail, Blow(time, 16, -30)).Bend(Hair, Blow(time, -14, 24)).Bend(Sash, Blow(time, -20, 30)),
        Cast = static (stance, time) => stance.Shift(Root, 0, 4 + Hold(time, 12)).Turn(BackArm, Hold(time, 48)).Turn(BackWeapon, 22 * Swing(time, 1.5f))
            .Turn(Arm, Hold(time, 110)).Turn(Head, Hold(time, 10))
            .Bend(Tail, 22 * Swing(time, 1.5f)).Bend(Hair, 18 * Swing(time, 1.5f)).Bend(Sash, 24 * Swing(time, 1.5f, 0.3f)),
    };
}
