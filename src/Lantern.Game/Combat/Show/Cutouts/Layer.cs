using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>One thing that is cut, in the order in which things lie on each other.</summary>
readonly record struct Layer(SKPath Path, Ink Ink, float Width = 0);

/// <summary>What light does to a layer.</summary>
enum Ink
{
    /// <summary>Dyed in the figure's colour.</summary>
    Leather,

    /// <summary>The same, in its shadow.</summary>
    Shade,

    /// <summary>A thin pane in the figure's second colour, which glows.</summary>
    Pane,

    /// <summary>Cut out: the light itself.</summary>
    Light,

    /// <summary>A line that is cut out, as wide as <see cref="Layer.Width"/> says.</summary>
    Cut,

    /// <summary>A thin thing that is no leather: a shaft, a string.</summary>
    Stick,
}
