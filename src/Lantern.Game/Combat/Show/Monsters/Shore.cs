/*
 * Describes the shore monsters as static figure data, each with its moves, its accent colour and a
 * cutout built by one chained expression. Joint names act as slots that a figure may borrow for
 * another purpose: Spare is a pincer on the crab and a pearl on the clam maiden, whose Wing is her
 * shell. A move that turns a slot therefore turns whatever was hung there, so check the shapes
 * under On before pairing a figure with another move. Children follow their parents, which is how
 * a weapon stays with the hand that holds it.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Low tide and high debts.</summary>
static class Shore
{
    /// <summary>
    /// The walking legs are spread over slots with other names and mirrored by the sign of x: Arm
    /// with Foot outside, Hand with Leg in the middle, BackHand with BackLeg inside. Arm runs 18
    /// 20, 34 24, 44 4 and Foot runs -18 20, -34 24, -44 4, so change both sides together. Band
    /// strings go in threes, a point and then a thickness, here 5, 4.5 and 1.5 towards the tip;
    /// outlines go in twos. Weapon and BackWeapon are the claw arms, with the pincers as their
    /// children Spare and SpareTip. The eyes sit on Trunk, since there is no Head joint.
    /// </summary>
    public static readonly FigureKind Crab = new()
    {
        Blow = Blows.Claws,
        Stand = Creeper.Crouch, Walk = Creeper.Scuttle, Attack = Creeper.Snap, Flinch = Creeper.Flinch, Fall = Creeper.Fall,
        Cutout = new Cutout { Height = 66, Accent = Color.FromHex("#FFB48A") }
            .Joint(Trunk, Root, 0, 24).Joint(Weapon, Trunk, 22, 28).Joint(Spare, Weapon, 38, 40).Joint(BackWeapon, Trunk, -22, 28).Joint(SpareTip, BackWeapon, -36, 40)
            .Joint(Arm, Trunk, 20, 20).Joint(Hand, Trunk, 14, 16).Joint(BackArm, Trunk, 22, 24).Joint(BackHand, Trunk, 8, 14).Joint(Leg, Trunk, -14, 16)
                .Joint(Foot, Trunk, -20, 20).Joint(BackLeg, Trunk, -8, 14).Joint(BackFoot, Trunk, -22, 24)
            .On(Arm).Band("18 20 5 34 24 4.5 44 4 1.5").On(Hand).Band("12 17 5 26 18 4.5 34 0 1.5").On(Foot).Band("-18 20 5 -34 24 4.5 -44 4 1.5").On(Leg)
                .Band("-12 17 5 -26 18 4.5 -34 0 1.5").On(BackHand).Band("8 14 4 18 12 3.5 24 0 1.5").On(BackLeg).Band("-8 14 4 -18 12 3.5 -24 0 1.5")
            .On(BackWeapon).Band("-20 28 7 -32 30 7 -36 40 7").On(SpareTip).Leather("-32 38 -42 38 -50 48 -48 62! -42 54 -38 54! -38 64! -30 54 -28 44")
                .Cut(0.7f, "-36 42 -42 50")
            .On(Trunk).Leather("-28 28 -20 14 0 10 20 14 28 28 18 40 0 44 -18 40").Cut(0.8f, "-22 32 -8 36 0 30 8 36 22 32").Cut(0.7f, "-18 24 0 20 18 24")
                .Pane("0 41 4 37 0 33 -4 37").Pane("-13 30 -10 27 -13 24 -16 27").Pane("13 30 16 27 13 24 10 27").Cut(0.8f, "-6 15 0 13 6 15")
            .Stick(1.6f, "-7 42 -9 52").Stick(1.6f, "7 42 9 52").Disc(-9, 54, 3.4f).Disc(9, 54, 3.4f).LightDisc(-8, 54.5f, 1.7f).LightDisc(10, 54.5f, 1.7f)
            .On(Weapon).Band("20 28 8 34 30 9 39 40 9").On(Spare).Leather("34 38 46 38 58 50 56 68! 48 58 44 58! 46 70! 34 60 32 46").Cut(0.8f, "40 43 48 52")
                .LightDisc(41, 48, 1.3f),
    };

    /// <summary>A maid who lives in her pearl shell, and shuts it when it rains blows.</summary>
    public static readonly FigureKind ClamMaiden = new()
    {
        Blow = Blows.Light,
        Walk = Drifter.Hop, Attack = Drifter.Stomp, Cast = Golem.Conjure, Flinch = Drifter.Flinch,
        Cutout = new Cutout { Height = 96, Accent = Color.FromHex("#FFD8F0") }
            .Joint(Trunk, Root, 0, 26).Joint(Head, Trunk, 2, 60).Soft(Hair, Head, -4, 72, -12, -20).Joint(Wing, Root, -16, 10).Joint(Arm, Trunk, -5, 54)
                .Joint(BackArm, Trunk, 7, 54).Joint(BackHand, BackArm, 18, 50).Joint(Spare, BackHand, 26, 58)
            .On(Wing).Leather("-20 6! -38 24 -44 48 -36 72 -18 88 2 92! 14 82 18 64 12 40 0 18").Cut(0.8f, "-16 12 -38 44").Cut(0.8f, "-14 12 -34 66")
                .Cut(0.8f, "-12 12 -20 82").Cut(0.8f, "-10 12 -4 86").Cut(0.8f, "-8 12 10 74").Pane("-22 60 -16 52 -18 42 -26 48")
            .On(BackArm).Leather("4 58 10 57 17 51 24 54! 24 46 18 38! 11 44 5 50").On(BackHand).Disc(23.5f, 52, 2.3f).On(Spare).Disc(27, 60, 6).PaneDisc(27, 60, 4.6f)
                .LightDisc(25.5f, 62, 1.6f)
            .On(Trunk).Leather("-10 56 -7 46 -10 30 -12 18! 12 18! 10 30 8 46 11 56 5 61 -4 61").Cut(0.8f, "-4 60 4 49 1 36").Cut(0.8f, "8 60 3 52")
                .Pane("-8 42! 8 42! 8 37! -8 37!")
            .On(Hair).Leather("0 76 -8 76 -15 64 -16 50 -22 40! -10 44 -7 40! -4 52 -1 62")
            .On(Head).Leather("-6 64 -6 75 1 79 9 77 12 71 11.5 69.5! 14 67! 11.5 66 10 61 5 58 -3 59").Light("7 71! 12 70.8! 10 68.8!")
                .Leather("-7 70 -7 81 0 86 9 83 12 76! 5 78 1 72 -2 66").PaneDisc(-8, 80, 3).PaneDisc(0, 87, 2.4f).Cut(0.5f, "8 62 11 62.3")
            .On(Arm).Leather("-9 58 -1 58 0 48 -4 34! -12 30 -18 34! -12 46").Cut(0.7f, "-16 38 -10 35 -4 38")
            .On(Root).Leather("-24 2! -30 12 -20 22 -4 26 12 25 26 18 30 8 22 0! -18 0!").Cut(0.8f, "-4 2 -18 19").Cut(0.8f, "-2 2 -8 24").Cut(0.8f, "2 2 6 24")
                .Cut(0.8f, "4 2 20 18"),
    };

    /// <summary>Her tears are pearls. So she likes to be made to cry; others prefer that she doesn't sing.</summary>
    public static readonly FigureKind Merfolk = new()
    {
        Blow = Blows.Stab,
        Stand = Drifter.Float, Walk = Drifter.Glide, Attack = Golem.Thrust, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Drop,
        Cutout = new Cutout { Height = 112, Accent = Color.FromHex("#7AF0D8") }
            .Joint(Trunk, Root, 0, 52).Joint(Head, Trunk, 4, 80).Soft(Hair, Head, 0, 96, -30, -14).Soft(Tail, Root, 0, 52, -14, -44).Soft(TailTip, Tail, -14, 14, -24, -4)
                .Soft(Cape, Trunk, -6, 70, -20, 12)
            .Joint(Arm, Trunk, -5, 73).Joint(Hand, Arm, -13, 62).Joint(Weapon, Hand, -8, 54).Joint(BackArm, Trunk, 9, 73).Joint(BackHand, BackArm, 20, 66)
            .On(Weapon).Stick(1.5f, "-8 4 -8 98").Leather("-8 116! -5 104 -6 96! -10 96! -11 104").Leather("-6 98! 2 100 2 110! 5 98 0 93 -6 94!")
                .Leather("-10 98! -18 100 -18 110! -21 98 -16 93 -10 94!")
            .On(Hair).Leather("8 102 -6 104 -18 94 -32 92 -48 80! -34 80 -40 68! -24 76 -16 66! -10 78 0 86").Cut(0.6f, "2 98 -14 88 -34 84")
                .Cut(0.6f, "0 90 -12 80 -26 78")
            .On(BackArm).Limb(9, 73, 6, 20, 66, 4.6f).On(BackHand).Limb(20, 66, 4.6f, 29, 74, 3.6f).Leather("27 72 31 72 40 78! 35 74 42 72! 34 70 38 64! 31 68")
                .Pane("18 64! 14 54 22 58!")
            .On(Cape).Pane("-4 78 -16 86 -30 88! -22 78 -28 70! -14 70 -5 66").Cut(0.5f, "-6 74 -16 78 -25 84")
            .On(TailTip).Pane("-12 16 -22 20 -38 30! -32 16 -42 4! -28 8 -26 -4! -16 6").Cut(0.5f, "-14 13 -24 15 -33 23").Cut(0.5f, "-14 12 -24 8 -36 6")
            .On(Tail).Band("1 58 17 8 40 17 2 24 12 -14 13 6").Plates(0.7f, 0.96f, "1 58 17 8 40 17 2 24 12 -14 13 6").Pane("16 42! 26 38 22 28! 15 34")
            .On(Trunk).Leather("-7 77 -6 66 -8 54! 9 54! 8 66 12 78 7 82 -2 82").Pane("-6 74 -1 70 0 64 -6 66").Pane("2 74 8 74 9 67 3 64").Cut(0.7f, "0 63 0 56")
                .Pane("-8 58! 9 58! 8 53! -8 53!")
            .On(Head).Leather("-4 84 -5 94 2 100 11 98 14 92 13.5 90.5! 16 88! 13.5 87 12 81 7 78 -2 79").Light("9 92! 14 91.8! 12 89.6!")
                .Leather("-5 90 -5 102 3 106 12 103 14 97! 7 99 3 93 1 87").Leather("1 91 -6 96 -14 98! -8 91 -3 86").PaneDisc(6, 105, 2.4f).PaneDisc(0, 105, 1.8f)
                .Cut(0.5f, "10 82.5 13 83")
            .On(Arm).Limb(-5, 73, 6.5f, -13, 62, 5).On(Hand).Limb(-13, 62, 5, -9, 55, 4).Disc(-8, 54, 2.8f).Pane("-15 60! -22 52 -12 54!"),
    };

    /// <summary>
    /// The trident is held together by matching numbers: the Weapon joint is at -20, 46, the shaft
    /// runs along x -20 from 0 to 96, and the Hand ends in a disc centred on that same -20, 46.
    /// Shift one and the grip no longer closes around the shaft. Its side prongs end at x -5 and
    /// -35, fifteen to either side of the middle one. Arm, Hand and Weapon form one chain, so a
    /// turn at the shoulder reaches the points. The two lower fangs are on Jaw, rising to 81 and 80
    /// above its edge, and drop with it when it opens.
    /// </summary>
    public static readonly FigureKind SeaYaksha = new()
    {
        Blow = Blows.Stab,
        Walk = Golem.Trudge, Attack = Golem.Thrust, Strike = Golem.Smash,
        Cutout = new Cutout { Height = 104, Accent = Color.FromHex("#5AE0C0") }
            .Joint(Trunk, Root, 0, 42).Joint(Head, Trunk, 6, 74).Joint(Jaw, Head, 10, 74).Soft(Hair, Head, 0, 94, -18, 10).Soft(Tail, Root, -10, 36, -26, -18)
                .Joint(Leg, Root, 8, 40).Joint(Foot, Leg, 13, 22).Joint(BackLeg, Root, -7, 40).Joint(BackFoot, BackLeg, -11, 22)
            .Joint(Arm, Trunk, -14, 68).Joint(Hand, Arm, -24, 56).Joint(Weapon, Hand, -20, 46).Joint(BackArm, Trunk, 17, 68).Joint(BackHand, BackArm, 28, 58)
            .On(Tail).Band("-8 36 11 -24 24 8 -36 18 5 -48 22 1.5").Pane("-34 20! -44 30 -50 22! -46 16!")
            .On(Weapon).Stick(1.9f, "-20 0 -20 96").Leather("-20 118! -16 104 -17 94! -23 94! -24 104").Leather("-17 98! -6 100 -5 112! -2 100 -8 92 -17 92!")
                .Leather("-23 98! -34 100 -35 112! -38 100 -32 92 -23 92!")
            .On(BackArm).Limb(17, 68, 11, 28, 58, 8).On(BackHand).Leather("24 58 32 56! 42 64! 36 63 43 73! 34 68 34 77! 28 68").Pane("27 54! 22 44 32 50!")
            .On(BackLeg).Limb(-7, 40, 13, -11, 22, 9).On(BackFoot).Leather("-16 24 -6 24! -6 7 4 0! -6 2 -9 0! -14 2 -18 0!").On(Leg).Limb(8, 40, 14, 13, 22, 10).On(Foot)
                .Leather("7 24 18 24! 19 7 30 0! 20 2 16 0! 11 2 6 0!").Pane("7 22! 0 12 8 10!")
            .On(Trunk).Leather("-18 72 -16 56 -14 42 -16 30! -8 34 -3 27! 3 34 10 28! 15 42 18 58 22 72 12 80 -8 80").Leather("0 66 10 66 14 54 10 44 0 44 -4 54")
                .Cut(0.7f, "-2 60 12 60").Cut(0.7f, "-4 54 14 54").Cut(0.7f, "-2 48 12 48").Pane("-16 50! 17 50! 15 45! -15 45!").Leather("-14 78! -24 88 -22 74!")
                .Leather("-8 80! -12 94 0 82!")
            .On(Hair).Pane("4 96 -6 104 -20 110! -14 100 -26 98! -14 90 -6 82 2 84").Cut(0.5f, "2 93 -8 98 -17 105").Cut(0.5f, "0 89 -8 91 -20 97")
            .On(Jaw).Leather("8 78! 14 68 28 70! 26 77!").Light("16 75.5! 17.5 81! 19 75.5!").Light("22 75! 23.5 80! 25 75.5!")
            .On(Head).Leather("-4 78 -4 92 6 98 16 95 22 87 28 82! 27 77 16 76 4 73").Light("13 90! 21 89! 19 85 14 85.5").Leather("4 97 8 110! 13 96")
                .Pane("-2 88! -12 92 -10 82! -14 78 -3 78!").Cut(0.6f, "8 92 16 94 22 91")
            .On(Arm).Limb(-15, 68, 12, -24, 56, 9).Cut(0.7f, "-24 66 -15 60").On(Hand).Limb(-24, 56, 9, -21, 47, 7).Disc(-20, 46, 4).Pane("-27 58! -38 54 -29 48!"),
    };
}
