/*
 * Holds the figures of the underground, and beside them a fairy and a fox cub, as static data
 * built once when the class is initialized. Since all these fields belong to one type, an
 * exception in any one initializer makes the whole class unusable, not just that figure. The
 * outlines are strings of numbers, so the compiler cannot notice a lost coordinate; look at the
 * figure after editing one. Moves are chosen by how a body should behave, not by kinship: the
 * turtle mixes Beast with Drifter, and the bone dragon trots like a Beast but crumbles like a
 * Golem.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Who lives where no lamp burns.</summary>
static class Underground
{
    /// <summary>
    /// Drawn in the air: the lowest points, the feet, are at y 22, and the Trunk pivots at 42. Both
    /// feet share the single Leg joint, so they swing together; to move them apart, the second pair
    /// of sticks needs a joint of its own. The wings are soft and open to opposite sides from
    /// shoulders at y 50: -4 with an offset of -34 reaches x -38, and 10 with 26 reaches 36. The
    /// far wing comes first in the chain and the near one last, with the body between them. The
    /// ribs on each wing fan out from close to its shoulder.
    /// </summary>
    public static readonly FigureKind Bat = new()
    {
        Blow = Blows.Claws,
        Stand = Drifter.Flap, Walk = Drifter.Fly, Attack = Drifter.Dive, Flinch = Drifter.Flinch, Fall = Drifter.Drop,
        Cutout = new Cutout { Height = 74, Accent = Color.FromHex("#D05AFF") }
            .Joint(Trunk, Root, 0, 42).Joint(Head, Trunk, 6, 52).Joint(Jaw, Head, 10, 52).Soft(Wing, Trunk, -4, 50, -34, 14).Soft(BackWing, Trunk, 10, 50, 26, 16)
                .Joint(Leg, Trunk, -2, 34)
            .On(BackWing).Leather("8 54 20 68 40 76! 40 64 52 62! 42 54 48 44! 32 46 26 36! 16 42 8 42").Cut(0.7f, "12 52 24 60 38 70").Cut(0.7f, "12 49 28 52 48 59")
                .Cut(0.6f, "12 46 26 44 42 46")
            .On(Leg).Stick(1.2f, "-2 34 -5 26 -2 22").Stick(1.2f, "4 34 3 26 7 22")
            .On(Trunk).Leather("-10 50 -9 36 0 29 9 35 12 48 4 56").Pane("1 46 4 41 1 36 -2 41").Cut(0.6f, "-6 46 -2 42")
            .On(Jaw).Leather("6 53! 10 46 20 48! 20 54!").Light("12 52! 13 48! 14.4 52!").Light("17 52! 18 48! 19.4 52.4!")
            .On(Head).Leather("-4 52 -4 62 4 67 14 65 20 59 24 56! 20 52 8 50").Leather("-3 62 -10 78! 4 68").Leather("8 66 12 80! 16 63").Pane("-3.6 65! -7 74! 1 68!")
                .Light("9 61! 17 60! 14 57.4 9 58").Cut(0.6f, "21 55.6 23 56")
            .On(Wing).Leather("-2 54 -18 70 -42 80! -40 68 -56 66! -46 57 -54 46! -36 48 -30 36! -16 44 -4 42").Cut(0.8f, "-6 52 -24 62 -40 75")
                .Cut(0.7f, "-7 49 -30 54 -52 62").Cut(0.7f, "-6 46 -26 45 -46 49").Pane("-28 64 -25 58 -33 57 -36 63"),
    };

    /// <summary>Folded for a funeral, and nobody came to burn it.</summary>
    public static readonly FigureKind PaperMan = new()
    {
        Blow = Blows.Ghost,
        Walk = Drifter.Hop, Attack = Drifter.Swoop, Cast = Golem.Conjure, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 96, Accent = Color.FromHex("#FF7A6A") }
            .Joint(Trunk, Root, 0, 40).Joint(Head, Trunk, 1, 72).Joint(Arm, Trunk, -11, 66).Joint(BackArm, Trunk, 12, 66).Joint(Leg, Root, -6, 40)
                .Joint(BackLeg, Root, 7, 40)
            .On(BackArm).Leather("8 70! 34 76! 36 66! 12 58!").Cut(0.6f, "14 65 32 70").On(BackLeg).Leather("1 42! 13 42! 14 0! 4 0!").Cut(0.6f, "8 40 9 3")
            .On(Leg).Leather("-12 42! 0 42! -2 0! -12 0!").Cut(0.6f, "-6 40 -7 3")
            .On(Trunk).Leather("-13 72! 14 72! 16 36! -15 36!").Cut(0.6f, "0 71 0 37").Cut(0.6f, "-13 60 15 60").Light("-6 56! 8 56! 8 42! -6 42!")
                .Shade("-3 53! 5 53! 5 51.6! -3 51.6!").Shade("0.3 54.6! 1.7 54.6! 1.7 44! 0.3 44!").Shade("-4 49! 6 49! 6 47.6! -4 47.6!")
            .On(Head).Light("-10 92 -10 76 1 71 12 76 12 92 1 97").Shade("-6 87 -2 87.6 -2 85 -6 84.6").Shade("5 87.6 9 87 9 84.6 5 85").PaneDisc(-6, 80, 2.6f)
                .PaneDisc(9, 80, 2.6f).Pane("-1 79 1 80 4 79 1.4 77").Leather("-12 90! -11 99 1 104 13 99 14 90! 1 94").Pane("-2 102! 1 110! 5 102!")
            .On(Arm).Leather("-8 70! -34 74! -35 64! -12 58!").Cut(0.6f, "-13 65 -32 69"),
    };

    /// <summary>The chancellor of a drowned palace; his shell is his office.</summary>
    public static readonly FigureKind Turtle = new()
    {
        Blow = Blows.Smash,
        Stand = Beast.Prowl, Walk = Beast.Plod, Attack = Beast.Bite, Strike = Drifter.Stomp, Cast = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 86, Accent = Color.FromHex("#7AE8C0") }
            .Joint(Trunk, Root, -2, 30).Joint(Neck, Trunk, 30, 30).Joint(Head, Neck, 44, 46).Joint(Jaw, Head, 48, 44).Soft(Tail, Trunk, -40, 20, -20, 4)
                .Joint(Arm, Root, 22, 20).Joint(BackArm, Root, 30, 20).Joint(Leg, Root, -26, 20).Joint(BackLeg, Root, -16, 20).Soft(Cape, Trunk, -36, 34, -20, 34)
            .On(Cape).Band("-34 30 6 -52 44 5 -50 62 5 -58 76 5").Leather("-62 74! -66 84 -56 88 -50 82! -53 74!").Light("-61 82! -55 84! -57 80!")
            .On(Tail).Band("-38 20 8 -52 16 5 -60 20 1.5").On(BackArm).Leather("24 24 38 24! 38 6 44 0! 24 0!").On(BackLeg).Leather("-22 24 -8 24! -8 6 -2 0! -22 0!")
            .On(Neck).Band("26 26 18 40 32 14 46 46 13").Cut(0.7f, "34 24 38 36").Cut(0.7f, "41 29 38 42")
            .On(Trunk).Leather("-46 22 -44 40 -26 58 0 64 24 56 38 38 38 22 20 14 -24 14").Leather("-44 24! 38 24! 36 16 16 12 -24 12 -42 16")
                .Cut(0.9f, "-14 61! -20 46! -8 38! 8 38! 18 47! 12 61!").Cut(0.9f, "-20 46! -38 44!").Cut(0.9f, "18 47! 34 43!").Cut(0.9f, "-8 38! -12 25!")
                .Cut(0.9f, "8 38! 12 25!").Pane("0 54 6 49 0 43 -6 49").PaneDisc(-24, 36, 3).PaneDisc(24, 36, 3)
            .On(Leg).Leather("-36 24 -18 24! -18 7 -10 0! -36 0!").Cut(0.7f, "-18 4 -18 0").Cut(0.7f, "-24 4 -24 0").On(Arm).Leather("12 24 30 24! 31 7 40 0! 13 0!")
                .Cut(0.7f, "31 4 31 0").Cut(0.7f, "25 4 25 0")
            .On(Jaw).Leather("44 46! 50 38 62 40! 60 45!").Stick(0.9f, "52 41 52 30").Stick(0.9f, "56 41 57 31")
            .On(Head).Leather("38 48 40 58 48 62 58 59 66 52! 65 46! 52 45 44 42").Light("50 57! 57 56! 55 53 50 53.4").Leather("38 62! 40 72 48 76 56 72 60 62! 48 65")
                .Leather("38 66! 24 70! 24 66! 38 62!").Leather("60 66! 74 70! 74 66! 60 62!").PaneDisc(49, 68, 2),
    };

    /// <summary>He died in the snow and has not noticed. The arms are stiff, the knees too.</summary>
    public static readonly FigureKind FrozenCorpse = new()
    {
        Blow = Blows.Frost,
        Walk = Drifter.Hop, Attack = Drifter.Swoop,
        Cutout = new Cutout { Height = 106, Accent = Color.FromHex("#F7CF5A") }
            .Joint(Trunk, Root, 0, 42).Joint(Head, Trunk, 2, 76).Soft(Skirt, Trunk, 0, 46, 0, -28).Joint(Spare, Head, 10, 88).Joint(Leg, Root, 5, 40)
                .Joint(BackLeg, Root, -6, 40).Joint(Arm, Trunk, -3, 68).Joint(Hand, Arm, 18, 66).Joint(BackArm, Trunk, 6, 70).Joint(BackHand, BackArm, 26, 72)
            .On(BackArm).Leather("2 75! 28 77! 28 64! 6 64!").On(BackHand).Leather("26 75 33 74 44 78! 38 72 46 70! 36 68 27 67")
            .On(BackLeg).Limb(-6, 40, 11, -7, 8, 9).Leather("-12 8 -2 8! 4 0! -12 0!").On(Leg).Limb(5, 40, 11, 5, 8, 9.5f).Leather("0 8 10 8! 17 0! 0 0!")
            .On(Skirt).Leather("-13 50! 13 50! 17 20! 8 23! 0 18! -8 23! -17 20!").Cut(0.8f, "-5 48 -7 24").Cut(0.8f, "5 48 7 24").Pane("-14 26! 15 26! 16 22! -16 22!")
            .On(Trunk).Leather("-15 72 -13 58 -14 46! 14 46! 13 58 16 72 8 78 -8 78").PaneDisc(0, 60, 6.4f).Ring(0.7f, 0, 60, 8.6f).Cut(0.8f, "-13 50 13 50")
                .Light("-12 46! -10 38! -8 46!").Light("4 46! 6 40! 8 46!")
            .On(Head).Leather("-8 92 -8 80 -1 74 9 75 12 81! 15 83! 12.5 85 13 93").Light("7 82! 12 82! 11 76! 10 80! 8 77!").Light("7 89! 12 88.6! 10 86.4!")
                .Leather("-11 91! -9 101 2 106 13 101 15 91! 2 94").Leather("-14 92! 18 92! 17 88.6! -13 88.6!").Light("0 105! 2 114! 4 105!")
            .On(Spare).Pane("8 92! 15 92! 16 72! 9.5 72!").Cut(0.5f, "10 89 14 86 10 83 14 79 11 76")
            .On(Arm).Leather("-8 74! 18 73! 20 59! -4 60!").Cut(0.7f, "15 71 16 60").On(Hand).Leather("18 71 26 70 37 74! 31 68 39 66! 29 63 19 62")
                .Light("37 74! 40 75! 36 72.4!").Light("39 66! 42.4 66.4! 38 67.6!"),
    };

    /// <summary>
    /// Trunk and Tail each write the same string twice, once for Band and once for Plates, so that
    /// the shell plates lie along the body they cover. Edit both copies together, or the plates
    /// leave the body. The spear repeats its grip in the same way: Weapon joint at -8, 42, shaft
    /// along x -8, and a disc on Hand at -8, 42. Height is 96, yet the spear tip reaches 106 and
    /// one feeler 116, so do not take Height for the outer bounds of the drawing. The feelers are
    /// two sticks on the soft Hair joint and trail together.
    /// </summary>
    public static readonly FigureKind Shrimp = new()
    {
        Blow = Blows.Stab,
        Attack = Golem.Thrust, Walk = Drifter.Hop,
        Cutout = new Cutout { Height = 96, Accent = Color.FromHex("#FFA88A") }
            .Joint(Trunk, Root, 0, 30).Joint(Head, Trunk, 8, 66).Soft(Tail, Root, -6, 24, -30, -10).Soft(Hair, Head, 16, 84, -40, 14).Joint(Leg, Root, 4, 28)
                .Joint(Foot, Leg, 8, 14).Joint(BackLeg, Root, -4, 28).Joint(BackFoot, BackLeg, -6, 14).Joint(Arm, Trunk, -4, 58).Joint(Hand, Arm, -13, 48)
                .Joint(Weapon, Hand, -8, 42).Joint(BackArm, Trunk, 10, 58).Joint(BackHand, BackArm, 19, 50)
            .On(Hair).Stick(0.9f, "18 84 4 100 -22 104 -44 96").Stick(0.9f, "20 85 16 104 -4 116 -26 116")
            .On(Weapon).Stick(1.5f, "-8 0 -8 88").Leather("-8 106! -4 96 -8 87! -12 96").Pane("-8 88! -15 84 -14 76! -9 81!")
            .On(Tail).Band("-2 26 16 -20 14 12 -34 12 8").Plates(0.8f, 0.98f, "-2 26 16 -20 14 12 -34 12 8").Pane("-32 14! -44 24 -50 16! -46 10 -52 4! -40 4 -32 9!")
            .On(BackArm).Limb(10, 58, 5.5f, 19, 50, 4).On(BackHand).Leather("17 52 24 50 34 56! 28 50 35 46! 26 46 18 47").On(BackLeg).Limb(-4, 28, 7, -6, 14, 4.5f)
                .On(BackFoot).Leather("-9 15 -3 15! 4 0! -6 0!").On(Leg).Limb(4, 28, 7.5f, 8, 14, 5).On(Foot).Leather("5 15 11 15! 18 0! 7 0!")
            .On(Trunk).Band("-2 26 22 -6 44 24 4 62 22").Plates(0.9f, 0.99f, "-2 26 22 -6 44 24 4 62 22").Pane("8 46! 14 42! 10 36! 4 40!")
            .On(Head).Leather("-4 62 -6 76 2 88 16 90 26 82 44 86! 32 76 24 70 18 60 6 56").Cut(0.8f, "0 66 10 70 18 66").Disc(20, 80, 4.4f).LightDisc(21, 81, 2.4f)
                .Stick(0.6f, "24 70 34 66").Stick(0.6f, "22 67 31 60").Leather("0 84 -8 92! 6 90")
            .On(Arm).Limb(-4, 58, 6, -13, 48, 4.6f).On(Hand).Limb(-13, 48, 4.6f, -9, 43, 3.8f).Disc(-8, 42, 2.8f),
    };

    /// <summary>
    /// Bones are Light shapes, while the cape, the cap and the loincloth are Leather. The ribs are
    /// three pairs beside a spine from x -1 to 3, each pair six units below the last and one unit
    /// shorter on both sides: the left ends go -10, -9, -8 and the right ends 12, 11, 10. The eye
    /// is a Shade disc of radius 3.3 with a Pane disc of 1.3 added after it, so the small one
    /// belongs on top. The Weapon joint takes one more argument than the other joints here, -58;
    /// keep it when moving the grip at -8, 48.
    /// </summary>
    public static readonly FigureKind Skeleton = new()
    {
        Blow = Blows.Cut,
        Attack = Golem.Hew, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 98, Accent = Color.FromHex("#7AE0FF") }
            .Joint(Trunk, Root, 0, 44).Joint(Head, Trunk, 2, 76).Joint(Jaw, Head, 5, 80).Soft(Cape, Trunk, -4, 72, -16, -34).Joint(Leg, Root, 4, 43)
                .Joint(Foot, Leg, 8, 24).Joint(BackLeg, Root, -4, 43).Joint(BackFoot, BackLeg, -8, 24).Joint(Arm, Trunk, -8, 69).Joint(Hand, Arm, -16, 56)
                .Joint(Weapon, Hand, -8, 48, -58).Joint(BackArm, Trunk, 9, 69).Joint(BackHand, BackArm, 18, 57)
            .On(Cape).Leather("0 76 -12 72 -22 50 -32 34! -24 34 -24 24! -14 32 -10 22! -4 38 2 56").Cut(0.7f, "-6 70 -18 48 -26 34")
            .On(BackArm).Light("7 71 11 71 20 58 17 55 14 58").On(BackHand).Light("17 59 21 58 28 67 25 69").Light("25 67! 33 74! 28 66!").Light("26 68! 28 77! 23 70!")
            .On(BackLeg).Light("-6 44 -2 44 -6 24 -10 24 -9 34").On(BackFoot).Light("-10 25 -6 25 -6 4! 0 0! -10 0!").On(Leg).Light("2 44 6 44 11 25 7 23 4 33").On(Foot)
                .Light("6.6 25 10.6 25 11 4! 18 0! 7 0!")
            .On(Trunk).Leather("-9 47! -13 32! -6 36 0 30! 6 36 13 32! 9 47!").Light("-1 76! 3 76! 3 46! -1 46!").Light("-1 72 -10 70 -10 67 -1 69")
                .Light("3 72 12 70 12 67 3 69").Light("-1 66 -9 64 -9 61 -1 63").Light("3 66 11 64 11 61 3 63").Light("-1 60 -8 58 -8 55 -1 57")
                .Light("3 60 10 58 10 55 3 57").Light("-9 49 -2 46 4 46 11 49 8 43 -6 43")
            .On(Jaw).Light("2 81! 6 74 14 75! 15 81!").Cut(0.6f, "7 80 7 77").Cut(0.6f, "10.6 80 10.6 77")
            .On(Head).Light("-8 86 -5 97 5 101 14 97 17 89 16 84! 14 80.6 4 80 -3 80").ShadeDisc(9, 89.6f, 3.3f).ShadeDisc(15.4f, 89, 1.6f).PaneDisc(9.6f, 89.6f, 1.3f)
                .Shade("13 85! 15 85! 14 82.6!").Leather("-9 89 -8 100 4 107 15 101 17 93! 5 96").Leather("3 105! 2 114! 8 104!")
            .On(Weapon).Stick(1.8f, "-11 43 -5 53").Leather("-8 53! -3 50! 8 68 18 86 22 98! 12 88 0 72").Cut(0.6f, "-2 56 8 72 17 90")
                .Leather("-13 56! 0 47! 2 50! -11 59!")
            .On(Arm).Light("-10 70 -6 71 -13 57 -17 54 -19 58").On(Hand).Light("-17 58 -13 56 -7 50 -9 47").Disc(-8, 48, 2.6f),
    };

    /// <summary>Hatched too late: the egg outlived the dragon's flesh.</summary>
    public static readonly FigureKind BoneDragon = new()
    {
        Blow = Blows.Claws,
        Stand = Beast.Prowl, Walk = Beast.Trot, Attack = Beast.Bite, Flinch = Beast.Flinch, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 84, Accent = Color.FromHex("#8AF0E0") }
            .Joint(Trunk, Root, 0, 34).Soft(Neck, Trunk, 12, 44, 12, 22).Joint(Head, Neck, 24, 66).Joint(Jaw, Head, 28, 64).Soft(Tail, Trunk, -18, 36, -40, 4)
                .Joint(Leg, Root, 0, 34).Joint(Foot, Leg, 4, 18).Joint(BackLeg, Root, -8, 34).Joint(BackFoot, BackLeg, -8, 18).Joint(Arm, Trunk, 16, 42)
            .On(Tail).Band("-16 36 7 -36 34 5 -54 42 3 -62 50 1").Plates(1, 0.99f, "-16 36 7 -36 34 5 -54 42 3 -62 50 1").Spikes("-58 46 -46 38 -32 36 -18 39", 5)
            .On(BackLeg).Light("-12 36 -4 36 -6 18 -11 18").On(BackFoot).Light("-11 19 -6 19 -10 6! 0 0! -14 0!")
            .On(Trunk).Band("-20 35 12 -2 40 15 16 46 12").Light("-10 38 -12 28 -7 24 -7 36").Light("-2 40 -3 28 2 24 2 38").Light("6 42 6 30 11 27 10 41")
                .PaneDisc(0, 40, 4.4f).Spikes("-18 41 -2 47 14 52", 6)
            .On(Neck).Band("13 44 9 24 54 7 24 66 7").Plates(0.9f, 0.98f, "13 44 9 24 54 7 24 66 7").Spikes("9 48 19 56 20 66", 5)
            .On(Leg).Light("-5 37 5 37 8 20 3 17 -1 24").On(Foot).Light("2 20 7 20 3 7! 16 0! 8 2! 4 0! -3 0!").On(Arm)
                .Light("14 42 18 42 26 32! 22 34! 20 28! 18 34! 14 30!")
            .On(Jaw).Light("26 65! 32 56 48 57! 46 62!").Cut(0.6f, "34 62 34 58").Cut(0.6f, "39 62 39 58").Cut(0.6f, "44 61 44 58")
            .On(Head).Light("20 66 20 76 28 82 38 79 46 74 56 70! 55 65! 42 64 30 63").ShadeDisc(35, 74, 3.4f).PaneDisc(35.6f, 74, 1.5f).Shade("50 69! 53 69! 52 67!")
                .Light("24 78! 8 88! 20 74!").Light("30 81! 22 94! 36 80!").Light("50 66! 51 61! 52.6 66!").Light("44 65! 45 60.6! 46.4 65!"),
    };

    /// <summary>A little light with wings that looks after its hero.</summary>
    public static readonly FigureKind Fairy = new()
    {
        Stand = Drifter.Flap, Walk = Drifter.Fly, Attack = Drifter.Dive, Flinch = Drifter.Flinch, Fall = Drifter.Drop,
        Cutout = new Cutout { Height = 110, Accent = Color.FromHex("#FFE48A") }
            .Joint(Trunk, Root, 0, 46).Joint(Head, Trunk, 3, 74).Soft(Wing, Trunk, -4, 66, -32, 26).Soft(BackWing, Trunk, 2, 66, -10, 36).Joint(Leg, Trunk, 0, 46)
                .Joint(Arm, Trunk, 2, 66).Joint(Spare, Arm, 22, 68)
            .On(BackWing).Pane("0 66 -2 88 4 108 14 112 18 98 10 76").Cut(0.7f, "3 68 8 88 10 106")
            .On(Leg).Limb(0, 48, 8, -8, 26, 5).Limb(4, 48, 8, 0, 24, 5)
            .On(Trunk).Leather("-10 70 -6 56 -14 40! -6 42 0 36! 6 42 13 39! 8 56 13 70 2 74").PaneDisc(2, 62, 3)
            .On(Head).Leather("-11 86 -9 99 3 104 14 99 16 88 14 78 2 74 -8 78").Light("7 90 12 90 12 84 7 84")
                .Leather("-12 88 -12 102 0 110 14 104 17 94! 6 98 -2 92 -6 80").PaneDisc(-10, 104, 4)
            .On(Arm).Limb(2, 66, 6, 20, 67, 4.4f).On(Spare).Light("24 78! 26 71! 33 69! 26 67! 24 60! 22 67! 15 69! 22 71!")
            .On(Wing).Pane("-2 66 -16 84 -38 96 -50 88 -44 72 -20 60").Pane("-4 60 -22 56 -36 44 -28 36 -12 44").Cut(0.8f, "-5 66 -24 78 -42 86")
                .Cut(0.6f, "-6 58 -20 50 -30 42"),
    };

    /// <summary>
    /// Four-legged like the wolf, with legs on Root and the far pair set 6 and 7 units ahead of the
    /// near one. The brush is a Band of four threes whose thickness goes 8, 17, 16, 2, so it swells
    /// quickly and closes to a tip at -42, 74; the Pane over its end must follow if that tip moves.
    /// The front leg's Limb ends at 13, 12, exactly on the Hand joint, so the paw turns at the end
    /// of the leg. No Blow is given, so it keeps the one FigureKind starts with. The higher ear
    /// ends at 78, the same as Height.
    /// </summary>
    public static readonly FigureKind FoxCub = new()
    {
        Stand = Beast.Prowl, Walk = Beast.Gallop, Attack = Beast.Pounce, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 78, Accent = Color.FromHex("#FFE0B0") }
            .Joint(Trunk, Root, 0, 30).Joint(Neck, Trunk, 16, 36).Joint(Head, Neck, 22, 46).Soft(Tail, Trunk, -22, 32, -30, 26).Joint(Arm, Root, 12, 26)
                .Joint(Hand, Arm, 13, 12).Joint(BackArm, Root, 18, 26).Joint(BackHand, BackArm, 21, 12).Joint(Leg, Root, -16, 28).Joint(Foot, Leg, -19, 13)
                .Joint(BackLeg, Root, -9, 26).Joint(BackFoot, BackLeg, -10, 12)
            .On(Tail).Band("-20 32 8 -38 38 17 -48 56 16 -42 74 2").Pane("-55 58! -48 54! -41 60! -40 68 -42 75! -52 68")
            .On(BackArm).Limb(18, 28, 7, 21, 12, 5).On(BackHand).Leather("18 13 24 13! 28 0! 18 0!").On(BackLeg).Limb(-9, 28, 8, -10, 12, 5).On(BackFoot)
                .Leather("-13 13 -7 13! -2 0! -13 0!")
            .On(Trunk).Leather("-26 34 -22 22 -4 20 14 20 22 30 20 42 4 45 -16 43").On(Leg).Leather("-25 35 -11 34 -12 22 -16 13! -22 13! -25 24").On(Foot)
                .Leather("-22 14 -16 14! -9 0! -22 0!").On(Arm).Limb(12, 28, 8, 13, 12, 5.4f).On(Hand).Leather("10 13 16 13! 21 0! 10 0!")
            .On(Neck).Pane("12 42 18 48 26 44 24 32! 20 34 17 26! 13 34")
            .On(Head).Leather("10 50 14 62 26 64 36 56 48 50! 45 46 32 43 18 42").Leather("12 58 10 76! 22 63").Leather("23 63 28 78! 32 60").Pane("13 60! 13 71! 19 63!")
                .Light("30 56! 36 54.6! 33 52 29.4 52.6").Shade("45.4 50.4 48.4 50 46.8 48"),
    };
}
