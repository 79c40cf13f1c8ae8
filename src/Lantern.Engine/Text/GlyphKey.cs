namespace Lantern.Engine.Text;

/// <summary>A glyph as it is painted for the atlas. All lengths are in pixels.</summary>
/// <param name="Shift">How far it lies right of a whole pixel, so that small text is evenly spaced.</param>
/// <param name="Outline">Width of a line around it.</param>
readonly record struct GlyphKey(byte Font, ushort Id, bool IsItalic, float Size, float Shift, float Outline);
