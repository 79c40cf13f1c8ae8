using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Ranger
{
    public static readonly Cutout Cutout = new Cutout { Height = 102, Accent = Color.FromHex("#9BD86A") }
        .Joint(Trunk, Root, 0, 46).Joint(Head, Trunk, 1, 76).Soft(Cape, Trunk, -4, 75, -22, -42).Soft(Hair, Trunk, -3, 76, -26, -2)
        .Joint(Leg, Root, 4, 45).Joint(Foot, Leg, 10, 25).Joint(BackLeg, Root, -4, 45).Joint(BackFoot, BackLeg, -9, 25)
        .Joint(Arm, Trunk, -6, 71).Joint(Hand, Arm, -17, 66).Joint(Weapon, Hand, -4, 70)
        .Joint(BackArm, Trunk, 7, 71).Joint(BackHand, BackArm, 18, 70).Joint(BackWeapon, BackHand, 30, 70).Joint(Spare, BackWeapon, 25, 99)
            .Joint(SpareTip, BackWeapon, 25, 41)
        .On(Cape).Leather("-1 77 -11 74 -24 52 -38 42! -31 41 -34 31! -26 34 -25 23! -12 40 -1 60").Cut(0.7f, "-8 70 -20 48 -30 38").Cut(0.7f, "-5 64 -14 46 -24 32")
        .On(Trunk).Stick(0.9f, "-10 78 -14 93").Stick(0.9f, "-8 80 -10 95").Stick(0.9f, "-6 80 -6 95").Pane("-14 96 -12 91 -14 86 -16 91")
            .Pane("-10 98 -8 93 -10 88 -12 93").Pane("-6 98 -4 93 -6 88 -8 93")
        .Limb(-8, 78, 8, -13, 58, 7).Cut(0.6f, "-12 74 -5.5 72.5").Cut(0.6f, "-16 61 -9.5 60")
        .On(BackArm).Limb(7, 71, 7, 18, 70, 5)
        .On(BackHand).Limb(18, 70, 5, 30, 70, 4).Cut(0.7f, "22 72 22 68").Cut(0.7f, "25 72 25 68")
        .On(Spare).Stick(0.35f, "25 99 25 70")
        .On(SpareTip).Stick(0.35f, "25 41 25 70")
        .On(BackWeapon).Leather("23 101! 26 99 33 85 32 70 33 55 26 41 23 39! 29 43 36 55 35 70 36 85 29 97").Disc(31, 70, 2.6f)
        .On(BackLeg).Limb(-3, 45, 10, -9, 25, 7.5f)
        .On(BackFoot).Leather("-12.5 26 -5.5 25! -11 8! -8 1.5 -8 0! -21 0! -17.5 5").Cut(0.8f, "-14 17 -8 16")
        .On(Leg).Limb(4, 45, 10.5f, 10, 25, 8)
        .On(Foot).Leather("6 26 14 25.5! 15 7! 23 2 23 0! 9 0! 9.5 6").Cut(0.8f, "8 17 15 17")
        .On(Trunk).Leather("-9 50! -17 32! -11 33 -7 27! -1 33 6 27! 11 32 17 31! 9 50!").Cut(0.7f, "-4 48 -7 34").Cut(0.7f, "3 48 5 34").Leaf(-10, 38, 0.6f, 70)
            .Leaf(10, 38, 0.6f, 110)
        .Leather("-10 75 -7 60 -9 48! 9 48! 8 60 10 74 4 78 -4 78").Cut(0.8f, "-8 52 8 52").Cut(0.8f, "-7 74 8 56").Leaf(-3, 61, 0.8f, 120).Leaf(5, 66, 0.7f, 40)
            .PaneDisc(0, 51, 2)
        .On(Hair).Pane("1 78 -8 80 -18 76 -30 79! -24 73 -32 69! -16 70 -6 73 2 74")
        .On(Head).Leather("-5 86! 7 86! 7.5 81! 9 79.5! 7 78.5 5 74 -2 74 -5 78").Leather("-19 83! -8 92 2 101! 11 91 21 81! 12 84 1 85 -10 85")
            .Cut(0.7f, "-13 86.5 1 88.5 15 84.5").Cut(0.5f, "2 99 -5 88").Cut(0.5f, "2 99 1 89").Cut(0.5f, "2 99 8 87").Light("4.6 80.6! 7.6 80.4! 6.4 79.2!")
        .On(Weapon).Stick(0.8f, "-4 70 36 70").Leather("43 70! 36 72.5 37.5 70 36 67.5").Pane("-6 70 -2 72 3 71 3 69 -2 68")
        .On(Arm).Limb(-6, 71, 7.5f, -17, 66, 5.5f)
        .On(Hand).Limb(-17, 66, 5.5f, -5, 70, 4).Disc(-4, 70, 2.4f);

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Arrow,
        Stand = static (stance, time) =>
        {
            Walker.Breathe(stance, time);
            Lower(stance, 1);
        },
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time, 32);
            Lower(stance, 1);
        },
        Attack = static (stance, time) =>
        {
            Lower(stance, At(time, (0, 1), (0.4f, 0), (1.4f, 0), (2, 1)));
            // The string goes with the hand until it is let go.
            var drawn = At(time, (0.3f, 0), (0.85f, 1), (0.97f, 1), (1.01f, -0.12f), (1.1f, 0));
            stance.Turn(Arm, Blow(time, 0, -14)).Shift(Hand, 8 - 8 * MathF.Max(drawn, 0), 0).Stretch(Weapon, time < 1 ? 1 : 0, time < 1 ? 1 : 0)
                .Turn(Spare, -43 * drawn).Turn(SpareTip, 43 * drawn).Stretch(Spare, 1, 1 + 0.36f * drawn).Stretch(SpareTip, 1, 1 + 0.36f * drawn)
                .Turn(Trunk, Blow(time, 5, -2)).Turn(BackArm, Blow(time, 2, 5)).Bend(Cape, Blow(time, 6, -14));
        },
    };

    /// <summary>The bow is raised only to shoot.</summary>
    static void Lower(Stance stance, float share) => stance
        .Turn(BackArm, -52 * share).Turn(BackHand, -16 * share).Turn(BackWeapon, 34 * share).Turn(Arm, 34 * share).Turn(Hand, 28 * share)
            .Stretch(Weapon, 1 - share, 1 - share);
}
