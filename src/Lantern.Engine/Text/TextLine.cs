namespace Lantern.Engine.Text;

/// <summary>A line's elements, from Start up to End, and its measures; spaces at its end don't count for the width.</summary>
readonly record struct TextLine(int Start, int End, float Width, float Height, float Ascent);
