namespace Lantern.Engine.Text;

/// <summary>A line around each character. The width is in units.</summary>
public readonly record struct Outline(Color Color, float Width);
