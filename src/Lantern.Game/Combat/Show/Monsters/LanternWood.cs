/*
 * Holds the wood's monsters as ready-made data, each a blow, some moves and a jointed cutout built
 * in one chain. Moves are matched to the body: the legless figures float with Drifter, the
 * four-legged one uses Beast, and the upright walkers use Golem or Walker, while Golem's Claw and
 * Conjure are also lent to the others where hands are needed. Joint names act as slots rather than
 * descriptions: Hair carries branches on one figure, Cape a third tail on another, and Spare
 * either a flame or a mask. Check what is drawn after On before changing a slot, since its parent
 * decides what it moves with.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Where lamps burn that nobody holds.</summary>
static class LanternWood
{
    /// <summary>
    /// There is no Head joint: the eyes are drawn on Trunk, and only the glowing mouth sits apart,
    /// on a Jaw whose parent is Trunk, so it can move while the eyes stay with the bark. Hair holds
    /// the branches and is listed before Trunk, which hides their thick ends around y 80 behind the
    /// top of the trunk. Each branch is a Band of x, y and width triples; the first thins from 9 at
    /// -8,78 to 2 at -42,98. Leaves are separate Pane shapes placed at branch ends, so moving a
    /// branch means moving its leaves. They rise to 130, well past the Height of 110.
    /// </summary>
    public static readonly FigureKind TreeDemon = new()
    {
        Blow = Blows.Thorn,
        Walk = Golem.Trudge, Attack = Golem.Claw, Cast = Golem.Conjure, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 110, Accent = Color.FromHex("#E8F06A") }
            .Joint(Trunk, Root, 0, 26).Joint(Leg, Root, 9, 26).Joint(Foot, Leg, 12, 14).Joint(BackLeg, Root, -9, 26).Joint(BackFoot, BackLeg, -13, 14)
                .Joint(Arm, Trunk, -14, 66).Joint(Hand, Arm, -32, 54).Joint(BackArm, Trunk, 16, 66).Joint(BackHand, BackArm, 34, 62).Soft(Hair, Trunk, 0, 80, 0, 30)
                .Joint(Jaw, Trunk, 4, 50)
            .On(BackArm).Band("12 66 10 24 70 7 36 62 6").On(BackHand).Leather("32 66 40 68 50 78! 46 66 56 66! 46 60 52 52! 40 55 33 58")
            .On(BackLeg).Limb(-9, 28, 14, -13, 14, 12).On(BackFoot).Leather("-20 16 -7 16! -4 6 4 0! -5 3 -9 0! -14 4 -19 0! -24 4 -32 0! -22 8").On(Leg)
                .Limb(9, 28, 14, 12, 14, 13).On(Foot).Leather("5 16 19 16! 21 7 30 0! 21 3 16 0! 11 4 6 0! 2 3 -4 0! 4 8")
            .On(Hair).Band("-8 78 9 -16 92 7 -30 100 5 -42 98 2").Band("-18 94 5 -22 106 4 -18 118 1.5").Band("8 78 9 12 94 7 8 108 5 14 122 1.5")
                .Band("14 96 5 28 104 4 42 104 1.5").Band("0 80 8 -4 98 5 -2 112 1.5").Pane("-40 100 -48 104 -46 92! -40 94").Pane("-18 114 -24 120 -16 126! -13 118")
                .Pane("12 118 6 126 16 130! 20 122").Pane("38 106 46 112 50 102! 42 100")
            .On(Trunk).Leather("-20 80 -17 64 -20 46 -18 28 -10 20! -4 26 2 19! 8 26 14 20! 19 30 20 48 17 64 22 80 8 84 -8 84").Cut(0.8f, "-13 78 -11 62 -14 46 -12 30")
                .Cut(0.8f, "15 78 12 66 15 46 13 30").Cut(0.7f, "-4 30 -6 40").Cut(0.7f, "5 28 6 38")
            .Light("-8 70! 0 66! -2 60 -7 62").Light("14 72! 5 66! 7 60 13 62")
            .On(Jaw).Light("-10 52! -6 46! -3 50! 0 44! 4 50! 8 44! 11 50! 15 47! 17 54! 12 50 9 55! 5 51 1 56! -2 51 -6 56!")
            .On(Arm).Band("-12 66 12 -22 66 8 -33 54 7").Cut(0.7f, "-16 68 -28 62").On(Hand)
                .Leather("-36 58 -28 54! -26 44 -20 36! -29 41 -30 30! -34 40 -40 32! -39 42 -48 40! -42 48"),
    };

    /// <summary>
    /// Every joint hangs straight from Root, and the lantern body is drawn on Root itself, so there
    /// is no Trunk to bend: whatever moves the body carries the arms, mouth, sash and tassel along.
    /// Order matters within the body. The dark outline comes first, then a Pane set about 4 units
    /// inside it at the sides (24 against 28) to leave a rim, then the ribs as Cuts, then the eyes;
    /// a Pane placed later would cover the ribs. The mouth and its teeth share Jaw, so they shift
    /// as one piece. The claws are drawn on the arms, as there are no hand joints.
    /// </summary>
    public static readonly FigureKind LanternGhost = new()
    {
        Blow = Blows.Fire,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Drifter.Swoop, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 94, Accent = Color.FromHex("#FF6A3A") }
            .Soft(Tail, Root, 0, 24, 0, -22).Joint(Jaw, Root, 0, 44).Soft(Sash, Root, 4, 46, 18, -24).Joint(Arm, Root, -20, 54).Joint(BackArm, Root, 22, 54)
            .On(Tail).Stick(0.8f, "0 26 0 16").Pane("-4 18! 4 18! 7 2! 3 5! 0 0! -3 5! -7 2!").Cut(0.4f, "-1 16 -2 5").Cut(0.4f, "1 16 2 5")
            .On(BackArm).Stick(1.3f, "20 54 30 56 36 48").Leather("34 50 40 50 44 44! 38 44 38 38! 34 43")
            .On(Root).Leather("-10 88! 12 88! 12 82! -10 82!").Stick(1, "1 88 1 94").Leather("-10 82! 12 82! 24 74 28 58 24 40 12 30! -10 30! -22 40 -26 58 -22 74")
                .Pane("-9 79 11 79 21 72 24 58 21 42 11 33 -9 33 -19 42 -22 58 -19 72").Cut(0.7f, "-10 80 -13 57 -10 32").Cut(0.7f, "1 80 1 32")
                .Cut(0.7f, "12 80 15 57 12 32").Cut(0.6f, "-21 66 23 66").Cut(0.6f, "-22 50 24 50").Leather("-10 31! 12 31! 10 25! -8 25!")
            .Shade("4 70! 14 74! 18 64 12 60 5 62").LightDisc(12, 66, 2.4f).Shade("-8 70! -14 72! -16 64 -10 60 -6 63").LightDisc(-11, 66, 2)
            .On(Jaw).Shade("-14 50! 20 52! 16 40 2 36 -10 40").Light("-10 49.5! -7 44! -4 50!").Light("2 50.5! 5 45! 8 51!").Light("12 51! 14 46! 17 51.5!")
            .On(Sash).Pane("0 46! 10 46! 16 36 22 22! 16 18 12 24 6 36").Cut(0.5f, "5 44 12 32 17 22")
            .On(Arm).Stick(1.5f, "-20 54 -30 58 -36 50").Leather("-34 52 -40 53 -46 48! -40 47 -42 40! -36 45"),
    };

    /// <summary>A lady with more tails than she owns up to.</summary>
    public static readonly FigureKind Fox = new()
    {
        Blow = Blows.Fire,
        Walk = Walker.Sweep, Attack = Golem.Claw, Cast = Golem.Conjure,
        Cutout = new Cutout { Height = 108, Accent = Color.FromHex("#FFB06A") }
            .Joint(Trunk, Root, 0, 48).Joint(Head, Trunk, 2, 78).Soft(Skirt, Root, 0, 52, 0, -50).Soft(Tail, Root, -8, 42, -34, 20).Soft(TailTip, Root, -8, 40, -40, -4)
                .Soft(Cape, Root, -8, 44, -20, 40).Soft(Hair, Head, -5, 90, -14, -26).Joint(Leg, Root, 4, 20).Joint(BackLeg, Root, -4, 20)
            .Joint(Arm, Trunk, -5, 71).Joint(Hand, Arm, -10, 56).Joint(BackArm, Trunk, 7, 71).Joint(BackHand, BackArm, 17, 62).Joint(Spare, BackHand, 28, 74)
            .On(Cape).Band("-6 44 7 -16 60 14 -20 78 15 -14 96 8 -6 104 1").Pane("-18 88 -22 80! -14 82! -10 94 -6 104!")
            .On(Tail).Band("-6 42 7 -22 50 14 -38 62 15 -44 80 8 -40 92 1").Pane("-46 76 -46 68! -38 74! -38 82 -40 92!")
            .On(TailTip).Band("-6 38 7 -24 34 13 -42 38 14 -54 50 8 -58 60 1").Pane("-52 50 -46 44! -44 52! -52 56 -58 60!")
            .On(BackArm).Leather("4 75 10 74 18 67 27 68! 26 58 18 48! 12 53 6 62").On(BackHand).Disc(27, 66, 2.6f).On(Spare).Pane("28 70 23 75 24 81 28 90! 33 82 33 75")
                .Light("28 72 26 76 28 82 30.5 77")
            .On(BackLeg).Leather("-6 6 -1 6! 4 0! -6 0!").On(Leg).Leather("2 6 7 6! 13 0! 2 0!")
            .On(Skirt).Leather("-8 54! 8 54! 11 36 18 16 24 2! 12 5 4 1! -6 5 -14 1! -22 5! -15 22 -11 40").Cut(0.7f, "-3 50 -8 28 -12 8").Cut(0.7f, "5 50 9 28 14 8")
                .Cut(1, "-18 12 -6 10 6 11 19 12").Pane("2 34 6 28 2 20 -2 28")
            .On(Trunk).Leather("-10 74 -7 62 -8 50! 8 50! 8 62 11 74 5 79 -4 79").Cut(0.8f, "-4 79 4 67 1 52").Cut(0.8f, "8 78 3 70").Pane("-8 58! 8 58! 8 52! -8 52!")
            .On(Hair).Leather("0 92 -8 92 -15 78 -14 64 -22 52! -10 58 -6 54! -4 68 -1 78")
            .On(Head).Leather("-8 80 -9 91 0 97 9 94 13 88 21 83! 19 80.5 11 78 5 74 -4 75").Light("8 89! 14 88! 12 85.5 9 86").Shade("18.5 83.5 21 83 19.5 81.5")
                .Leather("-8 92 -12 110! 0 97").Pane("-7 94! -9.5 104! -2 97!").Leather("1 96 4 112! 11 93").Pane("3.5 96! 5 106! 9 94!").Cut(0.6f, "11 81 16 81.5")
                .Stick(0.7f, "-14 96 -4 94").PaneDisc(-15, 96, 2)
            .On(Arm).Leather("-9 75 -1 76 0 63 -4 46! -13 42 -19 46! -13 60").Cut(0.8f, "-17 50 -11 47 -4 51").On(Hand).Disc(-11, 43, 2.6f)
                .Light("-13 41! -14 36! -11.5 40!").Light("-11 40.5! -10.5 35.5! -9 40.5!"),
    };

    /// <summary>
    /// Rearing is the Attack here, with no Cast set, so casting is left to FigureKind's own value.
    /// The ball, a disc of radius 7 at 34,6, is drawn on the near Hand and therefore rises with
    /// that paw; give it another owner and it would stay behind. On Head the mane discs come before
    /// the face, so the face overlaps them, and the Rings repeat the centres of the discs they curl
    /// inside, such as 4,76, so move both together. The pupil likewise has to follow the bright eye
    /// shape it sits on. Legs hang from Root, which keeps them independent of the trunk's motion.
    /// </summary>
    public static readonly FigureKind StoneLion = new()
    {
        Blow = Blows.Smash,
        Stand = Beast.Prowl, Walk = Beast.Plod, Attack = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 90, Accent = Color.FromHex("#8FD8E0") }
            .Joint(Trunk, Root, -4, 36).Joint(Neck, Trunk, 14, 50).Joint(Head, Neck, 20, 60).Joint(Jaw, Head, 24, 56).Soft(Tail, Trunk, -32, 44, -6, 28)
            .Joint(Arm, Root, 12, 34).Joint(Hand, Arm, 14, 16).Joint(BackArm, Root, 22, 34).Joint(BackHand, BackArm, 26, 16).Joint(Leg, Root, -24, 32)
                .Joint(Foot, Leg, -26, 15).Joint(BackLeg, Root, -14, 30).Joint(BackFoot, BackLeg, -13, 15)
            .On(Tail).Leather("-30 40 -40 46 -48 60 -42 76 -34 82! -34 72 -26 70! -34 60 -28 52").Cut(0.7f, "-34 46 -40 60 -36 74")
            .On(BackArm).Limb(22, 36, 11, 26, 16, 9).On(BackHand).Leather("20 18 31 18! 32 6 40 4 38 0! 20 0!").On(BackLeg).Limb(-14, 32, 13, -13, 15, 9).On(BackFoot)
                .Leather("-18 17 -8 17! -7 5 0 3 -1 0! -19 0!")
            .On(Trunk).Leather("-36 42 -34 24 -18 18 4 20 20 26 28 42 22 58 4 58 -16 54").Cut(0.8f, "-26 46 -16 36 -18 22").Cut(0.8f, "-6 50 -2 44 -6 38 -12 42 -8 46")
                .Cut(0.8f, "8 40 12 34 8 28")
            .On(Leg).Leather("-35 40 -18 40 -13 28 -20 15! -31 15! -36 28").Cut(0.8f, "-30 34 -24 28 -28 22").On(Foot).Leather("-32 17 -20 17! -19 7 -10 5 -11 0! -33 0!")
                .Cut(0.6f, "-21 5 -21 0").Cut(0.6f, "-16 5 -16 0")
            .On(Arm).Leather("3 42 21 42 25 28 21 15! 9 15! 5 28").On(Hand).Leather("8 17 21 17! 22 7 32 5 31 0! 8 0!").Cut(0.6f, "21 5 21 0").Cut(0.6f, "26 5 26 0")
                .Disc(34, 6, 7).Ring(0.7f, 34, 6, 4)
            .On(Jaw).Leather("22 58! 28 47 44 48! 42 56!").Light("36 54.5! 37.5 50! 39 54.5!").Pane("28 55! 34 52 38 55!")
            .On(Head).Disc(4, 76, 6).Disc(-2, 66, 6.5f).Disc(-2, 54, 6.5f).Disc(4, 44, 6.5f).Disc(14, 82, 6).Disc(14, 40, 6).Disc(25, 82, 5.5f).Ring(0.6f, 4, 76, 2.6f)
                .Ring(0.6f, -2, 66, 2.8f).Ring(0.6f, -2, 54, 2.8f).Ring(0.6f, 4, 44, 2.8f).Ring(0.6f, 14, 82, 2.6f)
            .Leather("6 62 10 76 22 80 36 76 44 68 48 60! 44 55 32 55 22 48 10 48").Light("28 72 36 71 35 64 28 65").ShadeDisc(32.5f, 68, 2)
                .Cut(0.9f, "26 75 32 77 38 73").Cut(0.8f, "38 62 43 65 47 61").Light("40 57! 41.5 52! 43 57!").Cut(0.7f, "14 70 18 62 14 54"),
    };

    /// <summary>She wears a beautiful face. It is not hers, and it slips.</summary>
    public static readonly FigureKind PaintedSkin = new()
    {
        Blow = Blows.Claws,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Golem.Claw, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#FF5A7A") }
            .Joint(Trunk, Root, 0, 50).Joint(Head, Trunk, 2, 80).Soft(Skirt, Root, 0, 54, -8, -50).Soft(Hair, Head, -5, 94, -20, -36).Soft(Sash, Trunk, -6, 64, -32, -8)
                .Soft(Cape, Trunk, 6, 64, 26, -26).Joint(Spare, Head, 13, 88)
            .Joint(Arm, Trunk, -5, 73).Joint(Hand, Arm, -15, 60).Joint(BackArm, Trunk, 8, 73).Joint(BackHand, BackArm, 21, 68)
            .On(Sash).Pane("-2 68 -14 70 -26 62 -40 66 -52 58! -42 56 -36 48! -24 54 -12 58 -2 60")
            .On(Hair).Leather("0 98 -10 96 -20 82 -22 62 -34 44! -22 46 -24 34! -12 46 -6 40! -6 62 -2 80").Cut(0.6f, "-6 92 -16 74 -20 54")
                .Cut(0.6f, "-4 84 -10 66 -12 50")
            .On(BackArm).Leather("4 77 12 76 22 72 30 76! 30 64 24 52! 14 58 7 66").On(BackHand).Leather("26 74 32 74 42 82! 37 74 46 74! 38 70 44 64! 34 67 27 68")
            .On(Skirt).Leather("-8 56! 8 56! 12 38 16 20 8 8 14 -2! 2 4 -4 -4! -10 4 -18 -2! -20 10 -30 8! -20 22 -13 40").Cut(0.7f, "-3 52 -9 30 -14 10")
                .Cut(0.7f, "5 52 8 30 4 12").Pane("-2 38 2 32 -2 24 -6 32").Pane("8 30 11 25 8 19 5 25").Pane("-13 22 -10 17 -13 12 -16 17")
            .On(Trunk).Leather("-10 76 -7 64 -8 52! 8 52! 8 64 12 76 5 81 -4 81").Cut(0.8f, "-4 81 4 68 1 54").Cut(0.8f, "8 80 3 72").Pane("-8 60! 8 60! 8 54! -8 54!")
            .On(Head).Leather("-7 84 -8 95 0 101 10 98 13 92 14 88! 12 86 12 80 5 75 -4 77").Light("6 93! 12 94! 12 89 7 88")
                .Light("3 84! 6 79! 8 84! 10 79! 12 84! 12 86! 4 87!").Cut(0.6f, "2 92 4 86")
            .Leather("-8 94 -8 102 0 108 9 104 13 96! 6 98 2 92 -2 90").Disc(-6, 106, 5).Disc(4, 110, 5).Stick(0.7f, "-14 110 12 106").PaneDisc(-15, 110, 2)
                .PaneDisc(13, 106, 2)
            .On(Spare).Light("13 100 18 98 21 91 20 84 15 77! 12 84 11 92").Shade("14.5 92.5! 19 91.5! 17 90.2! 15 90.5").Pane("14.5 82.5 17 83.5 18.5 82 16.5 80.5")
                .Shade("15 95 18 95.4 15 94.2")
            .On(Arm).Leather("-9 77 -1 78 -1 66 -8 50! -16 48 -22 54! -15 64").Cut(0.8f, "-20 56 -14 52 -8 55").On(Hand)
                .Leather("-20 54 -13 50! -10 42 -6 36! -13 40 -12 32! -16 40 -20 34! -20 42 -26 40! -23 47"),
    };
}
