using Lantern.Engine.Drawing;

namespace Lantern.Engine.Text;

/// <summary>A painted glyph and its bounds in pixels, measured from the pen position on the baseline, y down.</summary>
/// <param name="Generation">The <see cref="Atlas.Generation"/> in which the region was requested; -1 if it hasn't been requested yet.</param>
readonly record struct GlyphImage(AtlasRegion Region, int Generation, int Left, int Top, int Width, int Height);
