/*
 * Defines the meadow monsters as ready-made figure data: each field couples a set of moves with a
 * jointed cutout. A chain first declares joints, giving each one its parent and a point, with
 * parents before children and Root as the starting point. On then picks a joint, and the shapes
 * after it belong to that joint until the next On. Joints and shapes share one coordinate space,
 * with feet near y 0 and heads above, so moving a joint means moving its outlines too. The fields
 * are static and readonly, so every user of a monster gets the same instance.
 */
using Lantern.Game.Combat.Show.Cutouts;
using Lantern.Game.Combat.Show.Moves;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Monsters;

/// <summary>Who lives in the first meadows.</summary>
static class Meadow
{
    /// <summary>A goblin with somebody else's bun.</summary>
    public static readonly FigureKind Imp = new()
    {
        Blow = Blows.Claws,
        Stand = Walker.Breathe, Walk = Drifter.Hop, Attack = Drifter.Stomp, Flinch = Drifter.Flinch,
        Cutout = new Cutout { Height = 70, Accent = Color.FromHex("#FFB84A") }
            .Joint(Trunk, Root, 0, 18).Joint(Head, Trunk, 3, 38).Soft(Tail, Trunk, -8, 18, -20, 10).Joint(Leg, Root, -4, 17).Joint(BackLeg, Root, 5, 17)
            .Joint(Arm, Trunk, -7, 34).Joint(Hand, Arm, -15, 25).Joint(BackArm, Trunk, 8, 34).Joint(BackHand, BackArm, 17, 30)
            .On(Tail).Leather("-5 21 -14 14 -22 18 -24 27 -20 32! -29 36! -30 26! -27 28 -27 16 -16 8 -5 13")
            .On(BackArm).Limb(8, 34, 5, 17, 29, 3.6f).Disc(19, 30, 3).PaneDisc(24, 34, 6.5f, 5.5f).Cut(0.6f, "21 36 24 38 27 36")
            .On(BackLeg).Limb(5, 18, 7, 7, 6, 4.5f).Leather("3 6 11 6! 17 0! 3 0!")
            .On(Leg).Limb(-4, 18, 7.5f, -5, 6, 4.5f).Leather("-9 6 -1 6! 6 0! -9 0!")
            .On(Trunk).Leather("-9 36 -12 24 -8 14 1 11 10 14 13 24 9 36 0 40").Pane("4 30 9 24 4 17 -1 24").Shade("-10 20! 0 15 11 20! 8 10! 4 13 0 8! -4 13 -8 9!")
            .On(Head).Leather("-11 42 -13 53 -6 62 6 63 15 57 17 49! 21 46! 16 43 9 36 -3 35").Leather("-9 55 -19 62 -31 60! -23 52 -12 47")
                .Leather("-3 61 -6 70 -1 77! 2 69 5 62").Leather("9 61 11 69 18 74! 17 65 13 58")
            .Light("7 53! 15 55! 13 49 9 48").Cut(0.9f, "6 42 12 41 17 45").Light("12 43.5! 14 43.9! 13.5 40!")
            .On(Arm).Limb(-7, 34, 5.5f, -15, 25, 4)
            .On(Hand).Limb(-15, 25, 4, -9, 18, 3).Leather("-12 20! -8 21 -3 18! -6 16 -3 13! -8 14 -10 11! -12 16"),
    };

    /// <summary>
    /// No legs here: the body lies on the ground and the raised part hangs on a soft Neck. The Neck
    /// starts at 6, 14 and its second pair is 8, 32; added together they give 14, 46, just under
    /// the Head joint at 14, 48. Keep that sum close to the Head when you change either, or head
    /// and neck come apart. The forked tongue is two sticks meeting at 30, 45, and it sits on Jaw,
    /// so it follows the jaw and not the skull. Trunk holds two coils, each outline followed
    /// directly by its own diamonds.
    /// </summary>
    public static readonly FigureKind Snake = new()
    {
        Blow = Blows.Claws,
        Stand = Creeper.Coil, Walk = Creeper.Slither, Attack = Creeper.Lunge, Flinch = Creeper.Flinch, Fall = Creeper.Slump,
        Cutout = new Cutout { Height = 64, Accent = Color.FromHex("#B7F06A") }
            .Joint(Trunk, Root, 0, 4).Soft(Neck, Trunk, 6, 14, 8, 32).Joint(Head, Neck, 14, 48).Joint(Jaw, Head, 14, 47).Soft(Tail, Trunk, -18, 6, -24, 8)
            .On(Tail).Leather("-14 11 -26 10 -36 14 -46 24! -40 10 -28 2 -14 1").Cut(0.6f, "-18 6 -28 6 -38 13")
            .On(Trunk).Leather("-22 0! -28 6 -22 13 0 15 22 13 27 6 22 0!").Pane("-16 10 -12 7 -16 4 -20 7").Pane("-4 11 0 7 -4 3 -8 7").Pane("10 11 14 7 10 3 6 7")
            .Leather("-14 12! -19 18 -12 25 2 26 14 24 19 18 14 12!").Pane("-6 22 -2 18.5 -6 15 -10 18.5").Pane("6 22 10 18.5 6 15 2 18.5")
            .On(Neck).Leather("-6 22 -4 32 4 38 7 44 8 50! 18 48! 17 38 12 31 10 22! 4 18").Cut(0.6f, "-1 26 9 24").Cut(0.6f, "1 31 11 29").Cut(0.6f, "6 37 15 34")
                .Cut(0.6f, "8.5 42 16.5 40")
            .On(Jaw).Stick(0.7f, "20 46 30 45 33 47").Stick(0.7f, "30 45 33 43").Leather("10 48! 16 42 27 43! 24 47!")
            .On(Head).Leather("6 48 8 56 15 59 24 55 32 49! 26 46 14 46").Light("18 54 21 53 20 50.5 17 51.5").Cut(0.6f, "10 54 14 56"),
    };

    /// <summary>
    /// A four-legged build: Arm and Leg are the front and hind legs, and they hang on Root beside
    /// the Trunk, so turning the Trunk does not carry them along. The far pair repeats the near one
    /// shifted forward: Arm at x 15 and BackArm at 22, Leg at -20 and BackLeg at -12. Neck has no
    /// shapes of its own and serves as a pivot between Trunk and Head; removing it would leave Head
    /// without its parent. The tusk is the light outline ending at 53, 43 on Head, so it goes
    /// wherever the head goes in Beast.Gore.
    /// </summary>
    public static readonly FigureKind Boar = new()
    {
        Blow = Blows.Smash,
        Stand = Beast.Prowl, Walk = Beast.Gallop, Attack = Beast.Gore, Flinch = Beast.Flinch, Fall = Beast.Fall,
        Cutout = new Cutout { Height = 70, Accent = Color.FromHex("#F0A050") }
            .Joint(Trunk, Root, 0, 34).Joint(Neck, Trunk, 18, 40).Joint(Head, Neck, 26, 36).Soft(Tail, Trunk, -30, 40, -8, -8)
            .Joint(Arm, Root, 15, 28).Joint(Hand, Arm, 16, 12).Joint(BackArm, Root, 22, 28).Joint(BackHand, BackArm, 24, 12).Joint(Leg, Root, -20, 30)
                .Joint(Foot, Leg, -22, 13).Joint(BackLeg, Root, -12, 28).Joint(BackFoot, BackLeg, -13, 12)
            .On(BackArm).Limb(22, 30, 9, 24, 13, 6).On(BackHand).Leather("21 14 27 14! 27 4 30 0! 20 0!")
            .On(BackLeg).Limb(-12, 30, 10, -13, 13, 6).On(BackFoot).Leather("-16 14 -10 14! -10 4 -7 0! -17 0!")
            .On(Tail).Leather("-28 44 -36 44 -39 36 -36 30! -34 36 -28 38")
            .On(Trunk).Leather("-33 40 -31 26 -18 20 2 17 18 20 28 30 29 44 20 56 4 59 -14 54 -28 49")
                .Leather("28 50! 25 60! 20 57 15 67! 10 60 3 70! 0 60 -8 67! -10 58 -19 60! -18 53 -28 52! -10 50 10 54").Cut(0.8f, "-22 44 -14 34 -18 24")
                .Cut(0.8f, "6 50 14 40 10 24").Pane("-6 44 0 38 -6 32 -12 38").PaneDisc(-6, 38, 1.6f)
            .On(Leg).Leather("-30 36 -16 38 -12 28 -18 13! -26 13! -31 24").On(Foot).Leather("-25 15 -18 15! -18 4 -15 0! -26 0!")
            .On(Arm).Leather("6 36 20 38 23 26 20 13! 12 13! 8 24").On(Hand).Leather("12 15 20 15! 20 4 23 0! 11 0!")
            .On(Head).Leather("18 52 28 53 38 43 48 34! 50 28! 46 23 36 22 24 24 17 32").Leather("21 52 19 62 27 59! 29 52").Light("31 43! 36 42! 34 38.5 31 39.5")
                .Light("42 28 50 32 53 43! 46 37 39 31").Cut(0.8f, "33 26 42 25 47 27").Light("46.5 30 48 30.5 48 29"),
    };

    /// <summary>It has stood on one leg for a hundred years.</summary>
    public static readonly FigureKind Scarecrow = new()
    {
        Stand = Walker.Breathe, Walk = Drifter.Hop, Attack = Drifter.Stomp, Flinch = Drifter.Flinch,
        Cutout = new Cutout { Height = 104, Accent = Color.FromHex("#FFC94A") }
            .Joint(Trunk, Root, 0, 40).Joint(Head, Trunk, 1, 74).Soft(Skirt, Trunk, 0, 48, 0, -26).Joint(Arm, Trunk, -8, 68).Joint(Hand, Arm, -28, 68)
                .Joint(BackArm, Trunk, 8, 68).Joint(BackHand, BackArm, 28, 68)
            .On(Root).Stick(2.6f, "0 1 0 50").Leather("-7 0! 0 5 7 0!")
            .On(BackArm).Leather("4 73 18 73 28 75! 30 60! 20 58 16 61 12 57 4 60").On(BackHand).Light("27 72! 40 76! 33 70! 44 69! 33 66! 41 60! 28 63!")
            .On(Skirt).Leather("-12 50! 12 50! 16 30! 10 34 8 24! 3 33 0 22! -4 33 -9 25! -11 34 -17 29!").Cut(0.7f, "-4 48 -6 34").Cut(0.7f, "5 48 6 34")
            .On(Trunk).Leather("-12 74 -10 60 -13 47! 13 47! 10 60 12 74 5 78 -5 78").Pane("-8 70! 0 72! -1 62! -8 61!").Cut(0.5f, "-9 66 1 67").Cut(0.5f, "-4 72 -5 60")
                .Shade("-13 53! 13 53! 13 48! -13 48!").Light("0 53! 3 53! 8 38! 4 44! 1 36! -1 44!")
            .On(Head).Leather("-10 88 -8 77 1 73 10 77 12 88 1 94").Light("3 86! 10 88! 8 82!").Light("-5 86! 0 85! -3 82!").Cut(0.9f, "-5 79 -1 77.5 3 79 7 77.5 9 79.5")
                .Light("-8 76! -12 68! -4 72! 0 65! 4 72! 11 68! 8 76! 0 74!")
            .Leather("-24 86! -10 91 0 106! 12 92 25 84! 10 88 -8 88").Cut(0.7f, "-12 90 1 93 14 89").Cut(0.5f, "0 103 -4 93").Cut(0.5f, "0 103 6 92")
            .On(Arm).Leather("-4 74 -18 73 -28 75! -30 60! -20 57 -16 61 -12 56 -4 60").Pane("-20 70! -14 70! -14 64! -20 64!").On(Hand)
                .Light("-27 72! -40 76! -33 70! -44 69! -33 66! -41 60! -28 63!"),
    };

    /// <summary>A firefly that wears a stolen lamp.</summary>
    public static readonly FigureKind Firefly = new()
    {
        Blow = Blows.Light,
        Stand = Drifter.Flap, Walk = Drifter.Fly, Attack = Drifter.Dive, Cast = Golem.Conjure, Flinch = Drifter.Flinch, Fall = Drifter.Drop,
        Cutout = new Cutout { Height = 82, Accent = Color.FromHex("#E9F76A") }
            .Joint(Trunk, Root, 0, 48).Joint(Head, Trunk, 8, 60).Soft(Wing, Trunk, -2, 60, -24, 18).Soft(BackWing, Trunk, 4, 60, -14, 24).Joint(Spare, Trunk, -4, 44)
                .Joint(Leg, Trunk, 4, 46).Joint(BackLeg, Trunk, 8, 47).Joint(Arm, Trunk, 6, 54).Joint(BackArm, Trunk, 9, 54)
            .On(BackWing).Pane("4 58 -4 72 -8 86 2 88 10 76 9 62").Cut(0.5f, "5 60 0 74 -1 84")
            .On(BackArm).Stick(1.2f, "9 54 18 50 22 55").On(BackLeg).Stick(1.2f, "8 48 14 38 12 31")
            .On(Spare).Stick(0.6f, "-4 46 -4 40").Leather("-10 40! -8 43 0 43 2 40! 7 34 8 24 2 16! -10 16! -16 24 -15 34")
                .Pane("-9 39 1 39 5 33 5 25 1 18 -9 18 -13 25 -13 33").Light("-4 36 -8 29 -4 21 0 29").Cut(0.5f, "-9 38 -11 29 -9 19").Cut(0.5f, "1 38 3 29 1 19")
                .Stick(0.6f, "-4 16 -4 8").Pane("-4 13 -6 6 -4 2 -2 6")
            .On(Trunk).Leather("-10 44 -8 54 0 62 10 60 12 52 6 45 -2 41").Cut(0.7f, "-7 50 0 46 8 48").Cut(0.7f, "-3 57 4 52 10 54")
            .On(Head).Leather("4 60 5 69 13 72 20 67 21 60 14 55 7 56").Light("13 66 18 66 19 61 14 61").Stick(0.7f, "10 71 12 80 18 83").Stick(0.7f, "14 71 19 77 25 77")
                .PaneDisc(18.5f, 83, 1.6f).PaneDisc(25.5f, 77, 1.6f)
            .On(Wing).Pane("0 58 -14 66 -30 78 -36 74 -30 62 -14 54").Cut(0.5f, "-3 59 -18 64 -31 73").Cut(0.4f, "-12 62 -20 59")
            .On(Leg).Stick(1.3f, "4 46 9 35 5 28").On(Arm).Stick(1.3f, "6 54 15 46 20 49"),
    };
}
