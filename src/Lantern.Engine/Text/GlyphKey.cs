namespace Lantern.Engine.Text;

/// <summary>A glyph as it is painted for the atlas: its size, and the width and softness of what lies around it, in pixels.</summary>
readonly record struct GlyphKey(byte Font, ushort Id, float Size, float Outline = 0, float Blur = 0);
