namespace Lantern.Core;

/// <summary>Colours for the four corners of a line of text, multiplied by the text colour. Words coloured by a tag are not affected.</summary>
public readonly record struct Gradient(Color TopLeft, Color TopRight, Color BottomLeft, Color BottomRight)
{
    public Gradient(Color top, Color bottom) : this(top, top, bottom, bottom) { }

    /// <summary>Returns the colour at a point of the line: x from 0 (left) to 1 (right), y from 0 (top) to 1 (bottom).</summary>
    public Color At(float x, float y) => Color.Lerp(Color.Lerp(TopLeft, TopRight, x), Color.Lerp(BottomLeft, BottomRight, x), y);
}
