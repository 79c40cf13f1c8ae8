/*
 * Builds the back ornament for a skin as a small cutout of its own, hung on the figure's Trunk
 * through the joints Wing and BackWing. Of picks the ornament, New starts it, and the private
 * helpers each add one repeated shape at a given place and angle. The helpers draw in a local
 * frame set by Around and put the frame back before they return, so calls can be chained in any
 * number.
 */
using Lantern.Game.Combat.Show.Cutouts;
using static Lantern.Game.Combat.Show.Cutouts.Joint;

namespace Lantern.Game.Combat.Show.Heroes;

/// <summary>What skins hang on a hero's back. It lies behind the figure and moves with its trunk.</summary>
static class Ornament
{
    /// <summary>
    /// The last pair of numbers in Soft is a direction that fits the shapes on that joint: for
    /// Plumes, Wing points to (-30, 34), about 41 degrees from upright, and one plume stands at 41.
    /// Change both together. Halo uses a rigid joint instead, and its centre (1, 88) recurs in both
    /// rings and inside Ray. A value without a case gives an empty cutout, not null.
    /// </summary>
    public static Cutout Of(FigureOrnament ornament) => ornament switch
    {
        FigureOrnament.Plumes => New().Soft(Wing, Trunk, -6, 70, -30, 34).Soft(BackWing, Trunk, -6, 70, -34, 6)
            .On(BackWing).Plume(-6, 70, 0.9f, 62).Plume(-6, 70, 0.8f, 84)
            .On(Wing).Plume(-5, 70, 1.1f, 20).Plume(-6, 70, 1, 41),
        FigureOrnament.Banners => New().Soft(Wing, Trunk, -6, 72, -20, 40).Soft(BackWing, Trunk, 2, 72, 14, 44)
            .On(BackWing).Banner(0, 72, -14).On(Wing).Banner(-4, 72, 36).Banner(-4, 72, 12),
        FigureOrnament.Ribbons => New().Soft(Wing, Trunk, -4, 74, -40, 20).Soft(BackWing, Trunk, -4, 66, -44, -16)
            .On(BackWing).Pane("-2 70 -16 68 -28 56 -42 58 -60 46! -48 44 -52 34! -34 44 -22 46 -4 62").Cut(0.6f, "-6 67 -24 54 -48 50")
            .On(Wing).Pane("-2 78 -14 88 -26 84 -38 96 -58 98! -48 90 -58 82! -36 84 -26 74 -12 76 -2 70").Cut(0.6f, "-6 76 -24 80 -46 92"),
        FigureOrnament.Tails => New().Soft(Wing, Trunk, -10, 40, -30, 30).Soft(BackWing, Trunk, -10, 40, -40, 4)
            .On(BackWing).Tail(-8, 40, 0.9f, 88).Tail(-8, 40, 0.95f, 62).On(Wing).Tail(-8, 42, 1, 36),
        FigureOrnament.Halo => New().Joint(Wing, Trunk, 1, 88)
            .On(Wing).Ring(1.5f, 1, 88, 21).Ring(0.6f, 1, 88, 24.5f).Ray(0).Ray(45).Ray(90).Ray(135).Ray(180).Ray(225).Ray(270).Ray(315),
        _ => New(),
    };

    /// <summary>
    /// Height is 0 here, whereas the figures state a height of their own.
    /// </summary>
    static Cutout New() => new() { Height = 0 };

    /// <summary>
    /// The shape grows upwards from (0, 0), so x and y are its root and size scales its length: at
    /// 0.9 the tip lies 52.2 from the root instead of 58. Positive degrees lean it towards negative
    /// x, behind the figure. The closing Around(0, 0, 1) restores the plain frame; without it,
    /// later shapes would land in this one.
    /// </summary>
    static Cutout Plume(this Cutout cutout, float x, float y, float size, float degrees) => cutout.Around(x, y, size, degrees)
        .Pane("0 0 -4 20 -5 42 0 58! 5 42 4 20").Cut(0.6f, "0 4 0 50").PaneDisc(0, 46, 4).ShadeDisc(0, 46, 2.4f).LightDisc(0, 46, 1.1f).Around(0, 0, 1);

    /// <summary>
    /// The pane shares the tip (0, 54) with the leather and covers its upper part from about y 33,
    /// so both outlines must change together.
    /// </summary>
    static Cutout Tail(this Cutout cutout, float x, float y, float size, float degrees) => cutout.Around(x, y, size, degrees)
        .Leather("-2 0! -7 16 -8 34 0 54! 6 36 6 16 2 0!").Pane("-7.4 36! -3 33! 0 38! 3 33! 5.6 38! 3 46 0 54! -6 44").Around(0, 0, 1);

    /// <summary>
    /// The cloth starts on the pole's upper end, from y 50 down to 28, and extends towards negative
    /// x before the whole banner is tilted.
    /// </summary>
    static Cutout Banner(this Cutout cutout, float x, float y, float degrees) => cutout.Around(x, y, 1, degrees)
        .Stick(1, "0 0 0 50").Pane("0 50! -22 46! -16 40! -22 33! 0 28!").Cut(0.7f, "-4 46 -15 43").Cut(0.7f, "-4 33 -15 36").LightDisc(-7, 39.5f, 2).Around(0, 0, 1);

    /// <summary>
    /// The points begin 27 from the centre, outside the larger ring of radius 24.5. At 0 degrees
    /// the tip is at (1, 126), and steps of 45 degrees give eight even rays.
    /// </summary>
    static Cutout Ray(this Cutout cutout, float degrees) => cutout.Around(1, 88, 1, degrees).Pane("0 27! 2 31 0 38! -2 31").Around(0, 0, 1);
}
