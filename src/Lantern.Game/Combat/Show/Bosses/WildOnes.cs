/*
 * Defines six beast figures, each a FigureKind that pairs pose functions with a Cutout. A cutout
 * chain first declares joints with their parents, then uses On to choose the joint that the shapes
 * after it belong to, so the order of calls in a chain carries meaning. Five figures are written
 * out in place and take their motions from Beast, Drifter and Golem. The sixth comes from Hydra,
 * which builds its art in loops and is moved mainly by Many, Strike and Collapse. Those three keep
 * no state: they write a pose into the given Stance from the time alone, going through the shared
 * heads array.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Bosses;

/// <summary>The old terrors on four legs, or more.</summary>
static class WildOnes
{
    /// <summary>It comes once a year, and hates red and noise.</summary>
    public static readonly FigureKind Nian = new()
    {
        Blow = Blows.Claws,
        Stand = Beast.Prowl, Walk = Beast.Trot, Attack = Beast.Pounce, Strike = Beast.Bite, Cast = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 110, Accent = Color.FromHex("#FFC23A") }
            .Joint(Trunk, Root, -6, 44).Joint(Neck, Trunk, 14, 56).Joint(Head, Neck, 22, 66).Joint(Jaw, Head, 26, 58).Soft(Tail, Trunk, -40, 50, -22, 30)
                .Soft(Hair, Head, 8, 84, -30, 10).Soft(Cape, Trunk, -8, 64, -14, 20)
            .Joint(Arm, Root, 12, 42).Joint(Hand, Arm, 15, 20).Joint(BackArm, Root, 24, 42).Joint(BackHand, BackArm, 31, 20).Joint(Leg, Root, -32, 40)
                .Joint(Foot, Leg, -35, 19).Joint(BackLeg, Root, -20, 36).Joint(BackFoot, BackLeg, -18, 18)
            .On(Tail).Band("-38 48 10 -50 58 9 -54 72 8").Pane("-58 66! -76 68 -80 86! -70 82 -76 100! -62 90 -58 106! -52 90 -42 96! -46 82 -48 70")
                .Light("-56 72! -66 76 -68 84! -60 82 -62 92! -54 84 -52 76").Cut(0.6f, "-56 72 -64 92").Cut(0.6f, "-54 74 -56 98")
            .On(BackArm).Limb(24, 44, 14, 31, 20, 10).On(BackHand).Leather("25 22 37 22! 38 8 48 0! 24 0!").On(BackLeg).Limb(-20, 38, 15, -18, 18, 10).On(BackFoot)
                .Leather("-24 20 -12 20! -11 6 -3 0! -25 0!")
            .On(Trunk).Leather("-46 50 -44 30 -26 22 0 24 20 28 30 46 28 64 8 72 -16 68 -36 62").Cut(0.8f, "-36 54 -24 42 -28 26").Spikes("-42 60 -26 66 -8 70 10 70", 9)
                .Pane("-12 52 -6 45 -12 38 -18 45").Pane("4 56 9 50 4 44 -1 50").PaneDisc(-24, 54, 2.6f).PaneDisc(-4, 60, 2.4f).Cut(0.8f, "-10 34 -4 30 2 34")
            .On(Leg).Leather("-46 50 -24 50 -18 36 -28 19! -42 19! -48 34").Cut(0.9f, "-40 42 -32 34 -36 24").On(Foot).Leather("-42 21 -28 21! -27 8 -14 0! -44 0!")
                .Light("-20 3! -14 0! -20 0!").Light("-28 4! -22 0! -28 0!")
            .On(Arm).Leather("0 54 24 54 29 38 24 20! 9 20! 3 38").Cut(0.9f, "6 48 16 42 14 28").On(Hand).Leather("8 22 24 22! 26 8 38 0! 8 0!")
                .Light("32 3! 38 0! 32 0!").Light("24 4! 30 0! 24 0!").Pane("9 18! 24 18! 25 14! 9 14!")
            .On(Hair).Pane("30 112 14 112 10 122! 2 110 -10 116! -10 102 -26 104! -18 92 -34 86! -18 80 -30 66! -12 66 -18 50! 0 56 8 48")
                .Light("14 106 6 112! 2 102 -6 106! -4 96 -16 96! -8 86 -20 80! -6 76 4 80").Cut(0.7f, "10 100 -4 104").Cut(0.7f, "4 90 -18 94").Cut(0.7f, "4 78 -20 76")
                .Cut(0.7f, "6 68 -10 60")
            .On(Jaw).Leather("18 60! 22 46 40 40 56 46! 60 56!").Light("30 54! 32.5 47! 35 54!").Light("42 53! 45 45! 48 54!").Light("53 54! 54.5 49! 57 55!")
                .Pane("24 58! 38 50 54 56! 40 60!").Leather("26 46! 22 34! 32 42! 34 30! 40 41! 46 32! 48 43!")
            .On(Head).Leather("6 62 4 82 14 98 32 104 48 98 58 86 64 74 66 64! 58 58 40 57 18 56").Light("30 90 48 88 48 78 40 75 30 79").ShadeDisc(42, 83, 3.2f)
                .Light("12 92! 22 94! 19 86! 11 85!").Cut(1.1f, "24 97 38 99 52 90").Cut(0.9f, "54 76 60 80 65 74").Cut(0.8f, "34 70 50 70 62 67")
                .Cut(0.8f, "10 80 20 72 18 60")
            .Light("60 62! 61 40 55 30! 66 40 66 63!").Light("46 60! 48 50! 51 60!").Light("34 59! 35.5 52! 38 59!").Band("24 102 8 24 116 6 34 126 2")
                .Light("30 120 34 127! 27 121").Pane("40 100! 50 106! 50 96!").Leather("2 80! -12 84 -8 72! -14 64 4 66!"),
    };

    /// <summary>A tiger with wings, on the side of whoever is wrong.</summary>
    public static readonly FigureKind Qiongqi = new()
    {
        Blow = Blows.Claws,
        Stand = Beast.Prowl, Walk = Beast.Trot, Attack = Beast.Pounce, Strike = Beast.Bite, Cast = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#FF7A3A") }
            .Joint(Trunk, Root, -4, 42).Joint(Neck, Trunk, 18, 54).Joint(Head, Neck, 26, 66).Joint(Jaw, Head, 30, 60).Soft(Tail, Trunk, -40, 48, -28, 26)
                .Soft(Cape, Trunk, -2, 62, -34, 44).Soft(Hair, Trunk, 8, 64, -10, 50)
            .Joint(Arm, Root, 14, 40).Joint(Hand, Arm, 17, 19).Joint(BackArm, Root, 24, 40).Joint(BackHand, BackArm, 30, 19).Joint(Leg, Root, -32, 38)
                .Joint(Foot, Leg, -36, 18).Joint(BackLeg, Root, -22, 36).Joint(BackFoot, BackLeg, -22, 17)
            .On(Tail).Band("-38 48 8 -54 46 7 -66 56 6 -66 72 6 -58 80 4").Pane("-64 76 -66 86 -56 94 -46 88! -54 84 -52 76").Cut(0.7f, "-50 42 -50 50")
                .Cut(0.7f, "-60 47 -57 54").Cut(0.7f, "-69 60 -62 61")
            .On(Hair).Leather("14 62 18 82 14 104 4 124! 0 110 -8 118! -8 102 -16 106! -12 84 0 60").Cut(0.8f, "10 64 12 86 6 112").Cut(0.7f, "6 64 4 84 -5 108")
            .On(BackArm).Limb(24, 42, 13, 30, 19, 9).On(BackHand).Leather("25 21 35 21! 36 7 46 0! 24 0!").On(BackLeg).Limb(-22, 38, 14, -22, 17, 9).On(BackFoot)
                .Leather("-27 19 -17 19! -16 6 -8 0! -28 0!")
            .On(Trunk).Leather("-46 46 -42 30 -26 24 0 24 22 28 32 44 30 60 12 68 -14 62 -34 58").Leather("-30 58! -26 44 -32 34! -22 44 -22 59!")
                .Leather("-14 62! -10 46 -16 34! -6 46 -6 63!").Leather("4 66! 6 50 0 38! 10 50 11 67!").Cut(0.8f, "-34 30 -20 27 0 27 18 31")
            .On(Leg).Leather("-46 48 -24 48 -18 34 -28 18! -42 18! -48 32").Cut(1, "-42 42 -32 40").Cut(1, "-44 34 -32 31").On(Foot)
                .Leather("-43 20 -29 20! -28 7 -16 0! -44 0!").Light("-22 3! -16 0! -22 0!").Light("-30 4! -24 0! -30 0!")
            .On(Arm).Leather("4 52 26 52 30 36 26 19! 11 19! 6 36").Cut(1, "8 44 18 42").Cut(1, "8 36 18 33").On(Hand).Leather("10 21 26 21! 27 7 40 0! 10 0!")
                .Light("34 3! 40 0! 34 0!").Light("26 4! 32 0! 26 0!")
            .On(Cape).Leather("12 64 0 84 -20 108 -48 122! -44 108 -62 112! -54 96 -72 94! -58 84 -70 74! -48 72 -52 62! -28 62 -6 54").Cut(0.9f, "2 64 -20 88 -46 114")
                .Cut(0.8f, "-2 62 -26 80 -58 104").Cut(0.8f, "-6 59 -28 72 -64 86").Pane("-26 98 -24 88 -34 86 -38 96").Pane("-36 88 -34 80 -46 80 -50 88")
                .Pane("-38 76 -36 70 -48 70 -52 75")
            .On(Neck).Leather("8 54 10 74 20 84 36 80 38 62 32 46")
            .On(Jaw).Leather("24 62! 28 50 44 45 56 50! 58 58!").Light("34 57! 36 50! 38.5 57!").Light("48 56! 50.5 48! 53 57!").Pane("28 60! 42 53 52 58!")
            .On(Head).Leather("12 64 12 82 22 94 38 96 52 88 62 76 62 66! 52 61 38 60 22 58").Leather("14 88 6 104! 24 96").Leather("28 95 32 108! 42 94")
                .Pane("14 91! 10 100! 20 95!").Light("36 86 50 83 47 76 36 78").ShadeDisc(44, 80.5f, 2.2f).Cut(1.2f, "32 90 42 91 52 86").Shade("56 77 62 76 62 71 57 72")
                .Light("56 63! 57.5 50! 60 64!").Light("42 62! 43.5 55! 46 62!").Cut(1.3f, "16 82 24 78").Cut(1.3f, "15 74 25 71").Cut(1.3f, "18 66 28 65")
                .Cut(0.8f, "30 88! 34 84! 30 80!"),
    };

    /// <summary>It has a man's face, a boar's tusks and a tail of eighteen feet, and has never once taken anything back.</summary>
    public static readonly FigureKind Taowu = new()
    {
        Blow = Blows.Claws,
        Stand = Beast.Prowl, Walk = Beast.Trot, Attack = Beast.Pounce, Strike = Beast.Bite, Cast = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#5AD0E0") }
            .Joint(Trunk, Root, -6, 42).Joint(Neck, Trunk, 16, 56).Joint(Head, Neck, 26, 66).Joint(Jaw, Head, 32, 58).Soft(Tail, Trunk, -40, 50, -40, 40)
                .Soft(Hair, Head, 12, 84, -30, 10).Soft(Cape, Trunk, -10, 60, -10, -26)
            .Joint(Arm, Root, 12, 42).Joint(Hand, Arm, 15, 20).Joint(BackArm, Root, 26, 42).Joint(BackHand, BackArm, 32, 20).Joint(Leg, Root, -32, 40)
                .Joint(Foot, Leg, -36, 19).Joint(BackLeg, Root, -20, 36).Joint(BackFoot, BackLeg, -20, 18)
            .On(Tail).Band("-36 50 9 -52 52 8 -66 64 7 -72 82 7 -66 100 6 -50 108 6 -36 102 5 -34 90 4 -42 86 2").Plates(0.7f, 0.4f, "-36 50 9 -52 52 8 -66 64 7 -72 82 7 -66 100 6 -50 108 6 -36 102 5 -34 90 4 -42 86 2")
            .On(BackArm).Limb(26, 44, 14, 32, 20, 10).On(BackHand).Leather("26 22 38 22! 39 8 50 0! 25 0!").On(BackLeg).Limb(-20, 38, 15, -20, 18, 10).On(BackFoot)
                .Leather("-26 20 -14 20! -13 6 -5 0! -27 0!")
            .On(Trunk).Leather("-46 50 -44 32 -26 24 0 26 20 30 32 46 30 64 10 74 -16 70 -36 62").Cut(0.8f, "-34 54 -22 60 -6 62").Cut(0.8f, "-26 46 -12 52 4 52")
            .On(Cape).Pane("-46 54 -34 66 -12 74 12 74! 18 58 12 44! 8 54 2 38! -4 50 -10 32! -16 48 -22 30! -28 46 -36 30! -38 44 -48 36!")
                .Light("-36 58 -20 66 2 68! 4 56 0 50! -4 58 -10 44! -14 56 -20 42! -24 54 -32 44!").Cut(0.7f, "-30 60 -34 48").Cut(0.7f, "-14 64 -18 48").Cut(0.7f, "4 66 2 50")
            .On(Leg).Leather("-46 50 -24 50 -18 36 -28 19! -42 19! -48 34").Cut(0.9f, "-40 42 -32 34 -36 24").On(Foot).Leather("-43 21 -28 21! -27 8 -14 0! -44 0!")
                .Light("-20 3! -14 0! -20 0!").Light("-28 4! -22 0! -28 0!")
            .On(Arm).Leather("0 54 24 54 29 38 24 20! 9 20! 3 38").Cut(0.9f, "6 48 16 42 14 28").On(Hand).Leather("8 22 24 22! 26 8 38 0! 8 0!")
                .Light("32 3! 38 0! 32 0!").Light("24 4! 30 0! 24 0!")
            .On(Neck).Leather("4 56 6 74 16 86 34 82 38 62 30 48")
            .On(Hair).Pane("36 106 22 116! 16 106 4 114! 4 102 -10 106! -6 94 -20 92! -10 82 -22 74! -8 70 -16 56! 0 58 4 46! 14 56 22 60")
                .Cut(0.7f, "24 100 10 106").Cut(0.7f, "14 92 -4 98").Cut(0.7f, "10 82 -12 86").Cut(0.7f, "8 72 -14 72").Cut(0.7f, "10 62 -4 58")
            .On(Jaw).Leather("22 62! 26 48 40 42 54 48! 58 60!").Light("30 60! 40 53 52 58! 42 62!")
            .On(Head).Leather("14 62 14 82 22 98 38 104 54 98 62 84 66 74! 60 70 62 62! 46 58 28 58").Light("38 84 50 82 54 77 46 75 38 78").ShadeDisc(47, 79, 2.8f)
                .Cut(1.6f, "34 90 46 92 58 85").Cut(0.9f, "26 78 30 70 26 64").Cut(0.9f, "60 74 54 70 58 67").Cut(1, "36 66 48 67 60 64").Pane("40 96 46 100 50 95 45 91")
            .Light("50 62! 54 66 60 78 68 86! 66 74 62 62!").Light("33 60! 32 66 35 72 40 76! 41 68 41 60!").Leather("18 86! 8 96 12 82! 18 78!"),
    };

    /// <summary>No face, six feet, four wings, and a love of dancing.</summary>
    public static readonly FigureKind Hundun = new()
    {
        Blow = Blows.Ghost,
        Stand = Beast.Prowl, Walk = Beast.Plod, Attack = Drifter.Stomp, Cast = Golem.Conjure, Flinch = Beast.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 110, Accent = Color.FromHex("#D07AFF") }
            .Joint(Trunk, Root, 0, 30).Soft(Cape, Trunk, -20, 76, -34, 24).Soft(Hair, Trunk, -8, 84, -20, 34).Soft(Wing, Trunk, 22, 74, 34, 26)
                .Soft(BackWing, Trunk, 10, 84, 18, 34).Soft(Tail, Trunk, -40, 40, -24, 6)
            .Joint(Arm, Root, 18, 22).Joint(BackArm, Root, 30, 24).Joint(Leg, Root, -18, 22).Joint(BackLeg, Root, -30, 24).Joint(Hand, Root, 0, 20)
                .Joint(Spare, Trunk, 6, 54)
            .On(BackWing).Pane("6 82 12 104 28 122! 26 108 40 110! 28 96 18 80").Cut(0.6f, "12 84 18 100 26 114").On(Hair)
                .Pane("-4 84 -10 106 -26 124! -24 108 -38 110! -26 96 -14 80").Cut(0.6f, "-10 84 -16 100 -24 114")
            .On(Wing).Leather("18 78 34 96 60 104! 52 94 68 88! 52 82 62 72! 42 72 26 66").Cut(0.7f, "24 76 40 88 56 98").Cut(0.7f, "26 72 42 78 60 86").On(Cape)
                .Leather("-18 78 -34 96 -60 104! -52 94 -68 88! -52 82 -62 72! -42 72 -26 66").Cut(0.7f, "-24 76 -40 88 -56 98").Cut(0.7f, "-26 72 -42 78 -60 86")
            .On(BackArm).Limb(30, 26, 14, 33, 8, 12).Leather("26 8 40 8! 44 0! 26 0!").On(BackLeg).Limb(-30, 26, 14, -33, 8, 12).Leather("-40 8 -26 8! -24 0! -44 0!")
                .On(Tail).Band("-38 40 10 -52 42 7 -60 52 3")
            .On(Trunk).Leather("-44 46 -40 28 -22 18 0 15 22 18 40 28 44 46 40 66 26 84 0 92 -26 84 -40 66").Cut(1, "-34 62 -22 72 -6 76").Cut(0.9f, "34 62 24 72 10 77")
                .Cut(0.9f, "-36 36 -20 28 0 26 20 28 36 36").Cut(0.8f, "-40 48 -30 42 -24 46").Cut(0.8f, "40 48 30 42 24 46").PaneDisc(-26, 56, 3).PaneDisc(28, 56, 3)
                .PaneDisc(-16, 34, 2.4f).PaneDisc(18, 34, 2.4f)
            .On(Spare).Pane("4 72 16 70 24 60 22 46 10 38 -6 42 -12 54 -6 66").Cut(1.4f, "6 56 10 58 10 52 3 50 -1 56 4 64 14 62 17 52 10 43 -2 45")
                .LightDisc(6, 55, 1.6f)
            .On(Leg).Limb(-18, 24, 16, -19, 8, 14).Leather("-27 9 -11 9! -8 0! -28 0!").On(Hand).Limb(0, 22, 17, 1, 8, 14).Leather("-8 9 9 9! 13 0! -8 0!").On(Arm)
                .Limb(18, 24, 16, 20, 8, 14).Leather("11 9 28 9! 33 0! 11 0!"),
    };

    /// <summary>It has eaten all but its own head.</summary>
    public static readonly FigureKind Taotie = new()
    {
        Blow = Blows.Smash,
        Stand = Drifter.Float, Walk = Drifter.Hop, Attack = Drifter.Stomp, Strike = Beast.Bite, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#6AE0A8") }
            .Joint(Trunk, Root, 0, 40).Joint(Jaw, Trunk, 0, 44).Joint(Arm, Trunk, -44, 48).Joint(Hand, Arm, -56, 26).Joint(BackArm, Trunk, 46, 48)
                .Joint(BackHand, BackArm, 58, 26).Soft(Hair, Trunk, 0, 90, 0, 24)
            .On(Hair).Pane("-20 88 -26 104! -14 98 -10 114! -2 100 4 118! 10 100 18 112! 20 96 30 100! 22 86").Cut(0.6f, "-14 92 -12 106").Cut(0.6f, "2 94 3 110")
                .Cut(0.6f, "16 92 17 104")
            .On(BackArm).Limb(46, 50, 16, 58, 26, 12).On(BackHand).Leather("50 28 66 28! 70 14 80 8! 70 8 72 0! 64 6 58 0! 56 8 48 2! 50 14").On(Arm)
                .Limb(-44, 50, 16, -56, 26, 12).On(Hand).Leather("-64 28 -48 28! -48 14 -44 2! -52 8 -56 0! -62 6 -70 0! -68 8 -78 8! -68 14")
            .On(Jaw).Leather("-44 44! -46 22 -30 8 0 4 30 8 46 22 44 44!").Shade("-36 46! -34 28 -18 18 0 16 18 18 34 28 36 46!")
                .Pane("-14 34 0 38 14 34 18 24 0 17 -18 24").Light("-34 40! -30 52! -25 36!").Light("-20 34! -16 46! -11 30!").Light("20 34! 16 46! 11 30!")
                .Light("34 40! 30 52! 25 36!").Cut(0.9f, "-36 18 -24 11").Cut(0.9f, "36 18 24 11")
            .On(Trunk).Leather("-50 44! -52 66 -40 84 -16 92 0 88 16 92 40 84 52 66 50 44! 30 50 12 46 0 48 -12 46 -30 50").Light("-42 46! -36 30! -30 48!")
                .Light("-24 47! -20 34! -15 46!").Light("-6 47! -3 38! 0 47!").Light("42 46! 36 30! 30 48!").Light("24 47! 20 34! 15 46!").Light("8 46.6! 5 38! 2 47!")
            .Light("-40 74! -12 68 -14 60 -28 56 -40 62").ShadeDisc(-24, 64.5f, 4.4f).LightDisc(-25.5f, 66, 1.3f).Light("40 74! 12 68 14 60 28 56 40 62")
                .ShadeDisc(24, 64.5f, 4.4f).LightDisc(22.5f, 66, 1.3f)
            .Cut(1.2f, "-44 80 -24 78 -8 70 -4 58").Cut(1.2f, "44 80 24 78 8 70 4 58").Cut(1, "-8 54 -5 58 0 55 5 58 8 54").Pane("0 84 6 76 0 68 -6 76")
                .Cut(0.8f, "-36 86 -30 82 -26 86 -32 90").Cut(0.8f, "36 86 30 82 26 86 32 90")
            .Band("-34 82 14 -52 92 11 -62 108 8 -54 122 3").Band("34 82 14 52 92 11 62 108 8 54 122 3").Cut(0.8f, "-44 84 -50 94").Cut(0.8f, "-53 90 -60 98")
                .Cut(0.8f, "44 84 50 94").Cut(0.8f, "53 90 60 98"),
    };

    /// <summary>Nine heads, nine opinions, one poison.</summary>
    public static readonly FigureKind Xiangliu = Hydra();

    /// <summary>
    /// Runs once, from the initializer of Xiangliu. Static fields are set in the order they are
    /// written, so heads is still null while this method runs. It may hand out Many, Strike and
    /// Collapse, which read heads only when a pose is asked for, but must not loop over heads
    /// itself. Each entry of necks holds a joint, the points of the neck in groups of three
    /// numbers, and the place and size of its head. X and Y repeat the last point of the neck, as
    /// in "-38 88 8" with -38, 88, so change them together.
    /// </summary>
    static FigureKind Hydra()
    {
        (Joint Joint, string Neck, float X, float Y, float Size)[] necks =
        [
            (SpareTip, "-16 36 13 -38 52 10 -46 72 9 -38 88 8", -38, 88, 0.5f), (Hair, "-8 40 13 -20 66 10 -26 88 9 -16 104 8", -16, 104, 0.52f), (Spare, "2 42 13 2 72 10 -2 94 9 8 112 8", 8, 112, 0.55f),
            (Cape, "10 40 13 24 64 10 22 86 9 32 100 8", 32, 100, 0.52f), (Wing, "-18 32 12 -44 36 10 -58 48 9 -56 64 8", -56, 64, 0.46f), (BackWing, "16 36 13 38 50 10 40 68 9 50 80 8", 50, 80, 0.52f),
            (Arm, "18 30 12 42 32 10 50 44 9 60 54 8", 60, 54, 0.48f), (Hand, "-6 36 14 -14 56 11 -12 70 10 -4 80 9", -4, 80, 0.6f), (Neck, "8 34 16 18 48 13 14 60 12 24 70 11", 24, 70, 0.78f),
        ];
        // Positions are in the coordinates of the whole figure, not relative to the parent: Head
        // sits at 24, 70, the same spot as the head in the Neck entry above. Head hangs on Neck,
        // which is only added by the loop that follows, so an entry for Neck has to stay in necks
        // and its X and Y should move along with this joint.
        var cutout = new Cutout { Height = 126, Accent = Color.FromHex("#8CF05A") }.Joint(Trunk, Root, 0, 16).Soft(Tail, Trunk, -30, 10, -40, 14)
            .Joint(Head, Neck, 24, 70).Joint(Jaw, Head, 26, 68);
        // All nine necks share one root at 0, 32 on the trunk, so they fan out from a single
        // point. The last two arguments are an offset from that root: the full height up to the
        // head but only 0.8 of the way sideways. For SpareTip at -38, 88 that gives -30.4 and 56.
        // The result of Soft is dropped, so this relies on the call changing cutout itself.
        foreach (var neck in necks)
            cutout.Soft(neck.Joint, Trunk, 0, 32, neck.X * 0.8f, neck.Y - 32);
        // Band and Plates get the same points, so that the plates follow the tail they lie on.
        // Edit both strings together. The joint for Tail was declared with the trunk above.
        cutout.On(Tail).Band("-26 12 24 -48 6 18 -66 14 11 -72 28 5 -64 36 1.5").Plates(0.8f, 0.4f, "-26 12 24 -48 6 18 -66 14 11 -72 28 5 -64 36 1.5");
        // Adds the first seven necks before the trunk's shapes, while the last two, Hand and Neck,
        // come after them. Those two also have the largest heads, 0.6 and 0.78 against at most
        // 0.55 here. The split goes by position in necks, so inserting or moving an entry can
        // change which side of the trunk a neck falls on. Note that neck.Neck is the string of
        // points, while the bare Neck in the list is a joint.
        foreach (var neck in necks[..7])
            cutout.On(neck.Joint).Band(neck.Neck).Plates(0.7f, 0.4f, neck.Neck).SnakeHead(neck.X, neck.Y, neck.Size);
        // The top of this outline lies at y = 44 to 46 near the middle, and the nine necks begin
        // between y = 30 and 42. Their roots thus start within the body, which leaves no gap
        // between neck and trunk. Lowering the outline or raising the first point of a neck can
        // open one.
        cutout.On(Trunk).Leather("-40 0! -44 12 -30 26 -14 44 6 46 22 38 36 22 42 8 38 0!").Cut(0.9f, "-30 18 -10 26 10 26 30 16").Cut(0.9f, "-34 9 -10 15 12 15 36 8")
            .Pane("-8 38 -2 32 -8 27 -14 32").Pane("10 38 15 33 10 28 5 33").PaneDisc(-24, 12, 2.4f).PaneDisc(0, 8, 2.6f).PaneDisc(24, 11, 2.4f);
        // Has to begin at the same index where the earlier loop stopped. With 7 in both places
        // every neck is drawn exactly once; a lower number here would draw some twice, a higher
        // one would leave some out. The plates get 0.8 here instead of 0.7.
        foreach (var neck in necks[7..])
            cutout.On(neck.Joint).Band(neck.Neck).Plates(0.8f, 0.4f, neck.Neck).SnakeHead(neck.X, neck.Y, neck.Size);
        // On the right-hand side, Strike is the method below, used for both Attack and Cast; the
        // Strike member of FigureKind is left unset, as it is for Hundun. Walking applies the
        // slither first and then the idle sway of the heads to the same stance, with time doubled:
        // half a second into a walk the heads use the values they would have after one second of
        // standing. The lambda is static and captures nothing, so one instance can serve any
        // number of figures.
        return new FigureKind { Blow = Blows.Claws, Stand = Many, Walk = static (stance, time) => { Creeper.Slither(stance, time); Many(stance, time * 2); }, Attack = Strike, Cast = Strike, Flinch = Creeper.Flinch, Fall = Collapse, Cutout = cutout };
    }

    /// <summary>
    /// The same nine joints as in necks, whose names say nothing of their use here: Arm, Wing and
    /// Hair each carry a neck. A joint missing from this list would still be drawn but not moved by
    /// the three methods below. The order differs from necks on purpose of timing only: the index
    /// sets the pace in Many, the delay in Strike, and both delay and side in Collapse. Neck and
    /// Hand, with the two largest heads, go first.
    /// </summary>
    static readonly Joint[] heads = [Neck, Hand, Arm, Wing, BackWing, Hair, Cape, Spare, SpareTip];

    /// <summary>Each head looks elsewhere.</summary>
    static void Many(Stance stance, float time)
    {
        // The tail gets its own pace of 0.4 and is set outside the loop, since it is not one of
        // the heads.
        stance.Bend(Tail, 14 * Curve.Swing(time, 0.4f));
        // The index feeds both the second and third arguments of Swing, so no two heads move in
        // step. For Turn, head 0 gets 0.3 and 0, while head 8 gets 0.46 and 2.96. Bend uses other
        // numbers, 0.35 and 0 up to 0.51 and 4.88, so that a head's turning and bending do not run
        // together either. Changing the length of heads leaves the existing entries' motion as it
        // was.
        for (var i = 0; i < heads.Length; i++)
            stance.Turn(heads[i], 4 * Curve.Swing(time, 0.3f + i * 0.02f, i * 0.37f)).Bend(heads[i], 13 * Curve.Swing(time, 0.35f + i * 0.02f, i * 0.61f));
    }

    /// <summary>One after the other.</summary>
    static void Strike(Stance stance, float time)
    {
        // Every head makes the same blow, and only its start differs, so the attack runs through
        // the necks in the order of heads.
        for (var i = 0; i < heads.Length; i++)
        {
            // Each head lags 0.04 behind the one before, which puts the last of nine 0.32 behind
            // the first. Until its turn comes a head has a negative time: at time 0, head 8 passes
            // -0.32 to Curve.Blow, which must therefore cope with values below zero.
            var own = time - i * 0.04f;
            // Turn and Bend share the same shifted time, which keeps both parts of one head's blow
            // together.
            stance.Turn(heads[i], Curve.Blow(own, 12, -16)).Bend(heads[i], Curve.Blow(own, 22, -34));
        }
        // The body uses the plain time, so it lunges together with head 0 and the other heads
        // trail behind it. The movement is sideways only, as the last argument is 0.
        stance.Shift(Root, Curve.Blow(time, -5, 10), 0);
    }

    /// <summary>
    /// Used as Fall. The necks drop one by one to alternate sides while the whole figure sinks, and
    /// the body finishes last, at 1.3 against 1.16 for the last head.
    /// </summary>
    static void Collapse(Stance stance, float time)
    {
        // Each pair is a time and a value. A head starts at i * 0.07 and takes 0.6 to reach its
        // end, even indexes going negative and odd ones positive. Head 0 turns to -44 between 0
        // and 0.6, head 1 to 49 between 0.07 and 0.67, and head 8 to -84 between 0.56 and 1.16.
        // The turn grows by 5 per head, so the necks do not come to rest in parallel; the bend
        // stays at 50 and takes the same sign.
        for (var i = 0; i < heads.Length; i++)
            stance.Turn(heads[i], Curve.At(time, (i * 0.07f, 0), (0.6f + i * 0.07f, (i % 2 == 0 ? -1 : 1) * (44 + i * 5))))
                .Bend(heads[i], Curve.At(time, (i * 0.07f, 0), (0.6f + i * 0.07f, (i % 2 == 0 ? -1 : 1) * 50)));
        // Squashes the height from 1 to 0.6 and keeps the width at 1. It acts on Root, so the
        // necks sink along with the trunk. It waits until 0.3, when heads 0 to 4 are already
        // falling.
        stance.Stretch(Root, 1, Curve.At(time, (0.3f, 1), (1.3f, 0.6f)));
    }

    /// <summary>
    /// Draws one head in its own small coordinates, with 0, 0 at the end of the neck. Around moves
    /// and scales what follows: at 24, 70 with size 0.78, the point 40, 0 lands at 55.2, 70. The
    /// closing Around(0, 0, 1) restores plain coordinates, without which the next neck or the trunk
    /// would be shifted and shrunk too. It chooses no joint itself, so call On first. Nothing is
    /// mirrored, so heads on the left face the same way as those on the right.
    /// </summary>
    static Cutout SnakeHead(this Cutout cutout, float x, float y, float scale) => cutout.Around(x, y, scale)
        .Stick(0.6f, "30 -4 42 -6 46 -2").Stick(0.6f, "42 -6 46 -10").Leather("-4 -2! 8 -14 26 -12! 32 -4!").Light("22 -5! 24 -10! 26 -5!")
            .Leather("-12 -4 -10 12 4 20 20 16 34 6 40 0! 28 -5 6 -5").Leather("-8 12! -20 20! -2 20!").Leather("2 19! -4 30! 12 20!").Light("14 13! 24 9! 20 5 14 6")
            .Light("32 0! 33.5 -8! 36 0!").Light("24 -2! 25 -7! 27 -2!").Cut(0.9f, "-6 10 2 4 0 -4").Around(0, 0, 1);
}
