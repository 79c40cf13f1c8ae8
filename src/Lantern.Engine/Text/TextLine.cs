namespace Lantern.Engine.Text;

/// <summary>
/// The elements of a line, from Start (inclusive) to End (exclusive), and its size. The width doesn't include spaces at the end. The ascent is the
/// part of the height above the baseline.
/// </summary>
readonly record struct TextLine(int Start, int End, float Width, float Height, float Ascent);
