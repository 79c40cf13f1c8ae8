namespace Lantern.Engine.Text;

/// <summary>One character's drawing in a font; its advance belongs to a font size of 1.</summary>
readonly record struct Glyph(ushort Id, byte Font, float Advance);
