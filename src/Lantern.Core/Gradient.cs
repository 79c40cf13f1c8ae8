namespace Lantern.Core;

/// <summary>Colours of the four corners of a line, multiplied with that of the text. Words with a colour of their own keep it.</summary>
public readonly record struct Gradient(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    public Gradient(Color top, Color bottom) : this(top, top, bottom, bottom) { }

    /// <summary>At a point of the line, from 0 to 1 to the right and downwards.</summary>
    public Color At(float x, float y) => Color.Lerp(Color.Lerp(TopLeft, TopRight, x), Color.Lerp(BottomLeft, BottomRight, x), y);
}
