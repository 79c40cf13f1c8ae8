using Lantern.Engine.Drawing;

namespace Lantern.Engine.Text;

/// <summary>A painted glyph and its place in pixels, measured from the pen's point on the baseline, y down.</summary>
readonly record struct GlyphImage(AtlasPiece Piece, int Left, int Top, int Width, int Height);
