/*
 * Adds heads, manes and claws to a cutout, so that several dragons can share them. Each method
 * draws around its own zero point, which Around moves to x and y and scales, and ends with
 * Around(0, 0, 1), so that the caller's next shapes are in figure coordinates again. Mane and Claw
 * draw on the joint that the caller has chosen with On, whereas DragonHead picks Jaw and Head
 * itself and leaves Head chosen.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Bosses;

/// <summary>What dragons have in common.</summary>
static class DragonParts
{
    /// <summary>Head and lower jaw, whose joints the figure has set; the neck ends at this place.</summary>
    public static Cutout DragonHead(this Cutout cutout, float x, float y, float scale, bool hasAntlers = true)
    {
        // At x 20, y 84 and scale 0.84, the point 10 -8 lands at 28.4 77.28.
        cutout.On(Jaw).Around(x, y, scale)
            .Pane("10 -8! 4 -24 12 -20! 14 -32 20 -20! 28 -26 26 -10!").Cut(0.5f, "14 -10 14 -22").Cut(0.5f, "20 -10 21 -18")
            .Leather("0 -1! 8 -13 28 -14 38 -9! 34 -4!").Light("16 -5! 18 0! 20 -5!").Light("26 -5.4! 28 0! 30 -5.4!").Pane("12 -5! 22 -8 32 -6!")
            .On(Head);
        // The results can be dropped because these calls change the cutout itself. Each group of
        // three numbers in a Band is a place and a width, so the first antler narrows from 5 to 2.
        if (hasAntlers)
            cutout.Band("0 14 5 -12 26 4.4 -16 40 2").Band("-9 23 3.6 -22 26 2.8 -30 34 1").Band("8 17 5 0 32 4.4 4 46 2").Band("1 29 3.6 -8 36 2.6 -10 44 1");
        else
            cutout.Band("2 14 8 -10 28 6 -28 34 1.5").Cut(0.6f, "-4 18 0 23").Cut(0.6f, "-11 23 -8 29");
        return cutout
            .Leather("-10 -6 -10 8 -2 17 12 19 21 13! 30 15 40 13 46 6 45 0! 34 -3 18 -4 4 -7")
            .Light("12 12! 21 9! 19 5 12 6").Cut(0.9f, "8 15 16 16 22 12").Cut(0.8f, "38 9 43 8 42 4").Light("38 1! 40 -6! 42 1!").Light("28 -1! 29.5 -6! 31 -1!")
                .Light("20 -2! 21 -5.5! 22.4 -2!").Cut(0.7f, "-4 8 2 2 2 -5").Leather("-4 4! -18 6 -12 -2! -20 -8 -3 -6!")
            .Stick(1, "42 3 54 0 58 10 68 6").Stick(0.8f, "36 0 48 -8 58 -4 64 -12").Around(0, 0, 1);
    }

    /// <summary>Flames of hair behind the head.</summary>
    public static Cutout Mane(this Cutout cutout, float x, float y, float scale) => cutout.Around(x, y, scale)
        .Pane("6 16 -8 20 -26 16 -42 24! -34 10 -48 4! -30 0 -40 -12! -20 -8 -24 -22! -8 -14 2 -12").Cut(0.6f, "2 12 -16 10 -34 18").Cut(0.6f, "0 4 -16 2 -38 5")
            .Cut(0.6f, "-2 -4 -14 -6 -30 -8").Around(0, 0, 1);

    /// <summary>Four toes and their nails.</summary>
    public static Cutout Claw(this Cutout cutout, float x, float y, float scale) => cutout.Around(x, y, scale)
        .Leather("-5 2 4 3! 12 0 16 -6! 9 -5 8 -11! 3 -5 -1 -11! -3 -5 -9 -8! -9 0").Light("16 -6! 13 -5 14 -3!").Light("8 -11! 6 -8 9 -8!").Light("-1 -11! -2 -8 1 -8!")
            .Around(0, 0, 1);
}
