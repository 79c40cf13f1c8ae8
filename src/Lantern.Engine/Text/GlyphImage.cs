using Lantern.Engine.Drawing;

namespace Lantern.Engine.Text;

/// <summary>A painted glyph and its bounds in pixels, measured from the pen position on the baseline, y down.</summary>
/// <param name="Generation">Generation of the atlas when it returned the region; -1 if the region hasn't been requested yet.</param>
readonly record struct GlyphImage(AtlasRegion Region, int Generation, int Left, int Top, int Width, int Height);
