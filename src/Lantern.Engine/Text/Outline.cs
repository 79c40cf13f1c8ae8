namespace Lantern.Engine.Text;

/// <summary>A line around each character, so wide in units.</summary>
public readonly record struct Outline(Color Color, float Width);
