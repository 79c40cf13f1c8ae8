/*
 * Builds this group's fighters, upright guards and generals, a bird and a rat, as fixed data that
 * pairs a blow and some moves with a jointed cutout. Each chain first declares joints, parents
 * ahead of their children; then On picks the part that owns the shapes after it, so a shape moved
 * past an On changes owner. Pivots and shapes share one grid per figure, with y rising from the
 * ground and the face towards +x, so shifting a joint means shifting its shapes by the same
 * amount. The fields initialise together, once, and an exception in one chain would make the whole
 * class unusable.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Temple guards on overtime, and dragons, young and tired.</summary>
static class DragonLand
{
    /// <summary>
    /// Sets only Blow and Attack, so the other moves stay at whatever FigureKind itself supplies.
    /// Limbs join up because neighbours share a point and a width: the far arm runs from 12,70 at
    /// width 9 to 21,58 at width 7, and the far hand starts at 21,58 with 7 again. Those points are
    /// also the BackArm and BackHand pivots, so change them together. Shapes are listed back to
    /// front, ending with the near hand, whose disc at -10,49 sits on the weapon's pivot as the
    /// grip. Height is 106 although shapes have points at 118, so it is not the drawing's upper
    /// bound.
    /// </summary>
    public static readonly FigureKind BambooGuard = new()
    {
        Blow = Blows.Cut,
        Attack = Golem.Hew,
        Cutout = new Cutout { Height = 106, Accent = Color.FromHex("#C8E86A") }
            .Joint(Trunk, Root, 0, 44).Joint(Head, Trunk, 2, 76).Joint(Leg, Root, 6, 42).Joint(Foot, Leg, 10, 23).Joint(BackLeg, Root, -6, 42)
                .Joint(BackFoot, BackLeg, -10, 23).Soft(Cape, Trunk, -10, 74, -12, 30)
            .Joint(Arm, Trunk, -10, 70).Joint(Hand, Arm, -18, 57).Joint(Weapon, Hand, -10, 49, -58).Joint(BackArm, Trunk, 12, 70).Joint(BackHand, BackArm, 21, 58)
            .On(Cape).Stick(1.2f, "-8 66 -14 118").Pane("-14 118! -32 114 -28 106! -34 100! -14 96!")
            .On(BackArm).Limb(12, 70, 9, 21, 58, 7).On(BackHand).Limb(21, 58, 7, 27, 66, 5).Disc(28, 67, 3.4f)
            .On(BackLeg).Limb(-6, 42, 12, -10, 23, 9).On(BackFoot).Leather("-15 25 -5 25! -6 6! -1 1.5 -1 0! -17 0!").Cut(0.7f, "-14 17 -6 17").On(Leg)
                .Limb(6, 42, 12.5f, 10, 23, 10).On(Foot).Leather("5 25 16 25! 16 6! 23 1.5 23 0! 4 0!").Cut(0.7f, "5 19 16 19").Cut(0.7f, "5 13 16 13")
            .On(Trunk).Leather("-13 48! -19 28! -8 26! -6 46!").Leather("13 48! 19 28! 8 26! 6 46!").Leather("-7 48! -8 25! 8 25! 7 48!").Cut(0.7f, "-16 40 17 40")
                .Cut(0.7f, "-18 33 18 33")
            .Leather("-14 74 -12 60 -13 46! 13 46! 13 60 15 74 8 79 -7 79").Cut(0.8f, "-8 77 -8 47").Cut(0.8f, "-2.6 78 -2.6 47").Cut(0.8f, "2.8 78 2.8 47")
                .Cut(0.8f, "8 77 8 47").Pane("-13 54! 13 54! 13 50! -13 50!")
            .On(Head).Leather("-7 88 -6 77 0 73 8 74 11 80! 13.5 82! 11 84 11 90 2 94").Light("6 87! 11 87! 10 84.6!").Shade("0 80! 12 81! 8 73! 1 74!")
                .Cut(0.5f, "4 79 4 75").Cut(0.5f, "8 79.5 8 75")
            .Leather("-14 86! -10 98 2 104 12 98 15 87! 2 90").Cut(0.7f, "-8 89 -4 101").Cut(0.7f, "0 90 1 103").Cut(0.7f, "8 89 7 100")
                .Leather("-12 86! -17 74! -8 76! -6 87!").Leather("0 103! -8 112 -14 112! -6 118 4 112 5 103!").Leather("4 103! 12 112 18 112! 10 118 2 112!")
            .On(Weapon).Stick(1.9f, "-13 43 -8 53").Leather("-10 53! -5 50! 4 68 14 84 26 96! 10 90 -4 72").Cut(0.6f, "-4 56 4 72 15 87")
                .Pane("-13 55! -3 49! -1 51! -11 57!")
            .On(Arm).Limb(-10, 70, 10, -18, 57, 7.5f).Leather("-18 76! -4 76! -5 64! -20 64!").Cut(0.7f, "-12 75 -13 65").On(Hand).Limb(-18, 57, 7.5f, -11, 50, 5.5f)
                .Disc(-10, 49, 3.6f),
    };

    /// <summary>
    /// The last two numbers of a Soft joint are an offset from its pivot towards the tip: the far
    /// wing starts at 10,58, and adding 4,40 gives 14,98, close to the drawn wing point 14,100.
    /// Redraw a wing or the tail and that offset has to follow. The far wing is listed first and
    /// the near one after the head, so the body lies between them. Neck, Head and Jaw form one
    /// chain, so the beak follows the neck. There are no foot joints: the talons belong to the legs
    /// and stop at about y 13, which leaves the bird hanging above the ground.
    /// </summary>
    public static readonly FigureKind ThunderBird = new()
    {
        Blow = Blows.Bolt,
        Stand = Drifter.Flap, Walk = Drifter.Fly, Attack = Drifter.Dive, Flinch = Drifter.Flinch, Fall = Drifter.Drop,
        Cutout = new Cutout { Height = 94, Accent = Color.FromHex("#9CB4FF") }
            .Joint(Trunk, Root, 0, 48).Joint(Neck, Trunk, 16, 54).Joint(Head, Neck, 24, 66).Joint(Jaw, Head, 32, 65).Soft(Tail, Trunk, -18, 46, -30, -12)
                .Soft(Wing, Trunk, 2, 58, -28, 36).Soft(BackWing, Trunk, 10, 58, 4, 40).Joint(Leg, Trunk, -2, 38).Joint(BackLeg, Trunk, 6, 38)
            .On(BackWing).Leather("16 56 24 74 26 94 18 110! 14 100 6 106! 6 92 -2 94! 2 74 2 58").Pane("18 96 22 86 18 78 14 86").Cut(0.6f, "10 60 16 80 17 100")
            .On(BackLeg).Stick(1.6f, "6 40 11 28 10 22").Leather("8 22! 16 22! 20 16! 13 18! 9 14! 7 18! 2 17!")
            .On(Tail).Light("-16 50! -34 48! -30 42! -54 36! -36 36! -42 28! -18 38!").Leather("-14 52 -24 50 -38 46! -30 42 -40 36! -28 36 -30 30! -14 40")
            .On(Trunk).Leather("-22 48 -14 38 4 34 18 42 22 54 14 62 -6 60").Cut(0.7f, "-4 38 2 48 -2 58").Pane("8 54 12 48 8 42 4 48")
            .On(Neck).Leather("8 60 16 72 24 78 33 72 30 60 22 46")
            .On(Jaw).Leather("29 65! 36 60 44 60! 39 65!").On(Head).Leather("16 70 18 80 28 84 36 79 40 72 49 60! 44 61 38 64 28 63").Light("29 77! 36 75.5! 33 72 29 73")
                .Light("20 82! 10 92! 16 90! 12 102! 24 90! 20 90! 28 84!")
            .On(Wing).Leather("12 60 2 74 -14 96 -34 112! -32 100 -46 106! -40 92 -54 92! -42 80 -54 74! -38 70 -44 60! -24 58 -8 50").Cut(0.7f, "4 60 -14 78 -32 104")
                .Cut(0.7f, "0 57 -18 70 -42 96").Cut(0.7f, "-4 54 -22 63 -46 80").Light("-8 70! -16 80! -13 81! -20 90! -8 80! -11 79! -4 71!")
            .On(Leg).Stick(1.8f, "-2 40 3 28 1 22").Leather("-1 22! 8 22! 12 15! 5 18! 0 13! -2 18! -7 16!"),
    };

    /// <summary>Scales, a halberd, and the patience of a door.</summary>
    public static readonly FigureKind DragonGuard = new()
    {
        Blow = Blows.Stab,
        Attack = Golem.Thrust, Strike = Golem.Smash,
        Cutout = new Cutout { Height = 104, Accent = Color.FromHex("#F2C24A") }
            .Joint(Trunk, Root, -2, 42).Joint(Neck, Trunk, 8, 72).Joint(Head, Neck, 12, 82).Joint(Jaw, Head, 16, 82).Soft(Tail, Root, -10, 38, -34, -28)
                .Joint(Leg, Root, 7, 42).Joint(Foot, Leg, 13, 24).Joint(BackLeg, Root, -7, 42).Joint(BackFoot, BackLeg, -10, 24)
            .Joint(Arm, Trunk, -11, 68).Joint(Hand, Arm, -20, 56).Joint(Weapon, Hand, -15, 47).Joint(BackArm, Trunk, 13, 68).Joint(BackHand, BackArm, 23, 57)
            .On(Tail).Band("-6 38 14 -24 22 11 -40 10 7 -56 8 1.5").Plates(0.7f, 0.45f, "-6 38 14 -24 22 11 -40 10 7 -56 8 1.5").Leather("-20 30! -26 38! -28 26!")
                .Leather("-30 23! -38 29! -38 17!")
            .On(Weapon).Stick(1.8f, "-15 0 -15 94").Leather("-15 116! -11 102 -13 92! -17 92! -19 102").Leather("-13 98! 2 104 6 92 0 82! -4 90 -13 90!")
                .Cut(0.6f, "-8 94 0 94").Pane("-17 90! -24 84 -22 76! -17 84!")
            .On(BackArm).Limb(13, 68, 9, 23, 57, 7).On(BackHand).Leather("19 58 27 55! 36 60! 31 60 37 68! 30 65 29 73! 23 65")
            .On(BackLeg).Limb(-7, 42, 13, -10, 24, 9).On(BackFoot).Leather("-15 26 -5 25! -6 7 3 0! -6 2 -9 0! -13 2 -17 0!").On(Leg).Limb(7, 42, 13.5f, 13, 24, 10)
                .On(Foot).Leather("8 26 18 25! 19 7 29 0! 20 2 16 0! 11 2 6 0!").Pane("7 22! 18 22! 18 17! 7 17!")
            .On(Trunk).Leather("-13 48! -17 30! -7 34 0 25! 7 34 15 30! 12 48!").Pane("-4 46! 4 46! 0 28!")
            .Leather("-16 72 -14 58 -13 46! 12 46! 14 58 18 72 10 80 -8 80").Cut(0.7f, "-12 70 -6 66 0 70 6 66 12 70").Cut(0.7f, "-13 63 -6 59 0 63 6 59 13 63")
                .Cut(0.7f, "-12 56 -6 52 0 56 6 52 12 56").Pane("-13 51! 12 51! 12 47! -13 47!").Leather("-20 70! -17 80 -4 80 -5 68!").Leather("8 68! 8 80 20 79 23 70!")
            .On(Neck).Leather("2 74 4 84 10 92 20 88 18 76 14 70").Cut(0.6f, "14 74 18 76").Cut(0.6f, "15 79 19 81")
            .On(Jaw).Leather("15 86! 24 78 38 80! 35 85!").Light("28 84.5! 29.5 80.5! 31 84.5!")
            .On(Head).Leather("6 88 8 98 18 102 27 98 34 92 42 90! 42 85.5 28 84.5 14 82").Light("22 95! 29 94! 27 91 22.5 91.5")
                .Band("12 100 5 2 108 4.5 -8 108 2.5 -14 114 1").Band("18 101 4 12 112 3 6 118 1").Leather("8 90! -4 90 0 84! -8 80 8 80!").Cut(0.5f, "37 88.5 39 89")
                .Light("34 85! 35 82! 36.5 85.5!")
            .On(Arm).Limb(-12, 68, 10, -20, 56, 8).Cut(0.7f, "-21 65 -12 60").On(Hand).Limb(-20, 56, 8, -16, 48, 6.5f).Disc(-15, 47, 3.8f),
    };

    /// <summary>Half man, half cloud, all armour.</summary>
    public static readonly FigureKind CloudGeneral = new()
    {
        Blow = Blows.Stab,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Golem.Thrust, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Fade,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#E8F4FF") }
            .Joint(Trunk, Root, 0, 44).Joint(Head, Trunk, 2, 80).Soft(Cape, Trunk, -10, 76, -20, -40).Soft(Skirt, Root, 0, 24, 0, -22).Joint(Arm, Trunk, -13, 72)
                .Joint(Hand, Arm, -22, 60).Joint(Weapon, Hand, -18, 50).Joint(BackArm, Trunk, 15, 72).Joint(BackHand, BackArm, 25, 61)
            .On(Cape).Pane("-4 82 -18 78 -28 58 -42 42! -32 42 -36 28! -24 36 -18 28! -8 46 -2 62").Cut(0.6f, "-10 76 -22 54 -34 40").Cut(0.6f, "-6 68 -14 50 -24 38")
            .On(Weapon).Stick(1.8f, "-18 6 -18 100").Leather("-18 122! -13 108 -16 98! -20 98! -23 108").Pane("-16 98! -6 92 -2 80! -12 84 -17 92!")
            .On(BackArm).Limb(15, 72, 11, 25, 61, 8).On(BackHand).Limb(25, 61, 8, 32, 68, 6).Disc(33, 69, 3.8f)
            .On(Skirt).Leather("-20 30 -34 26 -42 16 -34 8 -22 10 -14 0 0 2 8 -2 20 4 32 4 42 14 34 24 22 28 10 34 -8 34").Cut(0.9f, "-30 20 -24 16 -28 12 -34 16")
                .Cut(0.9f, "-8 12 0 8 -2 16 -12 18 -10 8").Cut(0.9f, "22 18 30 14 26 10 18 12").Cut(0.8f, "-14 26 0 24 12 27")
            .On(Trunk).Leather("-14 50! -20 28! -6 32! 0 26! 6 32! 20 28! 14 50!").Cut(0.7f, "-17 40 17 40").Cut(0.7f, "-6 48 -8 33").Cut(0.7f, "6 48 8 33")
            .Leather("-17 78 -14 64 -14 48! 14 48! 14 64 19 78 10 84 -9 84").PaneDisc(-5, 70, 4.4f).PaneDisc(7, 70, 4.4f).Ring(0.7f, -5, 70, 5.6f).Ring(0.7f, 7, 70, 5.6f)
                .Cut(0.8f, "-13 60 14 60").Pane("-14 56! 14 56! 14 51! -14 51!").Leather("-24 74! -20 86 -4 86 -6 72!").Leather("8 72! 8 86 22 85 27 74!")
                .Cut(0.7f, "-20 80 -8 79").Cut(0.7f, "10 79 23 80")
            .On(Head).Leather("-7 92 -6 81 1 76 10 78 12 84! 15 86! 12 88 12 95 2 99").Light("7 91! 12.5 91! 11 88.4!").Leather("-9 90! -9 100 2 106 12 102 15 93! 4 95!")
                .Leather("-9 92! -15 80! -5 80! -4 93!").Light("2 105! -2 112 0 120! 6 113 6 105!").Cut(0.7f, "-5 98 4 101 12 98")
                .Leather("4 80! 13 81! 10 68! 6 64! 3 70!")
            .On(Arm).Limb(-14, 72, 12, -22, 60, 9).On(Hand).Limb(-22, 60, 9, -19, 51, 7).Cut(0.8f, "-26 55 -18 53").Disc(-18, 50, 4),
    };

    /// <summary>
    /// All four legs hang from Root rather than Trunk, so the body can tilt or bob without dragging
    /// the paws along; reparenting them to Trunk would tie them to its motion. Cape is no cloth
    /// here but the spiky crest along the back, listed before Trunk so that the body covers its
    /// lower edge. Band takes its points in threes, x, y and width: the tail starts at -26,24 with
    /// width 5 and thins to 2 at -60,40, where the tuft of flame is drawn. That tuft belongs to
    /// Tail too, so it swings with it. Keep the count a multiple of three when adding points.
    /// </summary>
    public static readonly FigureKind FireRat = new()
    {
        Blow = Blows.Fire,
        Stand = Beast.Prowl, Walk = Beast.Gallop, Attack = Beast.Bite, Cast = Beast.Rear, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 66, Accent = Color.FromHex("#FF8A2A") }
            .Joint(Trunk, Root, 0, 26).Joint(Neck, Trunk, 18, 30).Joint(Head, Neck, 22, 32).Joint(Jaw, Head, 28, 28).Soft(Tail, Trunk, -28, 24, -32, 14)
                .Soft(Cape, Trunk, -4, 44, -16, 24)
            .Joint(Arm, Root, 12, 18).Joint(Hand, Arm, 14, 8).Joint(BackArm, Root, 19, 18).Joint(BackHand, BackArm, 22, 8).Joint(Leg, Root, -18, 20)
                .Joint(Foot, Leg, -18, 8).Joint(BackLeg, Root, -10, 18).Joint(BackFoot, BackLeg, -8, 8)
            .On(Tail).Band("-26 24 5 -42 20 4 -54 28 3 -60 40 2").Pane("-60 36 -66 44 -64 52 -60 62! -54 52 -55 43").Light("-60 40 -62 46 -60 53! -57 46")
            .On(Cape).Pane("16 42 12 54 16 66! 4 56 2 70! -6 56 -12 66! -16 54 -26 58! -26 46 -34 44! -28 36").Light("10 46 8 54! 0 48 -2 57! -8 48 -14 54! -16 45")
            .On(BackArm).Limb(19, 20, 6, 22, 8, 4).On(BackHand).Leather("19 9 25 9! 30 0! 20 0!").On(BackLeg).Limb(-10, 20, 8, -8, 8, 5).On(BackFoot)
                .Leather("-12 9 -5 9! 2 0! -12 0!")
            .On(Trunk).Leather("-32 28 -28 14 -8 10 14 13 24 24 22 38 8 46 -14 46 -28 40").Cut(0.7f, "-22 36 -14 26 -18 14").Pane("0 32 4 27 0 22 -4 27")
                .PaneDisc(-10, 32, 1.6f).PaneDisc(9, 34, 1.6f)
            .On(Leg).Leather("-28 28 -12 28 -10 18 -14 8! -22 8! -28 18").On(Foot).Leather("-23 9 -14 9! -6 0! -24 0!").On(Arm).Limb(12, 20, 8, 14, 8, 5).On(Hand)
                .Leather("10 9 17 9! 23 0! 11 0!")
            .On(Jaw).Leather("26 30! 34 24 42 25! 40 29!").Light("38 28! 39 23! 41 28.6!")
            .On(Head).Leather("14 38 20 46 32 44 42 36 50 30! 46 27.5 34 27 20 26").Disc(19, 47, 6.5f).PaneDisc(19, 47, 4).Light("32 40! 38 38! 35 35.6 32 36.4")
                .PaneDisc(50, 30, 1.6f).Stick(0.35f, "44 31 54 36").Stick(0.35f, "44 30 55 30").Stick(0.35f, "44 29 53 25"),
    };

    /// <summary>Behind it is a gate; in front of it is you.</summary>
    public static readonly FigureKind GateGeneral = new()
    {
        Blow = Blows.Cut,
        Walk = Golem.Trudge, Attack = Golem.Hew, Strike = Golem.Smash, Fall = Golem.Crumble,
        Cutout = new Cutout { Height = 110, Accent = Color.FromHex("#FF5A4A") }
            .Joint(Trunk, Root, 0, 42).Joint(Head, Trunk, 4, 78).Soft(Cape, Trunk, -12, 76, -18, -50).Soft(Hair, Head, -2, 106, -24, 2).Joint(Leg, Root, 9, 40)
                .Joint(Foot, Leg, 13, 22).Joint(BackLeg, Root, -9, 40).Joint(BackFoot, BackLeg, -13, 22)
            .Joint(Arm, Trunk, -17, 70).Joint(Hand, Arm, -27, 56).Joint(Weapon, Hand, -18, 47, -60).Joint(BackArm, Trunk, 19, 70).Joint(BackHand, BackArm, 27, 56)
            .On(Cape).Leather("-4 82 -22 78 -32 52 -44 24! -34 28 -32 14! -22 24 -14 14! -4 34 2 56").Pane("-24 52 -20 46 -24 40 -28 46")
                .Cut(0.7f, "-12 76 -24 50 -36 28").Cut(0.7f, "-6 68 -14 42 -22 24")
            .On(BackArm).Limb(19, 70, 13, 27, 56, 10).On(BackLeg).Limb(-9, 40, 15, -13, 22, 11).On(BackFoot).Leather("-20 24 -6 24! -7 7! 0 2 0 0! -22 0!").On(Leg)
                .Limb(9, 40, 16, 13, 22, 12.5f).On(Foot).Leather("6 24 21 24! 21 7! 29 2 29 0! 5 0!").Pane("6 18! 21 18! 21 13! 6 13!")
            .On(Trunk).Leather("-17 48! -24 26! -8 24! -6 46!").Leather("17 48! 24 26! 9 24! 6 46!").Leather("-8 48! -9 22! 9 22! 8 48!").Cut(0.7f, "-21 36 22 36")
                .Pane("0 40 5 34 0 28 -5 34")
            .Leather("-21 76 -18 60 -17 45! 17 45! 19 60 24 76 12 84 -10 84").Leather("-10 74 12 74 14 60 2 52 -10 60").Light("-4 70! 1 67! -1 63! -6 66!")
                .Light("9 70! 4 67! 6 63! 11 66!").Light("-4 60! -2 57! 0 60! 2 57! 4 60! 6 57! 8 60! 2 62!").Pane("-17 52! 17 52! 17 46! -17 46!")
                .Leather("-30 70! -24 86 -6 86 -8 70!").Leather("10 70! 10 86 26 85 33 70!").Leather("-24 84! -34 94! -16 86!").Leather("24 84! 36 92! 30 78!")
            .On(Hair).Pane("4 106 -8 114 -22 112 -32 102! -20 104 -24 96! -10 100 0 100").On(Head).Leather("-8 92 -7 80 2 74 12 76 15 84! 15 94 6 99")
                .Light("7 89.5! 15 89! 12 86!").Leather("-10 88! -11 100 2 108 14 103 18 90! 10 92 6 84! 8 78! 2 74! -4 82!").Cut(0.8f, "-4 100 6 98 15 94")
                .Light("5 107! 5 118! 9 106!").Leather("-10 90! -18 78! -4 76!")
            .On(Weapon).Stick(2.2f, "-22 40 -15 53").Leather("-18 55! -8 50! 8 66 22 82 38 92! 26 96 18 104! 8 92 -6 78").Cut(0.8f, "-6 58 8 74 24 88")
                .PaneDisc(10, 80, 2.2f).Leather("-24 57! -6 46! -4 50! -21 61!")
            .On(BackHand).Disc(33, 50, 17).Ring(1, 33, 50, 14).Light("24 56! 31 53! 28 49! 22 51!").Light("42 56! 35 53! 38 49! 44 51!")
                .Light("24 43! 27 39! 30 43! 33 39! 36 43! 39 39! 42 43! 33 46!")
            .On(Arm).Limb(-18, 70, 14, -27, 56, 10.5f).Cut(0.8f, "-28 66 -17 60").On(Hand).Limb(-27, 56, 10.5f, -19, 48, 7.5f).Disc(-18, 47, 4.6f),
    };
}
