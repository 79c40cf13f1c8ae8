namespace Lantern.Engine.Text;

/// <summary>A line around each character. The width has the unit of the label's font size.</summary>
public readonly record struct Outline(Color Color, float Width);
