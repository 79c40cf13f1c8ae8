using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Bosses;

/// <summary>Bosses that stand upright and have something against you.</summary>
static class Judges
{
    /// <summary>They took his head. He looks with his chest and goes on fighting.</summary>
    public static readonly FigureKind Xingtian = new()
    {
        Blow = Blows.Cut,
        Walk = Golem.Trudge, Attack = Golem.Hew, Strike = Golem.Smash, Cast = Golem.Conjure, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 108, Accent = Color.FromHex("#FF6A3A") }
            .Joint(Trunk, Root, 0, 42).Joint(Jaw, Trunk, 4, 54).Soft(Skirt, Trunk, 0, 44, 0, -24).Soft(Hair, Trunk, 0, 92, -4, 20).Joint(Leg, Root, 11, 40)
                .Joint(Foot, Leg, 16, 22).Joint(BackLeg, Root, -11, 40).Joint(BackFoot, BackLeg, -16, 22)
            .Joint(Arm, Trunk, -26, 80).Joint(Hand, Arm, -40, 60).Joint(Weapon, Hand, -30, 48, 16).Joint(BackArm, Trunk, 30, 80).Joint(BackHand, BackArm, 43, 62)
            .On(Hair).Pane("-12 90 -16 102! -8 98 -6 112! 0 100 4 114! 8 100 16 106! 14 90").Light("-6 90 -6 98! 0 94 3 102! 6 94 9 90")
            .On(BackArm).Limb(30, 80, 20, 43, 62, 14).Cut(0.9f, "32 70 42 74").On(BackLeg).Limb(-11, 42, 20, -16, 22, 14).On(BackFoot)
                .Leather("-24 24 -8 24! -9 7! 0 2 0 0! -26 0!").Pane("-24 20! -8 20! -8 14! -24 14!").On(Leg).Limb(11, 42, 20, 16, 22, 15).On(Foot)
                .Leather("7 24 25 24! 25 7! 34 2 34 0! 6 0!").Pane("7 20! 25 20! 25 14! 7 14!")
            .On(Skirt).Leather("-20 48! -26 26! -16 30 -10 20! -2 28 4 18! 10 28 18 20! 22 28 27 26! 20 48!").Cut(0.8f, "-12 44 -15 28").Cut(0.8f, "0 44 2 26")
                .Cut(0.8f, "12 44 16 28").Light("-8 40! 8 40! 5 32! 0 36! -5 32!")
            .On(Trunk).Leather("-32 88 -34 72 -24 54 -22 42! 22 42! 26 54 36 72 34 88 16 94 -14 94").Leather("-10 94! -8 98 8 98 12 94!").Cut(1, "-28 84 -14 88 -4 82")
                .Cut(1, "30 84 18 88 8 82")
            .Light("-24 78 -6 76 -8 66 -18 64 -25 69").ShadeDisc(-13, 71, 4).LightDisc(-14.5f, 72.5f, 1.2f).Light("28 78 10 76 12 66 22 64 29 69").ShadeDisc(19, 71, 4)
                .LightDisc(17.5f, 72.5f, 1.2f).Cut(1.3f, "-28 82 -14 81 -4 76").Cut(1.3f, "32 82 18 81 8 76").Pane("-22 47! 23 47! 22 42! -22 42!")
            .On(Jaw).Shade("-14 60! 18 60! 16 50 2 46 -12 50").Light("-12 60! -9 53! -5 60!").Light("-3 60! 0 54! 3 60!").Light("6 60! 9 54! 12 60!")
                .Light("-6 48! -3 54! 0 47!").Light("5 47! 8 54! 11 48.4!")
            .On(BackHand).Limb(43, 62, 14, 48, 52, 10).Disc(52, 50, 21).Ring(1.2f, 52, 50, 17.4f).Ring(1.1f, 52, 50, 5).Light("44 60! 50 57! 46 53! 41 55!")
                .Light("60 60! 54 57! 58 53! 63 55!").Light("42 42! 46 37! 50 42! 54 37! 58 42! 62 38! 60 46! 52 44! 45 46!")
            .On(Weapon).Stick(2.6f, "-30 14 -30 106").Leather("-29 100! -12 106 -4 118! 0 100 -2 84 -10 72! -14 84 -29 88!").Cut(1, "-16 102 -8 94 -11 82")
                .LightDisc(-22, 94, 2).Leather("-31 100! -44 102 -52 110! -54 94 -50 80! -42 88 -31 88!").Cut(0.9f, "-44 98 -48 92 -46 86")
                .Light("-30 118! -26 106! -34 106!")
            .On(Arm).Limb(-27, 80, 21, -40, 60, 15).Cut(0.9f, "-40 76 -28 68").Leather("-40 86! -30 98 -14 92 -16 78!").Light("-34 92! -38 104! -26 95!").On(Hand)
                .Limb(-40, 60, 15, -31, 50, 11).Pane("-44 56! -36 50! -32 56! -40 63!").Disc(-30, 48, 6),
    };

    /// <summary>Where she walks the wells dry up.</summary>
    public static readonly FigureKind Hanba = new()
    {
        Blow = Blows.Fire,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Golem.Claw, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 122, Accent = Color.FromHex("#FF9A2A") }
            .Joint(Trunk, Root, 0, 50).Joint(Head, Trunk, 3, 82).Joint(Jaw, Head, 8, 82).Soft(Hair, Head, -2, 98, -16, 24).Soft(Skirt, Root, 0, 54, -8, -52)
                .Soft(Sash, Trunk, -6, 70, -40, 12).Joint(Spare, Trunk, 0, 80)
            .Joint(Arm, Trunk, -8, 76).Joint(Hand, Arm, -20, 62).Joint(BackArm, Trunk, 11, 76).Joint(BackHand, BackArm, 26, 72)
            .On(Spare).Ring(1.2f, 0, 84, 34).Pane("0 122! 3.4 130! 0 140! -3.4 130!").Pane("27 111! 35 114! 40 124! 30 119!").Pane("-27 111! -35 114! -40 124! -30 119!")
                .Pane("38 84! 46 81! 56 84! 46 87!").Pane("-38 84! -46 81! -56 84! -46 87!").Pane("27 57! 30 49! 40 44! 35 54!").Pane("-27 57! -30 49! -40 44! -35 54!")
                .Ring(0.6f, 0, 84, 30)
            .On(Sash).Pane("-2 76 -18 80 -32 74 -48 82 -64 76! -52 72 -56 62! -38 66 -18 68 -2 66")
            .On(Hair).Pane("14 104 12 118 18 132! 4 120 2 136! -4 120 -14 134! -14 116 -28 122! -20 106 -34 102! -18 96 -28 84! -10 86 -4 80")
                .Light("10 104 8 116! 2 108 -2 120! -6 108 -16 114! -10 100 -18 94! -6 94").Cut(0.6f, "6 104 8 122").Cut(0.6f, "-4 104 -10 122")
                .Cut(0.6f, "-8 98 -24 106")
            .On(BackArm).Band("10 76 8 20 70 6 27 73 5").On(BackHand).Leather("24 69 32 70 42 78! 36 74 46 86! 34 78 36 90! 30 80 26 86! 24 76")
            .On(Skirt).Leather("-10 56! 10 56! 14 38 16 18 26 0! 12 8 8 -4! 2 8 -6 -2! -8 10 -20 0! -18 16 -34 10! -20 28 -14 44").Cut(0.8f, "-4 52 -10 30 -16 12")
                .Cut(0.8f, "5 52 8 30 10 8").Pane("-10 8 -8 20 -2 14 0 28 4 14 10 20 10 8 2 10").Cut(0.8f, "-2 50 -4 36 0 30 -4 22")
            .On(Trunk).Leather("-13 80 -8 66 -10 52! 10 52! 9 66 15 80 8 86 -6 86").Cut(0.9f, "-8 74 0 71 -6 68").Cut(0.9f, "10 74 2 71 8 68").Cut(0.8f, "-6 64 7 64")
                .Cut(0.8f, "-5 60 6 60").Cut(0.7f, "1 84 1 56").Pane("-10 57! 10 57! 10 52! -10 52!").PaneDisc(-8, 84, 2.4f).PaneDisc(-2, 82, 2.4f).PaneDisc(5, 82, 2.4f)
                .PaneDisc(11, 84, 2.4f)
            .On(Jaw).Leather("4 85! 9 75 18 77! 18 84!").Light("10 83.5! 11.4 79! 13 83.5!").Light("15 83.5! 16 80! 17 83.5!")
            .On(Head).Leather("-7 84 -9 98 -2 108 10 107 17 100 18 92! 21 88.5! 18 87 18 83.5 6 82 -2 81").Light("8 98.5! 17 96! 16 91 9 92").ShadeDisc(14, 94, 1.7f)
                .Cut(1, "5 102 12 102 18 97").Cut(0.7f, "-4 96 2 92 0 84").Light("2 104! 5 110! 8 104! 5 101!")
            .On(Arm).Band("-8 76 9 -16 66 7 -21 61 5").On(Hand).Leather("-26 64 -18 60! -14 50 -8 44! -16 48 -14 36! -20 46 -24 34! -25 46 -34 40! -28 52"),
    };

    /// <summary>The old demon of the black mountain, half rock, half bat.</summary>
    public static readonly FigureKind MountainDemon = new()
    {
        Blow = Blows.Smash,
        Walk = Golem.Trudge, Attack = Golem.Smash, Strike = Golem.Claw, Cast = Golem.Conjure, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#9A6AFF") }
            .Joint(Trunk, Root, 0, 40).Joint(Head, Trunk, 8, 78).Joint(Jaw, Head, 14, 78).Soft(Wing, Trunk, -14, 76, -36, 30).Soft(BackWing, Trunk, 16, 78, 30, 30)
                .Soft(Tail, Root, -12, 34, -30, -14).Joint(Leg, Root, 10, 38).Joint(Foot, Leg, 16, 22).Joint(BackLeg, Root, -10, 38).Joint(BackFoot, BackLeg, -14, 22)
            .Joint(Arm, Trunk, -20, 72).Joint(Hand, Arm, -32, 52).Joint(BackArm, Trunk, 25, 72).Joint(BackHand, BackArm, 38, 56)
            .On(BackWing).Leather("10 78 24 98 46 116! 46 102 60 104! 52 92 64 84! 46 82 48 70! 30 74").Cut(0.8f, "18 80 32 94 45 110").Cut(0.8f, "20 78 38 88 56 100")
                .Pane("34 96 40 94 38 88 32 90")
            .On(Wing).Leather("-8 78 -24 98 -48 118! -48 104 -64 106! -56 92 -72 84! -54 80 -60 66! -42 70 -44 58! -26 66").Cut(0.8f, "-16 80 -32 96 -47 112")
                .Cut(0.8f, "-18 77 -38 90 -60 102").Cut(0.8f, "-20 74 -40 80 -66 84").Pane("-36 100 -34 92 -42 92 -46 99").Pane("-42 88 -40 81 -50 82 -54 88")
            .On(Tail).Band("-10 36 12 -28 24 9 -44 24 6 -54 34 4").Leather("-56 30! -66 42! -54 40! -48 46! -50 34!")
            .On(BackArm).Limb(25, 72, 15, 38, 56, 11).On(BackHand).Leather("31 56 44 54! 56 58! 50 60 60 70! 48 68 52 80! 42 72 38 80! 34 68")
            .On(BackLeg).Leather("-22 44 0 42! -4 28 -8 20! -20 22! -24 32").On(BackFoot).Leather("-20 24 -8 23! -12 10 0 0! -10 3 -13 0! -18 3 -24 0! -24 12").On(Leg)
                .Leather("0 44 24 44! 26 30 22 20! 10 22! 4 32").On(Foot).Leather("9 24 22 23! 17 10 34 0! 22 3 18 0! 12 3 6 0! 6 12")
            .On(Trunk).Leather("-26 78! -28 62! -18 50! -20 38! -10 42! -4 30! 4 40! 12 30! 18 40! 22 52! 32 64! 30 78! 16 86! -12 86!").Cut(0.9f, "-20 70 -8 60 -14 46")
                .Cut(0.9f, "26 70 12 60 16 46").Pane("2 74! 12 64! 2 50! -8 64!").Light("2 69! 8 64! 2 56! -4 64!").ShadeDisc(2, 64, 2.4f)
                .Leather("-24 82! -34 98! -14 88!").Leather("24 82! 34 96! 34 80!")
            .On(Jaw).Leather("8 82! 14 70 32 72! 34 80!").Light("16 79! 18 85! 20 79!").Light("26 79! 28 86! 30 79!").Light("22 75! 21 70! 24 74!")
            .On(Head).Leather("0 80 -2 96 10 106 26 104 36 94 38 84! 32 81 18 80 6 76").Light("10 98! 20 96! 17 91 10 92").Light("24 95! 33 92! 30 88 23 89")
                .Light("15 103! 22 102! 19 99.5!").Cut(0.8f, "20 86 30 85").Band("4 102 8 -6 114 6 -4 128 2").Band("24 104 8 34 114 6 36 128 2").Cut(0.7f, "-4 108 1 112")
                .Cut(0.7f, "34 108 29 112")
            .On(Arm).Limb(-21, 72, 17, -32, 52, 12).Cut(0.9f, "-32 66 -20 60").On(Hand)
                .Leather("-39 54 -25 52! -20 42 -10 36! -20 38 -12 26! -24 34 -24 22! -30 34 -40 24! -37 36 -48 34! -41 44"),
    };

    /// <summary>She was beautiful, under the skin.</summary>
    public static readonly FigureKind BoneLady = new()
    {
        Blow = Blows.Claws,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Golem.Claw, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 118, Accent = Color.FromHex("#8AF0E0") }
            .Joint(Trunk, Root, 0, 50).Joint(Head, Trunk, 2, 82).Joint(Jaw, Head, 6, 85).Soft(Skirt, Root, 0, 52, -8, -50).Soft(Hair, Head, -6, 96, -22, -36)
                .Soft(Cape, Trunk, -6, 76, -36, -20)
            .Joint(Arm, Trunk, -9, 76).Joint(Hand, Arm, -20, 62).Joint(BackArm, Trunk, 11, 76).Joint(BackHand, BackArm, 24, 68).Joint(Spare, BackHand, 36, 82)
            .On(Cape).Pane("0 82 -18 82 -32 68 -50 66 -64 52! -48 54 -52 40! -34 48 -30 36! -16 52 -4 60").Cut(0.6f, "-6 78 -26 64 -50 56")
                .Cut(0.6f, "-4 70 -20 54 -38 46")
            .On(Hair).Leather("2 106 -10 106 -22 92 -24 70 -38 50! -24 54 -26 40! -14 54 -8 46! -8 68 -4 84").Cut(0.6f, "-6 100 -18 84 -24 62")
                .Cut(0.6f, "-6 90 -12 72 -16 56")
            .On(BackArm).Light("10 78 14 78 25 70 24 66 20 67 9 73").On(BackHand).Light("22 70 26 70 33 77 34 74 26 66").Light("33 78! 44 84! 36 77!")
                .Light("33 78! 40 90! 35 80!").Light("33 78! 34 90! 31 80!").Light("34 76! 45 77! 35 74!").On(Spare).Pane("40 84 34 90 36 98 42 110! 48 99 46 90")
                .Light("41 87 38 92 42 101! 44 93")
            .On(Skirt).Leather("-9 54! 10 54! 16 36 18 16 30 2! 14 8 8 -2! 0 8 -8 -4! -10 8 -22 0! -20 14 -36 8! -22 26 -14 42").Cut(0.8f, "-4 50 -10 30 -16 10")
                .Cut(0.8f, "5 50 9 30 10 8").Light("-4 34 0 38 6 36 7 30 4 28 4 25 -2 25 -2 28 -5 30").Shade("-2 33 1 33 0 30 -2 30").Shade("3 33 5.5 32 5 30 3 30")
                .Pane("-14 22 -11 17 -14 12 -17 17").Pane("14 24 17 19 14 14 11 19")
            .On(Trunk).Leather("-12 80 -8 68 -10 52! 10 52! 10 68 15 80 8 86 -6 86").Light("-1 84! 3 84! 3 54! -1 54!").Light("-2 79 -10 77 -10 74 -2 76")
                .Light("4 79 12 77 12 74 4 76").Light("-2 73 -9 71 -9 68 -2 70").Light("4 73 11 71 11 68 4 70").Light("-2 67 -8 65 -8 62 -2 64")
                .Light("4 67 10 65 10 62 4 64").Pane("-10 57! 10 57! 10 52! -10 52!")
            .On(Jaw).Light("2 87! 6 79 14 80! 16 87!").Cut(0.6f, "7 86 7 82").Cut(0.6f, "10 86.5 10 82").Cut(0.6f, "13 86.5 13 83")
            .On(Head).Light("-7 92 -4 104 6 108 15 103 18 95 17 90! 15 86.5 6 86 0 86").ShadeDisc(9.5f, 96, 3.6f).ShadeDisc(16, 95.5f, 1.8f).LightDisc(10.5f, 96, 1.2f)
                .Shade("14 91! 16 91! 15.4 88.4!").Shade("0 90! 3 92! 2 88!")
            .Leather("-8 94 -10 106 0 114 12 111 17 102! 8 106 2 102 -2 94").Leather("-4 110 -8 122 2 126 6 114").Leather("4 113 8 124 16 120 12 110")
                .PaneDisc(6, 112, 3.4f).Stick(0.9f, "-16 116 14 108").PaneDisc(-17, 116, 2.2f)
            .On(Arm).Light("-12 79 -7 77 -16 64 -20 60 -23 63").On(Hand).Light("-23 64 -18 62 -12 50 -15 49").Light("-14 50! -6 42! -13 46!")
                .Light("-14 50! -12 38! -16 46!").Light("-14 50! -19 38! -18 47!").Light("-15 51! -25 42! -19 50!"),
    };

    /// <summary>He owns the mountain, the bridge, and a famous fan that he has mislaid.</summary>
    public static readonly FigureKind BullDemon = new()
    {
        Blow = Blows.Cut,
        Walk = Golem.Trudge, Attack = Golem.Hew, Strike = Golem.Smash, Cast = Golem.Conjure, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#FF7A2A") }
            .Joint(Trunk, Root, 0, 42).Joint(Head, Trunk, 14, 82).Joint(Jaw, Head, 20, 78).Soft(Cape, Trunk, -16, 80, -18, -50).Joint(Leg, Root, 10, 40)
                .Joint(Foot, Leg, 15, 22).Joint(BackLeg, Root, -10, 40).Joint(BackFoot, BackLeg, -15, 22)
            .Joint(Arm, Trunk, -22, 74).Joint(Hand, Arm, -34, 56).Joint(Weapon, Hand, -25, 46, 18).Joint(BackArm, Trunk, 28, 74).Joint(BackHand, BackArm, 40, 58)
            .On(Cape).Leather("-6 88 -28 84 -38 54 -50 24! -40 28 -38 14! -26 26 -18 14! -6 36 2 58").Pane("-32 58 -28 52 -32 46 -36 52")
                .Pane("-34 42 -30 36 -34 30 -38 36").Cut(0.7f, "-14 80 -26 54 -36 30")
            .On(BackArm).Limb(28, 74, 18, 40, 58, 13).On(BackHand).Limb(40, 58, 13, 46, 70, 10).Disc(47, 73, 6.4f).Pane("36 66! 44 60! 48 66! 40 71!")
            .On(BackLeg).Limb(-10, 42, 19, -15, 22, 13).On(BackFoot).Leather("-22 24 -8 24! -8 10! -2 0! -11 0! -13 5! -15 0! -26 0! -22 10!").On(Leg)
                .Limb(10, 42, 20, 15, 22, 14).On(Foot).Leather("7 24 23 24! 23 10! 32 0! 20 0! 17 5! 15 0! 4 0! 7 10!")
            .On(Trunk).Leather("-18 50! -24 26! -12 30 -4 20! 4 28 14 20! 18 28 25 26! 20 50!").Cut(0.8f, "-8 46 -12 30").Cut(0.8f, "8 46 12 28")
            .Leather("-30 80 -30 62 -20 46! 21 46! 30 60 34 78 18 92 -10 92").Cut(1, "-16 76 0 70 16 76").Cut(0.9f, "1 70 1 52").Cut(0.8f, "-10 62 12 62")
                .Cut(0.8f, "-8 55 10 55").Pane("-21 50! 22 50! 21 43! -20 43!").LightDisc(1, 46.5f, 3.4f).ShadeDisc(1, 46.5f, 1.4f)
                .Leather("-36 76! -30 92 -8 94 -10 78!").Light("-32 90! -40 102! -24 94!").Light("-20 94! -24 106! -12 95!").Cut(0.8f, "-30 84 -12 86")
            .On(Jaw).Leather("16 82! 24 68 40 66! 46 74!").Light("30 73! 31.5 78! 33.5 73!").Leather("22 70! 18 60! 27 66! 30 56! 34 65!")
            .On(Head).Leather("2 82 4 98 16 106 30 102 38 92 50 84 52 74! 44 70 30 76 16 74").Light("26 96! 36 92! 32 88 25 90").ShadeDisc(30.5f, 91.6f, 1.6f)
                .Cut(1.2f, "20 100 30 100 38 94").Shade("44 80 49 80 49 76 45 77").Pane("46 74 52 73 53 67 48 65 44 69")
                .Shade("47 72 50.5 71 51 68.4 48.4 67.4 46.4 69.4")
            .Band("10 102 11 -8 108 9 -20 122 7 -16 138 2").Band("24 103 10 42 106 8 56 116 6 58 134 2").Cut(0.8f, "-6 104 -3 112").Cut(0.8f, "-16 112 -10 118")
                .Cut(0.8f, "40 103 38 110").Cut(0.8f, "51 109 47 115").Leather("4 96! -14 98 -10 88! -4 84 4 88!").Pane("2 94! -8 95 -6 90!")
                .Light("14 106 20 112! 24 105")
            .On(Weapon).Stick(2.6f, "-25 10 -25 104").Leather("-24 98! -8 100 4 112! 8 92 0 74! -10 84 -24 84!").Cut(1, "-12 96 -2 94 -3 84").LightDisc(-16, 91, 2)
                .Leather("-26 98! -38 96 -44 90! -38 84 -26 84!").Light("-25 118! -21 104! -29 104!")
            .On(Arm).Limb(-23, 74, 19, -34, 56, 14).Cut(0.9f, "-35 70 -23 63").On(Hand).Limb(-34, 56, 14, -26, 48, 10).Pane("-39 53! -32 47! -28 53! -35 59!")
                .Disc(-25, 46, 5.6f),
    };

    /// <summary>He needs no face to read yours.</summary>
    public static readonly FigureKind FacelessJudge = new()
    {
        Blow = Blows.Ghost,
        Walk = Walker.Sweep, Attack = Golem.Hew, Cast = Golem.Conjure,
        Cutout = new Cutout { Height = 118, Accent = Color.FromHex("#C87AFF") }
            .Joint(Trunk, Root, 0, 50).Joint(Head, Trunk, 2, 84).Soft(Skirt, Root, 0, 54, 0, -52).Soft(Sash, Trunk, 4, 58, 2, -30).Joint(Leg, Root, 4, 20)
                .Joint(BackLeg, Root, -5, 20)
            .Joint(Arm, Trunk, -9, 78).Joint(Hand, Arm, -18, 62).Joint(Weapon, Hand, -16, 56, 24).Joint(BackArm, Trunk, 11, 78).Joint(BackHand, BackArm, 26, 66)
            .On(BackArm).Leather("6 83 14 82 24 72 34 72! 36 60 28 44! 18 54 8 66").Cut(0.8f, "32 66 27 50").On(BackHand).Leather("24 76! 44 80! 48 62! 28 58!")
                .Light("27 74! 42 77! 45 64! 30 61!").Shade("31 72! 40 73.6! 40 72.4! 31 70.8!").Shade("31.6 69! 41 70.6! 41 69.4! 31.6 67.8!")
                .Shade("32 66! 38 67! 38 65.8! 32 64.8!").Disc(28, 64, 3)
            .On(BackLeg).Leather("-8 7 -1 7! 5 0! -8 0!").On(Leg).Leather("2 7 9 7! 16 0! 2 0!")
            .On(Skirt).Leather("-14 56! 14 56! 18 36 22 16 24 3! 12 5 0 2! -12 5 -24 3! -22 18 -18 36").Cut(0.9f, "-8 52 -11 28 -14 7").Cut(0.9f, "8 52 11 28 14 7")
                .Cut(1.2f, "-22 12 -10 14 0 11 10 14 22 12").Pane("-20 8 -10 10 0 7 10 10 20 8 18 6 0 4 -18 6")
            .On(Trunk).Leather("-18 80 -14 66 -14 52! 14 52! 14 66 20 80 10 88 -8 88").Cut(0.9f, "-5 88 5 74 2 54").Cut(0.9f, "11 87 5 78").Ring(1.1f, 0, 62, 14)
                .Pane("-14 58! 14 58! 14 52! -14 52!")
            .On(Sash).Pane("1 56! 7 56! 8 40 6 26! 3 30 0 26! 0 40")
            .On(Head).Light("-8 90 -9 102 -2 110 9 109 14 102 14 94 8 86 -1 86").Shade("-4 92! 10 92! 10 90.6! -4 90.6!")
            .Leather("-11 102! -10 112 -4 118 10 118 16 110 16 103! 2 106").Leather("-6 116! -6 126 2 130 11 126 12 116!").Leather("-10 108! -40 114! -42 108! -10 104!")
                .Leather("15 108! 46 114! 48 108! 15 104!").Cut(0.7f, "-12 107 -38 111").Cut(0.7f, "17 107 44 111").PaneDisc(3, 112, 3.2f)
                .Pane("-8 86! -12 66 -6 60 -4 84!").Pane("10 86! 14 66 8 60 6 84!")
            .On(Weapon).Stick(2, "-16 44 -16 96").Pane("-16 116! -11 106 -12 97! -20 97! -21 106").Shade("-16 118! -13.4 110! -18.6 110!")
            .On(Arm).Leather("-16 83 -4 84 -4 70 -10 50! -22 44 -30 50! -22 68").Cut(0.9f, "-28 55 -20 50 -10 55").On(Hand).Disc(-17, 55, 3.4f),
    };

    /// <summary>Comes for everybody, one in black and one in white. The tongue is no insult.</summary>
    public static readonly FigureKind Impermanence = new()
    {
        Blow = Blows.Ghost,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Golem.Hew, Cast = Golem.Conjure, Flinch = Drifter.Flinch,
        Cutout = new Cutout { Height = 128, Accent = Color.FromHex("#FF8A7A") }
            .Joint(Trunk, Root, 0, 48).Joint(Head, Trunk, 2, 78).Soft(Hair, Head, 6, 84, 3, -30).Soft(Skirt, Root, 0, 52, -6, -46).Joint(Arm, Trunk, -8, 74)
                .Joint(Hand, Arm, -17, 60).Joint(Weapon, Hand, -15, 56, 30).Joint(BackArm, Trunk, 10, 74).Joint(BackHand, BackArm, 27, 68)
            .On(BackArm).Leather("5 79 13 78 25 75 32 73! 33 60 27 44! 18 54 8 64").Cut(0.8f, "30 66 26 50").On(BackHand).Leather("28 71 35 72 42 78! 38 70 45 70! 37 66 29 65")
                .Ring(1.3f, 40, 62, 5).Ring(1.3f, 41, 53, 4.4f).Ring(1.3f, 40, 45, 4.4f).Ring(1.3f, 42, 37, 4.4f)
            .On(Skirt).Leather("-12 54! 12 54! 15 34 20 14 16 0! 9 8 4 -5! -2 7 -9 -4! -14 9 -24 0! -20 22 -15 38").Cut(0.9f, "-6 50 -9 28 -13 8").Cut(0.9f, "6 50 9 28 10 8")
            .On(Trunk).Leather("-16 76 -12 62 -12 50! 12 50! 12 62 18 76 9 83 -7 83").Cut(0.9f, "-5 82 4 70 2 52").Cut(0.9f, "10 81 4 73").Pane("-12 55! 12 55! 12 50! -12 50!")
            .On(Head).Light("-8 84 -9 96 -3 102 10 102 14 95 13 86 8 80 -1 80").Shade("0 94! 5 93! 4 90 1 90").Shade("8 93! 13 94! 12 90 9 90").Shade("2 85.6! 11 85.6! 10 83.4! 3 83.4!")
                .Leather("-13 100! 17 100! 16 96.6! -12 96.6!").Leather("-10 100! -5 136! 10 136! 14 100!").Pane("-1.6 130! 6.6 130! 7.6 104! -2.6 104!")
                .Shade("0 127! 5 127! 5 125.6! 0 125.6!").Shade("1.8 127! 3.2 127! 3.2 118! 1.8 118!").Shade("-0.4 121! 5.4 121! 5.4 119.6! -0.4 119.6!")
                .Shade("-1 113! 6 113! 6 111.6! -1 111.6!").Shade("1.8 115.6! 3.2 115.6! 3.2 107! 1.8 107!")
            .On(Hair).Pane("3.4 85! 9.6 85! 10.6 70 8 58 5 58 2.6 70").Cut(0.6f, "6.5 82 6.6 64")
            .On(Weapon).Stick(2, "-15 40 -15 98").Pane("-15 98! -8 94 -9 80! -13 90!").Pane("-15 98! -22 95 -23 78! -17 90!").Pane("-15 98! -12 86 -15 72! -18 86!")
            .On(Arm).Leather("-15 79 -3 80 -3 66 -9 47! -21 42 -28 48! -20 66").Cut(0.9f, "-26 53 -19 48 -9 52").On(Hand).Disc(-16, 54, 3.4f),
    };

    /// <summary>A bowl of soup, dear? You won't remember a thing.</summary>
    public static readonly FigureKind MengPo = new()
    {
        Blow = Blows.Wisp,
        Walk = Walker.Sweep, Attack = Golem.Hew, Cast = Golem.Conjure,
        Cutout = new Cutout { Height = 104, Accent = Color.FromHex("#7AF0A0") }
            .Joint(Trunk, Root, -6, 44).Joint(Head, Trunk, 8, 68).Soft(Skirt, Root, -6, 48, -2, -46).Soft(Hair, Head, 0, 84, -22, 0).Joint(Leg, Root, 2, 20)
                .Joint(BackLeg, Root, -8, 20).Joint(Spare, Root, 38, 34)
            .Joint(Arm, Trunk, -4, 64).Joint(Hand, Arm, 2, 50).Joint(Weapon, Hand, 16, 54).Joint(BackArm, Trunk, 8, 64).Joint(BackHand, BackArm, 18, 54)
            .On(Spare).Pane("28 36 26 48 34 54 28 68! 40 60 42 78! 50 62 46 50 52 40").Light("34 38 34 48 40 52 38 62! 45 52 44 40")
                .Leather("20 32! 60 32! 58 16 50 6 30 6 22 16").Leather("18 36! 62 36! 62 31! 18 31!").Cut(0.9f, "26 24 34 20 40 24 46 20 54 24")
                .Leather("28 8! 24 0! 31 7!").Leather("52 8! 56 0! 49 7!").Leather("17 28! 10 24 12 16 20 18!")
            .On(BackArm).Leather("4 68 11 67 18 58 25 60! 26 50 20 40! 12 46 5 54").On(BackHand).Disc(25, 55, 2.8f)
            .On(BackLeg).Leather("-11 6 -4 6! 1 0! -11 0!").On(Leg).Leather("-1 6 6 6! 13 0! -1 0!")
            .On(Skirt).Leather("-16 50! 6 50! 10 34 14 16 17 2! 6 5 -4 1! -14 5 -28 2! -24 18 -18 36").Cut(0.8f, "-9 46 -13 26 -17 7").Cut(0.8f, "0 46 3 26 5 7")
                .Cut(1, "-26 12 -12 14 2 12 15 13").Pane("-14 30 -10 24 -14 18 -18 24").Pane("2 30 6 24 2 18 -2 24")
            .On(Trunk).Leather("-14 64 -18 54 -16 46! 7 46! 10 56 14 64 8 72 -4 73").Cut(0.8f, "2 72 8 60 4 48").Pane("-16 52! 8 52! 7 46! -16 46!")
                .Cut(0.7f, "-10 68 -8 60 -12 54")
            .On(Hair).Leather("4 92 -6 94 -18 88 -24 78 -14 74 -4 78").Ring(0.8f, -14, 84, 4.4f).Stick(1, "-28 92 0 78").PaneDisc(-29, 92.5f, 2.4f)
            .On(Head).Leather("-2 72 -2 86 6 93 16 91 21 84 20.5 81.5! 28 76! 21 75.5 20 71! 23 67! 14 66 6 67").Light("12 84.5! 19 83! 16 80.6 12 81.4")
                .Cut(0.8f, "10 88 16 88 20 85").Cut(0.7f, "13 72 20 72.6").Cut(0.6f, "6 80 9 76 7 72").Cut(0.6f, "10 78 13 75")
                .Leather("-4 80 -2 94 8 98 18 94 21 88! 12 90 6 86 2 78").PaneDisc(4, 74, 1.8f)
            .On(Weapon).Stick(1.8f, "12 46 26 74").Leather("20 74! 34 78! 36 70 28 66 22 68").Pane("22 74.5! 33 77.6! 32 74 25 72")
            .On(Arm).Leather("-10 67 0 68 6 58 8 42! -2 36 -10 42! -10 54").Cut(0.7f, "-8 46 -1 41 6 47").On(Hand).Limb(2, 46, 4.6f, 14, 52, 3.4f).Disc(15, 53, 2.8f),
    };
}
