namespace Lantern.Engine.Drawing;

/// <summary>A rectangle of whole screen pixels from the upper left; the lower right edge is outside.</summary>
public readonly record struct PixelRect(int Left, int Top, int Right, int Bottom)
{
    public bool IsEmpty => Right <= Left || Bottom <= Top;

    public PixelRect Cut(PixelRect other) => new(
        Math.Max(Left, other.Left), Math.Max(Top, other.Top), Math.Min(Right, other.Right), Math.Min(Bottom, other.Bottom));

    public PixelRect Grown(int margin) => new(Left - margin, Top - margin, Right + margin, Bottom + margin);
}
