/*
 * Defines the dragon figures: each FigureKind joins a blow, the moves of Wyrm and a Cutout. A
 * cutout first gets its joints, each hung on a parent, and then its shapes, which go to the joint
 * last chosen with On. Coordinates belong to the whole figure and not to the joint, so moving a
 * joint doesn't move the shapes drawn for it. Old and Jiao both come from Long, while Young and
 * Torch are written out. Young and the two from Long take head, mane and claws from DragonParts;
 * Torch has a face of its own.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Bosses;

/// <summary>All that is long, has horns and comes from above.</summary>
static class Dragons
{
    /// <summary>
    /// The numbers of joints and shapes depend on each other. Soft takes a start and then an
    /// offset: the neck starts at 10 48 and goes on by 10 32, which ends at 20 80, just below the
    /// head's joint at 20 84. DragonHead gets that same 20 84. Each Claw sits where the Band of its
    /// limb ends, as with the front arm, whose last group 16 22 5 matches Claw(16, 22, 1). Whoever
    /// moves one of them must move its partner too.
    /// </summary>
    public static readonly FigureKind Young = new()
    {
        Blow = Blows.Fire,
        Stand = Wyrm.Hang, Walk = Wyrm.Swim, Attack = Wyrm.Bite, Cast = Wyrm.Breathe, Flinch = Wyrm.Flinch, Fall = Wyrm.Fall,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#FFA23A") }
            .Joint(Trunk, Root, 0, 40).Soft(Neck, Trunk, 10, 48, 10, 32).Joint(Head, Neck, 20, 84).Joint(Jaw, Head, 24, 81).Soft(Hair, Head, 14, 88, -24, 0)
                .Soft(Tail, Trunk, -16, 34, -34, 20).Soft(TailTip, Tail, -52, 52, -8, 24).Joint(Arm, Trunk, 8, 42).Joint(BackArm, Trunk, 14, 46)
                .Joint(Leg, Trunk, -16, 32).Joint(BackLeg, Trunk, -10, 36).Soft(Wing, Trunk, 2, 56, -30, 34).Soft(BackWing, Trunk, 8, 58, -6, 40)
            .On(BackWing).Leather("10 56 16 76 12 104! 4 92 -4 98! -4 84 -10 82! -2 66 2 56").Cut(0.7f, "8 58 10 78 11 98").Cut(0.6f, "6 58 2 74 -3 92")
            .On(BackArm).Band("14 46 9 26 38 6 30 30 4").Claw(30, 30, 0.9f).On(BackLeg).Band("-10 36 9 -2 24 6 2 16 4").Claw(2, 16, 0.9f)
            .On(TailTip).Band("-50 50 6 -58 62 4 -58 74 2").Pane("-58 70! -70 76 -68 92! -60 86 -56 98! -50 86 -48 76! -55 74")
            .On(Tail).Band("-12 36 19 -32 28 15 -48 36 10 -52 52 6").Plates(0.8f, 0.4f, "-12 36 19 -32 28 15 -48 36 10 -52 52 6").Spikes("-43 42 -30 38 -16 46", 5)
            .On(Trunk).Band("-18 33 19 -4 34 23 10 46 21 14 56 17").Plates(0.8f, 0.42f, "-18 33 19 -4 34 23 10 46 21 14 56 17").Spikes("-12 46 -2 48 4 56", 6)
            .On(Neck).Band("11 44 20 18 60 16 10 74 14 20 86 13").Plates(0.8f, 0.4f, "11 44 20 18 60 16 10 74 14 20 86 13").Spikes("4 58 6 68 4 76 8 86", 6)
            .On(Leg).Band("-16 34 13 -12 20 8 -20 10 5").Claw(-20, 10, 1).On(Arm).Band("8 44 12 18 32 7 16 22 5").Claw(16, 22, 1)
            .On(Hair).Mane(18, 86, 0.8f).DragonHead(20, 84, 0.84f)
            .On(Wing).Leather("6 58 -4 78 -24 98 -46 110! -42 98 -56 98! -46 86 -58 78! -42 74 -44 62! -24 66 -8 50").Cut(0.8f, "2 58 -18 82 -44 106")
                .Cut(0.7f, "0 56 -22 74 -52 94").Cut(0.7f, "-3 54 -22 66 -50 78").Pane("-22 88 -20 80 -28 80 -32 90").Pane("-26 76 -26 70 -36 72 -38 79"),
    };

    /// <summary>Old, tired, and not to be woken.</summary>
    public static readonly FigureKind Old = Long(Color.FromHex("#FFD24A"), true);

    /// <summary>Not yet a dragon, and bitter about it.</summary>
    public static readonly FigureKind Jiao = Long(Color.FromHex("#5AE0F0"), false);

    /// <summary>When it opens its eyes it is day.</summary>
    public static readonly FigureKind Torch = new()
    {
        Blow = Blows.Fire,
        Stand = Wyrm.Hang, Walk = Wyrm.Swim, Attack = Wyrm.Bite, Cast = Wyrm.Breathe, Flinch = Wyrm.Flinch, Fall = Wyrm.Fall,
        Cutout = new Cutout { Height = 122, Accent = Color.FromHex("#FFB03A") }
            .Joint(Trunk, Root, 0, 26).Soft(Neck, Trunk, 18, 34, -4, 44).Joint(Head, Neck, 16, 84).Joint(Jaw, Head, 18, 80).Soft(Hair, Head, 6, 96, -36, 0)
                .Soft(Tail, Trunk, -22, 20, -30, 20).Soft(TailTip, Tail, -54, 46, 4, 30).Joint(Spare, Head, 44, 74).Joint(Arm, Trunk, 20, 32)
            .On(TailTip).Band("-55 44 10 -58 62 7 -46 74 4 -38 72 1.5").Pane("-40 72! -28 82 -24 74! -16 76 -22 68! -30 64 -38 70").Light("-36 72! -28 76 -26 71! -31 69")
            .On(Tail).Band("-18 20 24 -38 16 19 -56 28 14 -55 46 10").Plates(0.9f, 0.42f, "-18 20 24 -38 16 19 -56 28 14 -55 46 10").Spikes("-48 32 -36 27 -22 34", 6)
            .On(Trunk).Band("-24 20 24 0 14 28 22 24 27 24 44 23").Plates(0.9f, 0.44f, "-24 20 24 0 14 28 22 24 27 24 44 23").Spikes("-18 33 -2 29 8 34", 7)
                .Pane("-2 22 3 17 -2 12 -7 17").Pane("16 30 21 25 16 20 11 25")
            .On(Neck).Band("22 32 26 24 50 21 10 66 19 14 86 18").Plates(0.9f, 0.42f, "22 32 26 24 50 21 10 66 19 14 86 18").Spikes("11 44 10 54 0 66 2 80", 7)
                .Pane("18 52 22 48 19 44 15 48").Pane("10 68 14 64 11 60 7 64")
            .On(Hair).Pane("12 112 -4 116 -20 110 -40 118! -32 106 -50 102! -34 96 -48 84! -28 86 -34 72! -14 80 4 84").Cut(0.7f, "8 108 -14 104 -34 112")
                .Cut(0.7f, "6 100 -16 97 -42 100").Cut(0.7f, "4 92 -14 88 -38 86").Light("10 108 -4 110 -18 106! -4 104 -14 98! 0 98 8 98")
            .On(Jaw).Leather("12 82! 16 68 28 62 38 66! 42 76!").Light("24 77! 26 71! 28.5 77!").Light("34 77! 36 72! 38 77!")
                .Leather("20 68! 16 52 24 58! 26 44 32 58! 38 52 35 66!").Cut(0.6f, "24 64 25 52").Cut(0.6f, "30 64 31 54")
            .On(Head).Leather("2 78 -2 96 6 110 22 114 36 108 42 98 44 92! 49 87! 44 83 43 77 26 76 10 74").Light("26 101 40 100 41 92 34 89 25 93")
                .ShadeDisc(35, 95, 2.8f).Light("12 103! 20 105! 18 99! 11 98!").Cut(1, "22 106 32 107 42 102").Cut(0.8f, "32 82 44 81").Light("40 79! 42 73! 44 79!")
                .Light("28 78! 29.5 74! 31 78!").Cut(0.8f, "4 96 12 90 10 80").Cut(0.7f, "20 88 26 84")
            .Band("6 108 6 -2 120 5 -4 132 2").Band("26 113 6 28 124 5 36 134 2").Leather("0 100! -14 102 -10 92! -18 86 -2 84!")
            .On(Spare).Stick(0.9f, "46 80 62 76 66 62").Stick(0.6f, "66 62 66 58").Pane("66 50 60 55 62 64 66 74! 71 65 72 55").Light("66 53 63.5 58 66 66! 69 58"),
    };

    /// <summary>
    /// Builds the long body that Old and Jiao share. Each call makes a new Cutout, so the two
    /// figures have no state in common. Besides the accent, only isDragon tells them apart: it
    /// decides on the disc at the claw and on antlers or a plain horn.
    /// </summary>
    static FigureKind Long(Color accent, bool isDragon)
    {
        // Groups of three, a place and a width each. They are constants because Band and Plates
        // must get the same line, or the plates would leave the body. Neighbours meet: TailLine
        // ends at -38 62 with width 10, and TipLine starts at -41 60 with width 11, close to the
        // joint of TailTip at -42 61. The width thus shrinks from 21 at the root of the tail to
        // 1.5 at its tip, without a visible step.
        const string Back = "-20 26 20 -2 18 25 18 32 25 16 52 20", NeckLine = "17 40 24 22 56 20 8 72 17 18 88 15",
            TailLine = "-14 28 21 -38 30 18 -52 48 14 -38 62 10", TipLine = "-41 60 11 -52 72 7 -66 74 4 -76 84 1.5";
        // Spare hangs on Arm, so whatever is drawn on it follows the front claw. The limbs start
        // inside the trunk and end at their claws: the front leg's last group is -22 6 6, and its
        // Claw stands at -22 6.
        var cutout = new Cutout { Height = 118, Accent = accent }
            .Joint(Trunk, Root, 0, 30).Soft(Neck, Trunk, 17, 42, 0, 40).Joint(Head, Neck, 18, 88).Joint(Jaw, Head, 22, 85).Soft(Hair, Head, 12, 92, -26, 0)
                .Soft(Sash, Head, 54, 92, 24, 0).Soft(Tail, Trunk, -16, 28, -32, 22).Soft(TailTip, Tail, -42, 61, -28, 14).Joint(Arm, Trunk, 12, 34)
                .Joint(BackArm, Trunk, 20, 38).Joint(Leg, Trunk, -18, 26).Joint(BackLeg, Trunk, -8, 28).Joint(Spare, Arm, 20, 6)
            .On(BackArm).Band("20 38 11 36 34 8 40 24 5").Claw(40, 24, 1.1f).On(BackLeg).Band("-8 28 10 4 14 7 2 6 5").Claw(2, 6, 1)
            .On(TailTip).Band(TipLine).Plates(0.7f, 0.4f, TipLine).Pane("-70 78! -84 76 -92 84! -84 86 -92 96! -80 92 -76 102! -72 90 -68 82!").Cut(0.5f, "-74 82 -84 90")
                .Spikes("-64 82 -56 80 -48 76", 5)
            .On(Tail).Band(TailLine).Plates(0.9f, 0.42f, TailLine).Spikes("-44 54 -42 46 -32 38 -18 40", 6)
            .On(Trunk).Band(Back).Plates(0.9f, 0.42f, Back).Spikes("-16 36 -2 32 6 40", 7).Pane("-4 25 0 21 -4 17 -8 21").Pane("14 38 18 34 14 30 10 34")
            .On(Neck).Band(NeckLine).Plates(0.9f, 0.42f, NeckLine).Spikes("7 46 12 56 0 68 2 80", 7).Pane("18 56 21 52 18 48 15 52")
            .On(Leg).Band("-18 28 14 -12 14 9 -22 6 6").Claw(-22, 6, 1.2f).On(Arm).Band("12 36 14 26 22 9 20 12 6").Claw(20, 12, 1.2f);
        // Three discs, one inside the other, lie just below the front claw at 20 12. The chain's
        // result isn't needed, since the calls change cutout itself. Without isDragon the joint
        // stays, but nothing is drawn on it.
        if (isDragon)
            cutout.On(Spare).Disc(24, 2, 7).PaneDisc(24, 2, 5.4f).LightDisc(22.5f, 4, 2);
        // On(Hair) has to come first, because Mane draws on whichever joint is chosen, and after
        // the line above that may be Spare or Arm. The head's place 18 88 repeats that of its
        // joint, so both must change together.
        cutout.On(Hair).Mane(16, 90, 1).DragonHead(18, 88, 1, isDragon);
        // Wraps the finished cutout with the same six moves that Young and Torch use, but with the
        // blow of claws where those two have fire.
        return new FigureKind { Blow = Blows.Claws, Stand = Wyrm.Hang, Walk = Wyrm.Swim, Attack = Wyrm.Bite, Cast = Wyrm.Breathe, Flinch = Wyrm.Flinch, Fall = Wyrm.Fall, Cutout = cutout };
    }
}
