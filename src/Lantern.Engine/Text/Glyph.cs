namespace Lantern.Engine.Text;

/// <summary>A character's glyph in a font. The advance is the distance to the next glyph, for a font size of 1.</summary>
readonly record struct Glyph(ushort Id, byte Font, float Advance);
