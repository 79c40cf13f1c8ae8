using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;
using static Lantern.Game.Combat.Show.Moves.Curve;

namespace Lantern.Game.Combat.Show.Heroes;

public static class Guardian
{
    public static readonly Cutout Cutout = new Cutout { Height = 104, Accent = Theme.Azure }
        .Joint(Trunk, Root, 0, 46).Joint(Head, Trunk, 1, 77).Soft(Hair, Head, 0, 96, -18, -12).Soft(Cape, Trunk, -6, 75, -16, -58)
        .Joint(Leg, Root, 5, 43).Joint(Foot, Leg, 9, 23).Joint(BackLeg, Root, -5, 43).Joint(BackFoot, BackLeg, -9, 23)
        .Joint(Arm, Trunk, -7, 71).Joint(Hand, Arm, -17, 58).Joint(Weapon, Hand, -23, 60).Joint(BackArm, Trunk, 8, 70).Joint(BackHand, BackArm, 17, 58)
        .On(Cape).Leather("-4 77 -13 72 -22 46 -34 18! -27 20 -22 10! -15 16 -10 9! -3 30 0 60").Cut(0.7f, "-8 70 -17 45 -26 22").Cut(0.7f, "-5 66 -10 40 -15 20")
            .Cloud(-20, 38, 0.8f, 60).Cloud(-13, 26, 0.7f, 70)
        .On(BackLeg).Limb(-5, 44, 12, -8.5f, 24, 9)
        .On(BackFoot).Leather("-13.5 25 -4 25! -5 6! 0 1.5 0 0! -15 0! -13 7").Cut(0.8f, "-12.5 18 -4.5 17")
        .On(Leg).Limb(5, 44, 12.5f, 9, 24, 9.5f)
        .On(Foot).Leather("4 25.5 14 25! 14 7! 22 2 22 0! 3 0! 5 7").Cut(0.8f, "5 18 14 17")
        .On(Trunk).Leather("-13 49! -15 27! -10 30 -5 24! 0 29 5 24! 9 30 15 27! 12 49!").Cut(0.7f, "-6 47 -8 31").Cut(0.7f, "0 47 0 31").Cut(0.7f, "6 47 8 31")
        .Leather("-12 76 -9 60 -12 48! 11 48! 11 60 14 75 6 79 -4 79").Cut(0.8f, "-11 52 11 52").Cut(0.8f, "-9 66 0 60 11 66").Scales(-8, 10, 55, 60)
            .Pane("-11.5 51.6! 11 51.6! 11 48.4! -11.5 48.4!").Light("1 76 3.5 73 1 70 -1.5 73")
        .On(Hair).Leather("6 94 2 101 -9 102 -18 94 -21 80! -13 88 -6 92 2 92").Cut(0.6f, "0 98 -9 97 -16 89")
        .On(Head).Leather("-8 92 -6 97 1 99 8 97 11 90 11 86! 12.5 83! 11 82! 10 76 4 74 -5 76 -8 82").Cut(0.9f, "-3 90 4 92 11 90")
            .Light("5 87.5! 11.2 87.8! 11.2 85.6! 6 85.6!").Cut(0.8f, "5 84 4 79 6 75").Cut(0.6f, "7 81 10.6 81").Cut(0.6f, "7 78.6 10.2 78.6").Cloud(-3, 84, 0.6f)
        .On(Weapon).Stick(1.3f, "-23 2 -23 98").Leather("-23 114! -19 103 -21 94! -25 94! -27 103").Cut(0.6f, "-23 109 -23 97")
            .Pane("-23 94! -27 89 -30 80! -25 83 -23 90!")
        .On(Arm).Limb(-8, 70, 8, -17, 58, 6.5f).Disc(-8, 71, 7.8f).Ring(0.7f, -8, 71, 5.4f).Star(-8, 71, 0.66f)
        .On(Hand).Limb(-17, 58, 6.5f, -23, 60, 5).Disc(-23, 60, 3)
        .On(BackHand).Disc(19, 56, 17.5f).Ring(1.1f, 19, 56, 13.8f).Ring(0.5f, 19, 56, 15.7f).Ring(1, 19, 56, 3.6f).PaneDisc(19, 56, 2.2f).Cut(0.6f, "11 64 14 61")
            .Cut(0.6f, "27 64 24 61").Cut(0.6f, "11 48 14 51").Cut(0.6f, "27 48 24 51")
        .Pane("19 69 21.5 65.5 19 62 16.5 65.5").Pane("19 50 21.5 46.5 19 43 16.5 46.5").Pane("32 56 28.5 58.5 25 56 28.5 53.5").Pane("13 56 9.5 58.5 6 56 9.5 53.5");

    public static readonly FigureKind Kind = new()
    {
        Cutout = Cutout,
        Blow = Blows.Stab,
        Walk = static (stance, time) =>
        {
            Walker.Stride(stance, time);
            stance.Turn(Weapon, 10 * Swing(time, 1.7f));
        },
        Attack = static (stance, time) =>
        {
            var (body, arm, hand) = (Blow(time, 8, -14), Blow(time, -30, 58), Blow(time, -20, 44));
            stance.Turn(Trunk, body).Turn(Arm, arm).Turn(Hand, hand).Turn(Weapon, Hold(time, -92) - body - arm - hand).Shift(Root, Blow(time, -4, 10), 0)
                .Turn(BackArm, Blow(time, 10, -22))
                .Turn(Leg, Blow(time, -6, 20)).Turn(Foot, Blow(time, 0, -18)).Turn(BackLeg, Blow(time, 4, -16)).Bend(Cape, Blow(time, 8, -22));
        },
        Strike = static (stance, time) => stance.Turn(Trunk, Blow(time, 12, -20)).Shift(Root, Blow(time, -7, 16), Blow(time, 0, 3))
            .Turn(BackArm, Blow(time, -26, 34)).Shift(BackHand, Blow(time, -6, 12), Blow(time, -4, 4)).Turn(Arm, Blow(time, 10, -20))
            .Turn(Leg, Blow(time, -8, 30)).Turn(Foot, Blow(time, 0, -26)).Turn(BackLeg, Blow(time, 4, -22)).Bend(Cape, Blow(time, 10, -34)),
        Cast = static (stance, time) => stance.Turn(Trunk, Blow(time, -6, 6)).Shift(Weapon, 0, Blow(time, 16, -3)).Turn(Arm, Hold(time, -14))
        .Shift(BackHand, 0, Hold(time, 12)).Turn(Head, Hold(time, 10)).Bend(Cape, Blow(time, -10, 20)),
    };
}
