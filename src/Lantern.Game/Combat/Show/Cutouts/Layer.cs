using SkiaSharp;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>One shape or line of a part. Later layers lie on top of earlier ones.</summary>
/// <param name="Width">Width of the line; 0 for a filled shape.</param>
readonly record struct Layer(SKPath Path, Ink Ink, float Width = 0);

/// <summary>How a layer is painted.</summary>
enum Ink
{
    /// <summary>Leather like that of a shadow puppet, in the figure's colour.</summary>
    Leather,

    /// <summary>Leather in a darker shade of that colour.</summary>
    Shade,

    /// <summary>A translucent pane in the figure's second colour, lit from behind.</summary>
    Pane,

    /// <summary>A hole through which the light behind the figure shines.</summary>
    Light,

    /// <summary>A line that is cut out, with the width in <see cref="Layer.Width"/>.</summary>
    Cut,

    /// <summary>A thin object that isn't leather, such as a shaft or a string.</summary>
    Stick,
}
