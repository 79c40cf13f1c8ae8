using Lantern.Engine.Drawing;

namespace Lantern.Engine.Text;

/// <summary>A painted glyph and its place in pixels, measured from the pen's point on the baseline, y down.</summary>
/// <param name="Generation">That of the atlas when it gave the piece; -1 before it was asked.</param>
readonly record struct GlyphImage(AtlasPiece Piece, int Generation, int Left, int Top, int Width, int Height);
