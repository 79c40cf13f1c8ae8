namespace Lantern.Engine.Text;

/// <summary>Identifies a glyph that is painted for the atlas. All lengths are in pixels.</summary>
/// <param name="Shift">Distance to the right of a whole pixel, so that small text is evenly spaced.</param>
/// <param name="Outline">Width of the outline; 0 = none.</param>
readonly record struct GlyphKey(byte Font, ushort Id, bool IsItalic, float Size, float Shift, float Outline);
