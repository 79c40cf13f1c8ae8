using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class FireMage
{
    public static readonly Cutout Cutout = new Cutout { Height = 116, Accent = Color.FromHex("#FF8A2A") }
        .Joint(Trunk, Root, 0, 48).Joint(Head, Trunk, 1, 77).Soft(Hair, Head, -5, 95, -18, -18).Soft(Skirt, Root, 0, 52, 0, -50).Soft(Sash, Trunk, 4, 52, 0, -28)
        .Joint(Leg, Root, 4, 20).Joint(BackLeg, Root, -4, 20)
        .Joint(Arm, Trunk, -6, 72).Joint(Hand, Arm, -12, 56).Joint(BackArm, Trunk, 6, 72).Joint(BackHand, BackArm, 15, 60).Joint(BackWeapon, BackHand, 25, 64)
            .Joint(Spare, BackWeapon, 33, 93)
        .On(Hair).Pane("-4 97 -12 94 -18 84 -28 80! -22 78 -26 70! -14 78 -4 92")
        .On(BackWeapon).Stick(1.5f, "18 36 32 88").Leather("25 93! 27 87 33 85 39 88 41 94! 36 91 30 91").Cut(0.6f, "29 88 36 88.5")
        .On(Spare).Pane("33 91 27 95 27 101 31 105 31 113! 36 107 40 101 39 95").Light("33 91 30.5 95 32 99 33 105! 36 99 36 95")
        .On(BackArm).Leather("3 76 10 74 18 66 27 68! 27 60 20 47! 12 53 5 62").Cut(0.7f, "24 62 18 51")
        .On(BackHand).Disc(25.5f, 64, 2.8f)
        .On(BackLeg).Leather("-7 6 -1 6! 0 2.5 5 2 5 0! -7 0!")
        .On(Leg).Leather("1 6 8 6! 10 2.5 16 2 16 0! 1 0!")
        .On(Skirt).Leather("-8 53! 8 53! 12 34 21 5! 12 3 6 5! 0 2 -7 5! -13 2 -22 5! -13 32").Cut(0.7f, "-3 50 -8 26 -13 8").Cut(0.7f, "6 50 9 28 14 9")
            .Cut(1.1f, "-19 12 -8 9 2 10 18 11")
        .Flame(-13, 17, 0.8f).Flame(-4, 18, 1).Flame(6, 19, 0.9f).Flame(14, 17, 0.7f)
        .On(Trunk).Leather("-12 74 -8 62 -9 49! 9 49! 9 62 11 74 5 79 -5 79").Cut(0.8f, "-4 79 4 66 3 50").Cut(0.8f, "7 78 3 69").Cloud(-5, 62, 0.6f, 80)
            .Shade("-9.5 56! 9.5 56! 9 50! -9 50!")
        .On(Sash).Pane("2 55! 6 55! 8 42 11 30! 7 32 5 27! 3 33 0 30! 2 42").Cut(0.5f, "4 53 5 40 5 31")
        .On(Head).Leather("-6 93! 8 93! 8.5 87.5! 10.5 85! 8.5 84 9 81 7 66! 3 76 -5 77 -7 84").Light("4.6 88! 8.4 87.6! 7 86!").Cut(0.6f, "5 81 8.4 81")
            .Cut(0.5f, "5 78 6 70")
        .Leather("-8 91! -11 101 -6 112 2 117 6 112! 4 106 9 100 10 91!").Cut(0.8f, "-9 96 9.6 96").Flame(0, 102, 1).Leather("-9 98! -18 100 -24 96! -16 93 -8 93!")
            .Leather("10 96! 16 98 21 95! 15 92 10 92!")
        .On(Arm).Leather("-11 75 -2 76 -1 62 -6 40! -16 36 -23 40! -16 56").Cut(0.8f, "-21 44 -14 41 -6 45").Cut(0.6f, "-20 47 -13 44 -5 48").Cloud(-9, 60, 0.8f, 80)
        .On(Hand).Disc(-13, 37, 2.8f);

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Fire,
        Walk = Walker.Sweep,
        Attack = static (stance, time) => stance.Turn(Trunk, Blow(time, 9, -11)).Turn(BackArm, Blow(time, 44, -24)).Turn(BackWeapon, Blow(time, 10, -34))
            .Turn(Arm, Blow(time, -12, 22))
            .Stretch(Spare, 1 + Blow(time, 0.4f, 0.9f), 1 + Blow(time, 0.5f, 1.1f)).Bend(Skirt, Blow(time, 6, -12)).Bend(Hair, Blow(time, 10, -26)),
        Cast = static (stance, time) => stance.Turn(Trunk, Hold(time, 7)).Turn(Head, Hold(time, 9)).Turn(BackArm, Hold(time, 52)).Turn(BackWeapon, Hold(time, -30))
            .Turn(Arm, Hold(time, 118)).Shift(Root, 0, Hold(time, 3))
            .Stretch(Spare, 1 + Hold(time, 1.1f), 1 + Hold(time, 1.3f)).Bend(Skirt, 8 * Swing(time, 2)).Bend(Hair, Hold(time, 24)).Bend(Sash, 14 * Swing(time, 2)),
    };
}
