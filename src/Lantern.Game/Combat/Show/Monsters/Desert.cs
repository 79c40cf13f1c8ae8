/*
 * Defines the desert monsters as static data: a cutout drawn from joints and shapes, a blow
 * effect, and moves borrowed from Creeper, Drifter, Beast and Golem. A cutout first declares its
 * joints, each with a parent and a pivot, and then draws; On selects the joint that carries the
 * shapes after it, until the next On. Pivots and shapes share one coordinate system with the
 * ground at y 0, so moving a joint means moving its shapes and the joints below it as well. The
 * moves address joints by name, so a figure's joints must suit the moves it borrows.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Heat, tombs and false cities.</summary>
static class Desert
{
    /// <summary>
    /// Arm, Hand, Leg, Foot and their Back twins are eight separate legs here, each hung straight
    /// on Trunk rather than chained, as on the Spider, which shares these Creeper moves. The far
    /// legs are thinner, 1.6 against 2.1, and end at y 2 to 4 instead of 0. The claws are chains:
    /// Weapon carries Spare, and BackWeapon carries SpareTip. Band lists x, y and width in threes;
    /// the tail's last three, -15 61 8, end beside the pivot of TailTip at (-14, 60). Plates
    /// repeats the tail's list, so edit both or the plates leave the tail.
    /// </summary>
    public static readonly FigureKind Scorpion = new()
    {
        Blow = Blows.Stab,
        Stand = Creeper.Crouch, Walk = Creeper.Scuttle, Attack = Creeper.Snap, Flinch = Creeper.Flinch, Fall = Creeper.Fall,
        Cutout = new Cutout { Height = 74, Accent = Color.FromHex("#FF7A3A") }
            .Joint(Trunk, Root, 0, 16).Soft(Tail, Trunk, -24, 18, -8, 40).Joint(TailTip, Tail, -14, 60).Joint(Weapon, Trunk, 24, 18).Joint(Spare, Weapon, 42, 26)
                .Joint(BackWeapon, Trunk, 20, 20).Joint(SpareTip, BackWeapon, 34, 34)
            .Joint(Arm, Trunk, 12, 14).Joint(Hand, Trunk, 4, 14).Joint(Leg, Trunk, -6, 14).Joint(Foot, Trunk, -14, 14).Joint(BackArm, Trunk, 16, 16)
                .Joint(BackHand, Trunk, 8, 16).Joint(BackLeg, Trunk, -2, 16).Joint(BackFoot, Trunk, -10, 16)
            .On(BackWeapon).Band("18 18 5 26 26 5 34 34 7").On(SpareTip).Leather("30 32 38 30 48 34 56 44! 46 42 44 45! 52 52! 40 50 32 42").On(BackArm)
                .Stick(1.6f, "16 16 24 26 32 4").On(BackHand).Stick(1.6f, "8 16 12 28 20 2").On(BackLeg).Stick(1.6f, "-2 16 -4 28 2 2").On(BackFoot)
                .Stick(1.6f, "-10 16 -18 26 -18 2")
            .On(Tail).Band("-18 17 13 -32 22 12 -40 34 11 -38 48 10 -28 58 9 -15 61 8").Plates(0.7f, 0.99f, "-18 17 13 -32 22 12 -40 34 11 -38 48 10 -28 58 9 -15 61 8")
            .On(TailTip).Leather("-18 56 -18 66 -8 68 0 62 4 50! -4 56 -10 54").Light("-2 58 2 52! 0 60")
            .On(Trunk).Leather("-28 16 -20 8 0 6 20 8 30 16 24 24 6 28 -14 27").Cut(0.7f, "-16 26 -14 17 -16 9").Cut(0.7f, "-5 28 -3 17 -5 7").Cut(0.7f, "7 28 9 17 7 7")
                .Pane("16 23 20 18 16 13 12 18").LightDisc(25, 20, 1.5f).LightDisc(22, 23, 1.1f).Leather("27 15! 33 14 32 9! 26 11!")
            .On(Arm).Stick(2.1f, "12 14 24 24 32 0").On(Hand).Stick(2.1f, "4 14 10 26 16 0").On(Leg).Stick(2.1f, "-6 14 -10 26 -8 0").On(Foot)
                .Stick(2.1f, "-14 14 -26 24 -28 0")
            .On(Weapon).Band("22 16 6 32 20 6 42 26 8").On(Spare).Leather("38 22 50 20 62 26 72 38! 58 36 55 38! 66 47! 50 46 40 36").Cut(0.7f, "44 26 54 30"),
    };

    /// <summary>It swims in the sand; only what is above shows.</summary>
    public static readonly FigureKind Python = new()
    {
        Blow = Blows.Claws,
        Stand = Creeper.Coil, Walk = Creeper.Slither, Attack = Creeper.Lunge, Flinch = Creeper.Flinch, Fall = Creeper.Slump,
        Cutout = new Cutout { Height = 80, Accent = Color.FromHex("#FFC24A") }
            .Joint(Trunk, Root, 0, 2).Soft(Neck, Trunk, 14, 4, 6, 48).Joint(Head, Neck, 22, 60).Joint(Jaw, Head, 22, 58).Soft(Tail, Trunk, -40, 2, -10, 26)
            .On(Tail).Band("-38 -1 11 -42 12 9 -50 22 6 -58 27 1.5").Pane("-45 17 -42 13 -45 10 -48 13")
            .On(Trunk).Leather("-34 0! -32 16 -18 25 -4 16 -2 0! -11 0! -12 9 -18 13 -24 9 -25 0!").Pane("-18 23 -15 19 -18 15 -21 19").Pane("-29 14 -27 11 -29 7 -31 11")
                .Pane("-8 14 -6 10 -8 7 -10 11")
            .On(Neck).Band("12 -1 15 8 18 15 14 34 14 24 48 13 26 60 13").Plates(0.7f, 0.4f, "12 -1 15 8 18 15 14 34 14 24 48 13 26 60 13").Pane("5 21 8 17 5 13 3 17")
                .Pane("12 36 15 32 12 28 9 32").Pane("20 50 22 46 19 43 17 46")
            .On(Jaw).Stick(0.8f, "34 55 44 53 48 56").Stick(0.8f, "44 53 48 50").Leather("18 60! 24 51 40 51! 36 57!").Light("34 56.5! 35.5 52.5! 37 56!")
            .On(Head).Leather("12 60 14 71 24 77 36 74 48 64! 42 58 28 57").Light("28 71 33 69 31 65.5 27 67").Light("42 60! 43.5 55! 45 61.5!").Cut(0.7f, "16 68 22 73")
                .Leather("18 74! 10 82! 20 80 26 76!")
            .On(Root).Leather("-40 0! -34 4 -28 2 -20 5 -10 2 0 5 10 3 18 5 26 0!").Cut(0.6f, "-30 2 -22 3").Cut(0.6f, "2 3 10 2"),
    };

    /// <summary>A shell that breathes out cities that are not there.</summary>
    public static readonly FigureKind Mirage = new()
    {
        Blow = Blows.Ghost,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Drifter.Swoop, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 98, Accent = Color.FromHex("#F2A8D8") }
            .Soft(Tail, Root, 0, 40, -6, -36).Soft(Hair, Root, 0, 70, 0, 26).Joint(Arm, Root, -10, 52).Joint(BackArm, Root, 12, 52).Joint(Head, Root, 2, 62)
            .On(Hair).Pane("-20 74 -26 80 -22 88 -10 90 0 96 12 92 24 88 24 79 16 73").Light("-14 78! -14 84! -10 88! -6 84! -6 78!")
                .Light("-3 77! -3 88! 2 94! 7 88! 7 77!").Light("10 78! 10 83! 14 87! 18 83! 18 78!").Shade("-22 77! 22 77! 20 73! -20 73!")
            .On(BackArm).Leather("8 56 20 56 32 62! 28 54 34 50! 22 46 10 46")
            .On(Tail).Leather("-15 48 -20 34 -12 24 -22 16 -32 18! -24 8 -14 8 -4 12! 0 4 10 6! 8 16 18 26 17 40 14 48").Cut(0.8f, "-8 42 -10 30 -4 20 -12 12")
                .Cut(0.8f, "6 42 10 30 4 20").Pane("0 36 4 30 0 24 -4 30")
            .On(Root).Leather("-15 66 -18 54 -14 42 14 42 18 54 16 66").Cut(0.8f, "-10 62 0 52 -8 44").Cut(0.8f, "10 62 4 52 10 44")
            .On(Head).Leather("-10 62 -11 72 -2 78 9 76 13 69 12 66! 15 63! 12 61 9 56 -2 55").Light("6 70! 12 70! 10 66.5 7 67").Cut(0.8f, "5 60 11 61")
                .Cut(0.6f, "-6 73 0 68")
            .On(Arm).Leather("-6 56 -18 55 -28 60! -25 52 -32 48! -20 45 -8 46"),
    };

    /// <summary>Antlers, tongue and all: it has bitten grave robbers for a thousand years.</summary>
    public static readonly FigureKind TombGuardian = new()
    {
        Blow = Blows.Claws,
        Stand = Beast.Prowl, Walk = Beast.Plod, Attack = Beast.Pounce, Cast = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 104, Accent = Color.FromHex("#4AD0B8") }
            .Joint(Trunk, Root, -4, 38).Joint(Neck, Trunk, 16, 52).Joint(Head, Neck, 22, 68).Joint(Jaw, Head, 22, 66).Soft(Tail, Trunk, -32, 42, -10, 26)
                .Soft(Hair, Neck, 10, 62, -16, -8).Soft(Cape, Trunk, 4, 56, -24, 30)
            .Joint(Arm, Root, 14, 38).Joint(Hand, Arm, 18, 18).Joint(BackArm, Root, 22, 36).Joint(BackHand, BackArm, 28, 18).Joint(Leg, Root, -24, 34)
                .Joint(Foot, Leg, -26, 16).Joint(BackLeg, Root, -14, 32).Joint(BackFoot, BackLeg, -12, 16)
            .On(Tail).Band("-30 42 8 -40 52 7 -38 64 6 -46 74 5").Pane("-46 70! -56 76 -54 88! -48 82 -44 90! -40 80 -34 80! -40 72")
            .On(BackArm).Limb(22, 38, 10, 28, 18, 7).On(BackHand).Leather("24 20 32 20! 33 6 40 0! 24 0!").On(BackLeg).Limb(-14, 34, 12, -12, 16, 8).On(BackFoot)
                .Leather("-16 18 -8 18! -7 5 0 0! -17 0!")
            .On(Cape).Pane("8 58 -6 66 -22 78 -34 92! -30 76 -40 74! -26 66 -30 58! -12 56 4 50").Cut(0.6f, "2 57 -14 66 -28 82").Cut(0.6f, "-2 54 -18 60 -32 70")
            .On(Trunk).Leather("-36 40 -34 26 -20 20 0 22 18 26 28 40 26 56 12 62 -10 54 -28 50").Cut(0.8f, "-26 46 -16 36 -18 24").Cut(0.8f, "12 58 20 44 14 30")
                .Pane("-8 46 -3 40 -8 34 -13 40").Pane("4 48 8 43 4 37 0 43")
            .On(Leg).Leather("-34 40 -18 40 -14 28 -20 16! -30 16! -35 28").Cut(0.7f, "-30 34 -22 30 -24 20").On(Foot).Leather("-30 18 -20 18! -19 6 -10 0! -31 0!")
                .Cut(0.6f, "-20 4 -20 0").Cut(0.6f, "-15 3 -15 0")
            .On(Arm).Leather("6 46 22 46 26 32 22 18! 12 18! 8 32").On(Hand).Leather("12 20 22 20! 23 6 32 0! 12 0!").Cut(0.6f, "22 4 22 0").Cut(0.6f, "27 3 27 0")
            .On(Hair).Leather("18 78 6 80 -8 74! 2 70 -10 62! 4 60 -4 50! 10 52 20 58")
            .On(Neck).Leather("8 54 12 68 20 78 32 74 32 60 26 48")
            .On(Jaw).Pane("36 58! 44 52 44 40! 40 36 37 42 36 50 32 58!").Leather("20 66! 26 55 44 56! 40 64!").Light("38 62! 40 57! 42 62!")
                .Light("32 61.5! 33.5 57.5! 35 61.5!")
            .On(Head).Leather("14 70 16 86 28 92 40 88 50 80 52 72! 46 66 32 64 20 64").Light("32 84 40 83 39 77 33 77").Shade("36 82 38 80 36 78 34.5 80")
                .Light("44 68! 46 62! 48 69!").Cut(0.9f, "42 76 47 78 51 75").Cut(0.7f, "18 82 24 74 22 66")
            .Band("20 88 5 14 98 4.5 4 104 4 0 116 2").Band("10 101 3.5 -4 104 2.6 -10 112 1").Band("32 90 5 36 102 4.5 46 108 4 48 120 2")
                .Band("40 105 3.5 54 106 2.6 60 114 1"),
    };

    /// <summary>
    /// Limbs meet at the pivots: Arm's limb ends at (-20, 55) with width 9, where the Hand joint
    /// sits and Hand's limb begins with the same width, so the elbow stays closed when it bends.
    /// Moving it means changing all three places. The weapon hangs on Hand and is drawn upright at
    /// x -18, through the hand's pivot. The skirt reaches up to y 48 and the torso down to 45, and
    /// this overlap covers the seam. Height is 100 although the topknot reaches 110 and the weapon
    /// 112, so it isn't the figure's outer bound.
    /// </summary>
    public static readonly FigureKind ClaySoldier = new()
    {
        Blow = Blows.Stab,
        Walk = Golem.Trudge, Attack = Golem.Thrust, Strike = Golem.Smash, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 100, Accent = Color.FromHex("#F0B45A") }
            .Joint(Trunk, Root, 0, 42).Joint(Head, Trunk, 2, 76).Joint(Leg, Root, 7, 40).Joint(Foot, Leg, 10, 22).Joint(BackLeg, Root, -7, 40)
                .Joint(BackFoot, BackLeg, -10, 22)
            .Joint(Arm, Trunk, -13, 69).Joint(Hand, Arm, -20, 55).Joint(Weapon, Hand, -18, 46).Joint(BackArm, Trunk, 15, 69).Joint(BackHand, BackArm, 21, 54)
            .On(Weapon).Stick(1.7f, "-18 2 -18 92").Leather("-18 112! -13 100 -18 90! -23 100").Leather("-18 92! -8 94 -6 84! -12 87 -18 86!")
            .On(BackArm).Limb(15, 69, 11, 21, 54, 8).On(BackHand).Limb(21, 54, 8, 24, 42, 6.5f).Disc(24.5f, 40, 4)
            .On(BackLeg).Limb(-7, 40, 13, -10, 22, 10).On(BackFoot).Leather("-16 24 -5 24! -5 6! 0 0! -17 0!").On(Leg).Limb(7, 40, 13.5f, 10, 22, 11).On(Foot)
                .Leather("4 24 16 24! 16 6! 24 2 24 0! 3 0!").Cut(0.8f, "4 14 16 14")
            .On(Trunk).Leather("-15 48! -18 28! 18 28! 15 48!").Cut(0.7f, "-16 38 16 38").Cut(0.7f, "-9 47 -10 29").Cut(0.7f, "0 47 0 29").Cut(0.7f, "9 47 10 29")
            .Leather("-18 74 -14 60 -14 45! 14 45! 15 60 19 74 10 80 -9 80").Cut(0.7f, "-15 68 16 68").Cut(0.7f, "-14 60 15 60").Cut(0.7f, "-14 52 14 52")
                .Cut(0.7f, "-7 78 -6 46").Cut(0.7f, "1 79 1 46").Cut(0.7f, "8 78 8 46").Light("-2 74! 6 66! 2 58! 8 50! 0 60! 3 67!")
            .On(Head).Leather("-9 92 -10 80 -4 73 8 73 12 80! 15 82! 12 85 12 94 3 98").Light("6 87! 12 88! 11 84.5 7 84.5").Cut(0.8f, "6 78 12 78.5")
                .Cut(0.7f, "-8 90 2 91 12 91").Leather("-8 96 -10 104 -2 110 5 106 5 97").Cut(0.6f, "-9 100 4 101").Cut(0.7f, "-4 88! -1 83! -4 78!")
            .On(Arm).Limb(-13, 69, 12, -20, 55, 9).Cut(0.7f, "-22 62 -12 60").On(Hand).Limb(-20, 55, 9, -18, 46, 7).Disc(-18, 45, 4.2f),
    };

    /// <summary>
    /// The legs hang on Trunk, not on Root, so they travel with the body, and their lowest point is
    /// y 16: the bird is drawn already in the air. Each wing is soft, with a pivot and a direction
    /// along its shape: Wing runs from (2, 56) by (-26, 28) to (-24, 84), and BackWing from (8, 56)
    /// by (-4, 34) to (4, 90). If a wing is redrawn, its direction should be adjusted to match.
    /// Neck, Head and Jaw form a chain, so a turn of the neck takes the beak along, and the neck's
    /// band ends at (24, 62), close to the head's pivot.
    /// </summary>
    public static readonly FigureKind Vulture = new()
    {
        Blow = Blows.Claws,
        Stand = Drifter.Flap, Walk = Drifter.Fly, Attack = Drifter.Dive, Flinch = Drifter.Flinch, Fall = Drifter.Drop,
        Cutout = new Cutout { Height = 84, Accent = Color.FromHex("#F06A4A") }
            .Joint(Trunk, Root, 0, 46).Joint(Neck, Trunk, 14, 50).Joint(Head, Neck, 26, 62).Joint(Jaw, Head, 32, 61).Soft(Tail, Trunk, -18, 44, -22, -8)
                .Soft(Wing, Trunk, 2, 56, -26, 28).Soft(BackWing, Trunk, 8, 56, -4, 34).Joint(Leg, Trunk, -2, 36).Joint(BackLeg, Trunk, 5, 36)
            .On(BackWing).Leather("14 54 16 70 12 88 2 100! 2 90 -6 92! -2 80 -10 80! -2 68 0 56").Cut(0.6f, "10 56 8 74 4 90").Cut(0.6f, "6 56 2 70 -4 80")
            .On(BackLeg).Stick(1.5f, "5 38 9 28 8 22").Stick(1.1f, "8 22 13 20").Stick(1.1f, "8 22 5 18").On(Tail)
                .Leather("-14 50 -26 48 -44 42! -36 38 -42 32! -30 34 -30 28! -14 38").Cut(0.6f, "-18 44 -36 41")
            .On(Trunk).Leather("-22 46 -14 36 2 32 16 38 20 50 12 58 -6 56").Cut(0.7f, "0 36 6 44 2 54").Pane("10 52 13 48 10 43 7 48")
            .On(Neck).Band("14 50 8 22 54 6 24 62 6").Light("8 58! 12 62 18 58! 20 64 25 57! 26 52 20 46! 14 44 8 50")
            .On(Jaw).Leather("28 61! 36 57 42 56! 38 61!").On(Head).Leather("20 64 24 71 32 71 38 67 46 58! 44 57 40 60 32 59 24 59")
                .Light("30 67.5 33.5 66.5 32 64 29.5 65")
            .On(Wing).Leather("10 58 -4 68 -20 86 -38 96! -34 86 -46 86! -38 76 -48 72! -36 66 -42 58! -24 56 -8 48").Cut(0.7f, "2 58 -16 72 -34 90")
                .Cut(0.7f, "-2 55 -20 65 -40 80").Cut(0.6f, "-6 52 -22 58 -40 68")
            .On(Leg).Stick(1.7f, "-2 38 2 28 0 20").Stick(1.2f, "0 20 6 18").Stick(1.2f, "0 20 -3 16"),
    };
}
