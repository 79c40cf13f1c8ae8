/*
 * Sets out the snowfield monsters as shared figure data, pairing each cutout with the moves and
 * the blow it uses. Rigid parts are declared with Joint and trailing ones with Soft: the wolf has
 * a soft tail, the snow woman a soft skirt, hair and sash, while the ice spirit and the ape are
 * built from rigid joints alone. A Soft call takes a second pair of numbers besides its starting
 * point, and that pair is an offset, not a position. Moves left out of an initializer keep
 * whatever FigureKind gives them, so an absent Stand or Flinch is not an empty one.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Where silence answers.</summary>
static class Snowfield
{
    /// <summary>
    /// Limb pieces overlap at the joints so that a bend opens no gap: the Arm outline ends at y 18,
    /// the Hand outline begins at 20, and the Hand joint lies between them in x at 15, 18. Keep a
    /// unit or two of overlap when reshaping a leg. The teeth are divided, one on Jaw and two on
    /// Head, so they part when Jaw turns against Head in a bite. The ruff belongs to Neck and
    /// covers the seam from Trunk to Head; drawing it on Trunk instead would leave it behind when
    /// the neck moves.
    /// </summary>
    public static readonly FigureKind SnowWolf = new()
    {
        Blow = Blows.Claws,
        Stand = Beast.Prowl, Walk = Beast.Gallop, Attack = Beast.Pounce, Strike = Beast.Bite, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 76, Accent = Color.FromHex("#A8E4FF") }
            .Joint(Trunk, Root, -2, 38).Joint(Neck, Trunk, 20, 44).Joint(Head, Neck, 28, 54).Joint(Jaw, Head, 32, 51).Soft(Tail, Trunk, -30, 42, -26, -6)
            .Joint(Arm, Root, 14, 36).Joint(Hand, Arm, 15, 18).Joint(BackArm, Root, 21, 36).Joint(BackHand, BackArm, 25, 18).Joint(Leg, Root, -22, 36)
                .Joint(Foot, Leg, -28, 19).Joint(BackLeg, Root, -14, 34).Joint(BackFoot, BackLeg, -17, 18)
            .On(Tail).Leather("-26 46 -38 46 -52 38 -66 40! -58 32 -64 26! -48 28 -36 32 -26 36").Cut(0.7f, "-32 41 -46 36 -58 36")
            .On(BackArm).Limb(21, 38, 8, 25, 18, 5.5f).On(BackHand).Leather("22 19 28 19! 28 4 34 0! 23 0!").On(BackLeg).Limb(-14, 36, 11, -17, 18, 6).On(BackFoot)
                .Leather("-20 20 -13 19! -12 4 -6 0! -16 0!")
            .On(Trunk).Leather("-34 42 -32 32 -18 30 0 24 18 26 28 36 28 50 16 58! 8 54 0 58! -6 53 -16 55! -22 51").Cut(0.7f, "-18 48 -10 40 -12 32")
                .Cut(0.7f, "6 50 12 42 8 30").Pane("-3 47 1 42 -3 37 -7 42").Pane("-22 44 -19 40 -22 36 -25 40")
            .On(Leg).Leather("-33 44 -16 42 -14 32 -24 20! -32 19! -31 30").On(Foot).Leather("-32 21 -24 21! -24 10 -20 4 -14 0! -27 0! -29 8")
            .On(Arm).Leather("5 44 22 44 22 30 19 18! 11 18! 8 30").On(Hand).Leather("11 20 19 20! 19 4 25 0! 12 0!")
            .On(Neck).Leather("12 56 18 66! 22 62 30 66! 38 54 36 44! 30 42 30 32! 22 34 18 26! 14 36 8 40").Cut(0.7f, "18 56 24 46 22 36")
            .On(Jaw).Leather("30 53! 38 45 52 46! 46 52!").Light("44 50.5! 45.5 46! 47 51!")
            .On(Head).Leather("22 56 26 66 36 68 46 62 60 56! 59 51.5! 48 50.5 34 50 26 50").Leather("26 64 22 80! 33 68").Leather("33 66 34 82! 41 66")
                .Light("40 61.5! 47 60! 44 57.5 41 58").Light("50 51.5! 51.5 47! 53 52!").Light("55 52! 56 48.5! 57.5 52.4!").Cut(0.7f, "28 60 34 56 34 51"),
    };

    /// <summary>A heart of ice that has grown arms.</summary>
    public static readonly FigureKind IceSpirit = new()
    {
        Blow = Blows.Frost,
        Walk = Golem.Trudge, Attack = Golem.Smash, Cast = Golem.Conjure, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 100, Accent = Color.FromHex("#9CEBFF") }
            .Joint(Trunk, Root, 0, 36).Joint(Head, Trunk, 6, 74).Joint(Leg, Root, 9, 34).Joint(Foot, Leg, 12, 18).Joint(BackLeg, Root, -9, 34)
                .Joint(BackFoot, BackLeg, -12, 18).Joint(Arm, Trunk, -18, 68).Joint(Hand, Arm, -28, 50).Joint(BackArm, Trunk, 20, 68).Joint(BackHand, BackArm, 32, 54)
            .On(BackArm).Leather("12 74! 24 78! 36 60! 32 50! 22 54!").On(BackHand).Leather("26 58! 38 60! 46 46! 42 32! 34 30! 28 40!").Cut(0.6f, "30 56 38 46 38 32")
            .On(BackLeg).Leather("-18 40! -2 40! -4 22! -16 18!").On(BackFoot).Leather("-18 22! -5 22! -3 6! -6 0! -20 0! -22 8!").On(Leg)
                .Leather("0 40! 18 40! 20 22! 6 18!").On(Foot).Leather("4 22! 19 22! 22 8! 26 0! 4 0! 2 8!").Cut(0.6f, "10 20 12 10 18 2")
            .On(Trunk).Leather("-22 76! -26 62! -18 44! -14 32! 14 32! 20 46! 28 64! 22 78! 8 84! -8 84!").Cut(0.7f, "-22 66 -6 56 -14 34").Cut(0.7f, "24 68 8 56 14 34")
                .Cut(0.7f, "-6 56 8 56").Pane("0 68! 9 58! 4 46! -4 46! -9 58!").Light("0 62! 4 57! 0 50! -4 57!")
            .Leather("-20 76! -32 92! -14 82!").Leather("-10 82! -14 102! -2 84!").Leather("20 78! 34 90! 26 72!")
            .On(Head).Leather("-4 78! -4 90! 4 98! 14 96! 20 86! 17 76! 6 72!").Leather("2 96! 4 108! 10 97!").Light("9 88! 17 88! 15 84! 10 84.5!")
                .Cut(0.7f, "8 79 15 79").Cut(0.6f, "0 92 6 86 2 78")
            .On(Arm).Leather("-14 78! -28 76! -36 54! -26 46! -14 60!").Cut(0.6f, "-20 72 -28 58").On(Hand).Leather("-36 56! -22 52! -16 38! -20 24! -32 22! -40 36!")
                .Cut(0.6f, "-32 50 -26 38 -28 26").Light("-22 26! -18 18! -25 23!").Light("-30 23! -30 14! -33 24!"),
    };

    /// <summary>Who sees her stays; she makes sure of it.</summary>
    public static readonly FigureKind SnowWoman = new()
    {
        Blow = Blows.Frost,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Drifter.Swoop, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#C8F0FF") }
            .Joint(Trunk, Root, 0, 50).Joint(Head, Trunk, 2, 80).Soft(Skirt, Root, 0, 54, -14, -52).Soft(Hair, Head, -4, 96, -30, -30).Soft(Sash, Trunk, 0, 76, -40, 10)
            .Joint(Arm, Trunk, -5, 73).Joint(Hand, Arm, -14, 60).Joint(BackArm, Trunk, 8, 73).Joint(BackHand, BackArm, 22, 74).Joint(Spare, BackHand, 34, 86)
            .On(Sash).Pane("2 80 -12 86 -28 80 -42 88 -58 84! -46 80 -50 72! -32 72 -14 76 2 76").Cut(0.5f, "-4 80 -24 77 -44 82")
            .On(Hair).Leather("2 104 -10 104 -22 92 -30 74 -46 62! -32 62 -38 48! -24 58 -20 46! -10 62 -4 82").Cut(0.6f, "-4 98 -18 82 -30 64")
                .Cut(0.6f, "-4 90 -14 72 -22 58")
            .On(BackArm).Leather("4 77 12 77 24 74 32 80! 32 66 26 50! 16 56 7 66").Cut(0.7f, "30 74 25 56").On(BackHand).Disc(32, 78, 2.6f).On(Spare)
                .Light("34 94! 35.4 88! 41 86.6! 35.4 85! 34 79! 32.6 85! 27 86.6! 32.6 88!").Cut(0.4f, "30 91 38 82").Cut(0.4f, "30 82 38 91")
            .On(Skirt).Leather("-8 56! 8 56! 12 40 12 24 4 10 -8 2! -10 8 -22 -2! -22 8 -38 4! -28 14 -20 26 -14 42").Cut(0.7f, "-3 52 -8 32 -20 12")
                .Cut(0.7f, "5 52 6 32 -4 12").Cut(0.9f, "-24 16 -10 18 8 20")
            .Light("-2 40! -1 36! 3 35! -1 34! -2 30! -3 34! -7 35! -3 36!").Light("-12 24! -11.2 21! -8 20! -11.2 19! -12 16! -12.8 19! -16 20! -12.8 21!")
            .On(Trunk).Leather("-10 76 -7 64 -8 52! 8 52! 8 64 12 76 5 81 -4 81").Cut(0.8f, "-4 81 4 68 1 54").Cut(0.8f, "8 80 3 72").Pane("-8 60! 8 60! 8 54! -8 54!")
            .On(Head).Leather("-7 84 -7 95 0 100 9 98 13 92 12.5 90! 15 87! 12.5 86 11 80 5 77 -4 78").Light("8 91.5! 13 91.2! 11 89.4!").Cut(0.6f, "9 82 12.5 82.5")
                .Leather("-8 90 -8 102 0 107 9 104 13 97! 5 99 1 93 -2 86").Light("-2 108! 0 113! 3 108! 6 112! 8 106! 2 107!")
            .On(Arm).Leather("-9 77 -1 78 -1 66 -8 48! -18 44 -26 50! -16 64").Cut(0.8f, "-23 53 -15 49 -8 53").On(Hand).Disc(-18, 46, 2.6f),
    };

    /// <summary>
    /// The shaggy coat comes from the outline itself: along the lower Trunk the points marked with
    /// an exclamation mark are the tips, and the plain ones between them lie further in, as in -26
    /// 54! then -20 52 then -24 40!. Keep the mark attached to the second number of its pair. The
    /// arms reach nearly to the ground, since Hand pivots at y 44 and its knuckles go down to 9.
    /// The face is a Shade patch on Head, and the eye and brow come after it in the chain. The
    /// fangs are on Jaw and move with it.
    /// </summary>
    public static readonly FigureKind SnowApe = new()
    {
        Blow = Blows.Smash,
        Walk = Golem.Trudge, Attack = Golem.Smash, Strike = Drifter.Stomp, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 96, Accent = Color.FromHex("#BFE8FF") }
            .Joint(Trunk, Root, 0, 32).Joint(Head, Trunk, 12, 70).Joint(Jaw, Head, 18, 70).Joint(Leg, Root, 9, 30).Joint(Foot, Leg, 13, 16).Joint(BackLeg, Root, -9, 30)
                .Joint(BackFoot, BackLeg, -13, 16).Joint(Arm, Trunk, -16, 66).Joint(Hand, Arm, -26, 44).Joint(BackArm, Trunk, 22, 64).Joint(BackHand, BackArm, 34, 44)
            .On(BackArm).Leather("14 70 26 72 36 58 40 44! 29 40! 22 50 14 56").On(BackHand).Leather("28 46! 41 46! 44 32 46 18 40 12 30 14 27 28")
                .Cut(0.7f, "34 13 34 19").Cut(0.7f, "39 13 39 19")
            .On(BackLeg).Limb(-9, 30, 16, -13, 16, 12).On(BackFoot).Leather("-20 18 -6 18! -4 6 2 0! -22 0!").On(Leg).Limb(9, 30, 16, 13, 16, 13).On(Foot)
                .Leather("6 18 20 18! 22 6 30 0! 4 0!").Cut(0.6f, "20 4 20 0").Cut(0.6f, "25 3 25 0")
            .On(Trunk).Leather("-22 72 -26 54! -20 52 -24 40! -18 40 -18 28! -12 32 -6 24! 0 30 8 24! 12 31 18 28! 22 40 28 54 26 68 14 80 -6 82")
                .Leather("0 64 12 64 20 54 16 40 6 36 -4 42 -6 54").Cut(0.8f, "8 62 7 40").Cut(0.7f, "0 54 14 54").Cut(0.7f, "-14 74 -18 60 -14 46")
            .On(Jaw).Leather("14 74! 20 62 32 64! 32 72!").Light("22 71.5! 23.5 66! 25 71.5!").Light("29 71.5! 30.2 67! 31.5 71.5!")
            .On(Head).Leather("2 74 0 86! 4 88 4 96! 12 94 18 98! 22 92 28 90! 28 82 34 78! 33 72 20 70 10 68").Shade("14 88 28 87 32 79 31 74 18 73 13 80")
                .Light("20 85! 27 85! 25 81.5 21 82").Cut(0.8f, "18 88 27 88").Cut(0.6f, "29 79 31 78")
            .On(Arm).Leather("-8 78 -22 76 -32 58 -33 44! -20 42! -16 52 -8 60").Cut(0.8f, "-16 72 -25 58").On(Hand)
                .Leather("-34 46! -19 46! -16 32 -15 16 -22 9 -33 11 -37 28").Cut(0.8f, "-28 40 -27 26").Cut(0.7f, "-29 10 -29 17").Cut(0.7f, "-23 9 -23 16"),
    };
}
