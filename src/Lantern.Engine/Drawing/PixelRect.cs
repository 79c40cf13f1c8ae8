namespace Lantern.Engine.Drawing;

/// <summary>A rectangle of whole screen pixels, measured from the upper left. Right and bottom are exclusive.</summary>
public readonly record struct PixelRect(int Left, int Top, int Right, int Bottom)
{
    public bool IsEmpty => Right <= Left || Bottom <= Top;
    public int Width => Right - Left;
    public int Height => Bottom - Top;

    public int Area => Width * Height;

    public bool Contains(PixelRect other) => other.Left >= Left && other.Top >= Top && other.Right <= Right && other.Bottom <= Bottom;

    /// <summary>Returns the part that both rectangles have in common. It may be empty.</summary>
    public PixelRect Intersect(PixelRect other) => new(
        Math.Max(Left, other.Left), Math.Max(Top, other.Top), Math.Min(Right, other.Right), Math.Min(Bottom, other.Bottom));

    /// <summary>Returns the smallest rectangle that contains both rectangles.</summary>
    public PixelRect Joined(PixelRect other) => new(
        Math.Min(Left, other.Left), Math.Min(Top, other.Top), Math.Max(Right, other.Right), Math.Max(Bottom, other.Bottom));

    public PixelRect Grown(int margin) => new(Left - margin, Top - margin, Right + margin, Bottom + margin);
}
