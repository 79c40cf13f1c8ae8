using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Lost people and honest robbers.</summary>
static class DarkWood
{
    /// <summary>A wolf that walks upright under the full moon.</summary>
    public static readonly FigureKind MoonWolf = new()
    {
        Blow = Blows.Claws,
        Stand = Walker.Breathe, Walk = Walker.Stride, Attack = Golem.Claw,
        Cutout = new Cutout { Height = 100, Accent = Color.FromHex("#F6E7A8") }
            .Joint(Trunk, Root, -2, 42).Joint(Head, Trunk, 10, 76).Joint(Jaw, Head, 16, 78).Soft(Tail, Trunk, -10, 42, -24, -14).Soft(Hair, Trunk, -6, 74, -12, -20)
            .Joint(Leg, Root, 2, 42).Joint(Foot, Leg, 10, 26).Joint(BackLeg, Root, -8, 42).Joint(BackFoot, BackLeg, -12, 24).Joint(Arm, Trunk, -2, 70)
                .Joint(Hand, Arm, -6, 52).Joint(BackArm, Trunk, 12, 68).Joint(BackHand, BackArm, 23, 56)
            .On(Tail).Leather("-6 48 -18 46 -30 34 -42 30! -36 24 -38 14! -26 22 -12 32 -5 38").Cut(0.7f, "-12 42 -24 33 -34 26")
            .On(BackArm).Limb(11, 68, 9, 23, 56, 6).On(BackHand).Leather("20 58 25 52 33 57! 37 64! 33 64 38 71! 32 69 32 75! 27 68")
            .On(BackLeg).Leather("-15 46 -2 46! -4 32 -9 22! -16 23! -18 34").On(BackFoot).Leather("-16 25 -8 24! -12 12 -10 4 -4 0! -20 0! -18 10")
            .On(Leg).Leather("-6 48 10 46! 14 34 14 24! 6 25! -2 34").On(Foot).Leather("5 27 14 25! 9 13 12 4 20 0! 2 0! 3 10").Light("20 1.5! 16 3! 15 0!")
            .On(Trunk).Leather("-14 70 -18 56 -14 44 -8 38! -4 43 0 36! 4 42 9 38! 12 50 18 62 18 74 8 82 -6 80").Pane("8 66 13 58 8 50 4 58")
                .Cut(0.8f, "-10 62 -4 56 -8 48").Cut(0.7f, "4 72 10 70")
            .Leather("14 82! 2 86 -12 82 -20 70! -14 71 -17 60! -9 66 -8 56! -2 66 2 58! 6 68 12 64!")
            .On(Jaw).Leather("12 79! 20 72 31 74! 27 79!").Light("23 76! 24.5 80! 26 76.5!")
            .On(Head).Leather("4 74 2 88 10 96 20 94 28 88 40 84! 41 80! 30 78 18 77 12 72").Leather("4 92 2 108! 12 97").Leather("11 95 15 108! 20 94")
                .Light("20 89.5! 27 88! 24 85.5 21 86").Light("30 78.5! 31.5 74! 33 79!").Light("36 80! 37 76.5! 38.5 80.5!").Cut(0.7f, "8 88 12 82 10 76")
            .On(Arm).Limb(-3, 70, 11, -6, 52, 7).On(Hand).Leather("-10 54 -2 53! 3 42! 4 34! 0 38 -1 30! -5 37 -8 30! -8 38 -13 34! -12 44").Cut(0.7f, "-6 50 -5 42"),
    };

    /// <summary>A lost soul's flame; it follows every lamp.</summary>
    public static readonly FigureKind Wisp = new()
    {
        Blow = Blows.Wisp,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Drifter.Swoop, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 86, Accent = Color.FromHex("#78D8FF") }
            .Soft(Tail, Root, 0, 40, -4, -36).Joint(Arm, Root, -10, 40).Joint(BackArm, Root, 12, 40).Soft(Hair, Root, 0, 58, -8, 28)
            .On(BackArm).Leather("10 44 20 46 30 42! 26 40 29 35! 20 37 11 36")
            .On(Hair).Pane("-12 56 -16 68 -26 74! -14 74 -12 88! -4 78 2 92! 8 76 16 82! 14 66 14 54")
            .On(Tail).Leather("-17 44 -16 30 -22 18 -30 12! -18 12 -14 2! -8 12 0 4! 2 14 12 12! 12 24 17 34 17 44").Cut(0.8f, "-6 34 -10 22 -14 12")
                .Cut(0.8f, "6 34 5 24 2 14")
            .On(Root).Leather("-18 40 -17 56 -6 66 6 66 17 57 18 42 8 35 -8 35").Light("2 56 8 57 8 48 3 47").Light("11 57 15 56 15 49 12 48")
                .Light("5 44 12 45 11 38 7 38").Cut(0.6f, "-12 54 -8 60 0 62")
            .On(Arm).Leather("-8 44 -18 42 -28 46! -25 42 -31 39! -24 37 -25 32! -16 36 -8 36"),
    };

    /// <summary>Its web is made of other people's dreams.</summary>
    public static readonly FigureKind Spider = new()
    {
        Blow = Blows.Claws,
        Stand = Creeper.Crouch, Walk = Creeper.Scuttle, Attack = Creeper.Snap, Flinch = Creeper.Flinch, Fall = Creeper.Fall,
        Cutout = new Cutout { Height = 66, Accent = Color.FromHex("#D69BFF") }
            .Joint(Trunk, Root, 0, 28).Joint(Jaw, Trunk, 22, 26)
            .Joint(Arm, Trunk, 14, 28).Joint(BackArm, Trunk, 16, 30).Joint(Hand, Trunk, 6, 27).Joint(BackHand, Trunk, 9, 30).Joint(Leg, Trunk, -3, 27)
                .Joint(BackLeg, Trunk, 1, 30).Joint(Foot, Trunk, -10, 28).Joint(BackFoot, Trunk, -6, 30)
            .On(BackArm).Stick(1.5f, "16 30 30 54 46 22").On(BackHand).Stick(1.5f, "9 30 18 58 30 4").On(BackLeg).Stick(1.5f, "1 30 -8 60 -18 6").On(BackFoot)
                .Stick(1.5f, "-6 30 -26 56 -44 14")
            .On(Trunk).Leather("-6 30 -10 46 -24 54 -38 48 -43 34 -36 20 -22 15 -9 20").Pane("-25 46! -20 40! -25 34! -30 40!").Pane("-25 33! -21 28! -25 22! -29 28!")
                .Cut(0.7f, "-14 46 -34 46").Cut(0.7f, "-11 38 -40 38").Cut(0.7f, "-12 26 -37 26")
            .Leather("-8 22 -7 36 6 40 20 36 25 28 20 20 6 17").LightDisc(19, 32, 2).LightDisc(14, 34, 1.5f).LightDisc(22.5f, 28.5f, 1.3f).LightDisc(10, 35, 1)
                .Cut(0.7f, "-2 34 3 28 0 22")
            .On(Jaw).Leather("20 26! 28 24 28 14! 23 18!").Leather("16 22! 22 20 21 10! 17 15!")
            .On(Arm).Stick(2.1f, "14 26 31 46 42 3").On(Hand).Stick(2.1f, "6 25 14 50 21 0").On(Leg).Stick(2.1f, "-3 25 -13 52 -14 0").On(Foot)
                .Stick(2.1f, "-10 26 -30 48 -36 2"),
    };

    /// <summary>This hill is his, and so is that tree.</summary>
    public static readonly FigureKind Robber = new()
    {
        Blow = Blows.Cut,
        Attack = Golem.Hew,
        Cutout = new Cutout { Height = 98, Accent = Color.FromHex("#C9D46A") }
            .Joint(Trunk, Root, 0, 44).Joint(Head, Trunk, 2, 74).Soft(Cape, Trunk, -6, 72, -12, -36).Soft(Hair, Head, -6, 80, -18, -4)
            .Joint(Leg, Root, 4, 43).Joint(Foot, Leg, 9, 24).Joint(BackLeg, Root, -5, 43).Joint(BackFoot, BackLeg, -9, 24).Joint(Arm, Trunk, -6, 68)
                .Joint(Hand, Arm, -14, 55).Joint(Weapon, Hand, -6, 47, -62).Joint(BackArm, Trunk, 8, 68).Joint(BackHand, BackArm, 17, 56)
            .On(Cape).Leather("-2 74 -14 68 -20 48 -26 34! -19 36 -18 26! -10 34 -6 28! 0 44")
            .On(BackArm).Limb(8, 68, 8, 17, 56, 6).On(BackHand).Limb(17, 56, 6, 22, 66, 4.5f).Disc(22, 67, 3)
            .On(BackLeg).Limb(-5, 43, 12, -9, 24, 9).On(BackFoot).Leather("-14 25 -5 25! -6 6! -1 1.5 -1 0! -16 0! -14 6")
            .On(Leg).Limb(4, 43, 12.5f, 9, 24, 9.5f).On(Foot).Leather("4 25 14 25! 14 6! 21 1.5 21 0! 3 0! 5 6").Cut(0.8f, "4.5 17 14 17").Cut(0.8f, "5 13 14 13")
            .On(Trunk).Leather("-12 72 -10 58 -13 46 -15 32! -8 34 -4 28! 2 34 8 29! 14 34! 12 46 10 58 12 72 5 77 -5 77").Cut(0.8f, "-8 74 8 48")
                .Shade("-12.5 52! 12 52! 12.5 46! -13 46!").Pane("-8 46! -4 46! -5 34! -9 36!")
            .On(Hair).Pane("-2 84 -14 84 -24 78! -18 76 -25 69! -12 73 -2 77")
            .On(Head).Leather("-9 90 -7 78 0 72 9 73 12 80! 14.5 82! 12 84 12 92 4 98 -4 97").Pane("-9 90! 12.5 92! 12.5 87! -9 84.5!")
                .Light("6 90.5! 12 90.5! 10.5 88! 7 88.2!").Cut(0.7f, "0 78 12 77.5").Cut(0.6f, "-4 96 0 91")
            .On(Weapon).Stick(1.8f, "-9 42 -4 51").Leather("-8 51! 1 48! 12 62 20 80 20 96! 10 88 0 72").Cut(0.7f, "0 56 10 72 15 88")
                .Leather("-10 53! 2 46! 3.5 48.5! -8.5 55.5!")
            .On(Arm).Limb(-7, 68, 9, -14, 55, 6.5f).On(Hand).Limb(-14, 55, 6.5f, -7, 48, 4.5f).Cut(0.7f, "-12 49 -9 54").Disc(-6, 47, 3),
    };

    /// <summary>The head of the black wind fort, all cheeks.</summary>
    public static readonly FigureKind Chief = new()
    {
        Blow = Blows.Cut,
        Attack = Golem.Hew, Strike = Golem.Smash, Cast = Heroes.Warrior.Kind.Cast, Walk = Golem.Trudge,
        Cutout = new Cutout { Height = 102, Accent = Color.FromHex("#F07A3A") }
            .Joint(Trunk, Root, 0, 44).Joint(Head, Trunk, 5, 74).Soft(Cape, Trunk, -10, 74, -14, -44).Soft(Hair, Head, -4, 92, -16, 2)
            .Joint(Leg, Root, 8, 40).Joint(Foot, Leg, 13, 22).Joint(BackLeg, Root, -9, 40).Joint(BackFoot, BackLeg, -14, 22).Joint(Arm, Trunk, -14, 68)
                .Joint(Hand, Arm, -25, 54).Joint(Weapon, Hand, -16, 46, -66).Joint(BackArm, Trunk, 17, 68).Joint(BackHand, BackArm, 28, 56)
            .On(Cape).Leather("-4 78 -20 74 -28 50 -36 28! -28 30 -26 20! -18 28 -12 18! -4 34 2 52").Pane("-20 58 -16 52 -20 46 -24 52")
                .Pane("-22 44 -18 38 -22 32 -26 38")
            .On(BackArm).Limb(16, 68, 13, 28, 56, 9).On(BackHand).Limb(28, 56, 9, 33, 66, 7).Disc(34, 68, 4.6f)
            .On(BackLeg).Limb(-9, 40, 15, -14, 22, 11).On(BackFoot).Leather("-20 24 -8 24! -9 7! -3 2 -3 0! -22 0! -20 8")
            .On(Leg).Limb(8, 40, 15.5f, 13, 22, 12).On(Foot).Leather("6 24 20 24! 20 7! 28 2 28 0! 6 0! 7 8").Cut(0.9f, "7 16 20 16")
            .On(Trunk).Leather("-20 70 -22 54 -18 40 -18 28! -8 32 -2 25! 6 32 18 28! 20 42 24 54 23 70 10 79 -8 79").Leather("4 66 16 60 18 48 8 40 -6 40 -16 48 -12 60")
                .Cut(0.8f, "0 58 4 56 8 58").LightDisc(4, 48, 1.3f).Shade("-19.5 44! 21 44! 20 37! -19 37!").PaneDisc(2, 40.5f, 4)
            .Leather("-24 68! -20 78 -8 82 12 82 22 78 26 68! 18 72 14 64! 8 71 2 64! -4 71 -10 64! -15 72")
            .On(Hair).Leather("0 96 -8 100 -18 98 -24 88! -14 91 -6 88 0 90")
            .On(Head).Leather("-6 92 0 99 10 99 17 93 17 88! 21 85! 17.5 83 18 76 12 62! 8 68 4 60! 1 68 -3 65! -5 76 -8 84").Pane("-7 93! 17.5 94! 17.5 89.5! -7.5 88!")
                .Light("10 87! 16 88! 14 84.5 11 85").Cut(0.9f, "8 79 13 78 18 80").Cut(0.6f, "4 76 3 68").Cut(0.6f, "12 75 10 68").Cut(0.8f, "8 90 17 87")
            .On(Weapon).Stick(2.2f, "-20 38 -13 52").Leather("-21 54! -8 48! 6 62 20 84 26 108! 10 104 -6 82").Cut(0.8f, "-7 58 8 78 18 100").LightDisc(-4, 70, 1.6f)
                .LightDisc(2, 80, 1.6f).LightDisc(8, 90, 1.6f).Leather("-25 57! -6 46! -4 49.5! -23 60.5!")
            .On(Arm).Limb(-15, 68, 14, -25, 54, 10).Cut(0.8f, "-24 65 -15 58").On(Hand).Limb(-25, 54, 10, -17, 47, 7).Shade("-24 47! -19 44! -15 51! -20 55!")
                .Disc(-16, 46, 4.4f),
    };
}
