using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>A graphic as it appears in one picture, for the comparison with the next.</summary>
struct PaintedGraphic(in DrawItem item, int firstQuad)
{
    public readonly DrawItem Item = item;
    public readonly int FirstQuad = firstQuad;

    /// <summary>Page, matrix and clipping are copied, because the objects that contain them change before the next picture is compared.</summary>
    readonly int page = item.Graphic.Drawn.Page;
    readonly Matrix3x2 toScreen = item.Area.Space.ToScreen;
    readonly PixelRect clip = item.Area.Pixels;

    /// <summary>Index in the previous picture; -1 if the graphic wasn't there.</summary>
    public int PreviousIndex = -1;

    /// <summary>Number of pictures painted since the graphic last changed.</summary>
    public int Age;

    /// <summary>Rectangle that contains all visible pixels of the graphic.</summary>
    public PixelRect Bounds { get; private set; }

    /// <summary>Rectangle in which the graphic hides everything behind it.</summary>
    public PixelRect Cover { get; private set; }

    /// <summary>Returns whether both graphics have the same page, number of quads, matrix and clipping. Always false for graphics on several pages.</summary>
    public readonly bool IsDrawnLike(in PaintedGraphic other) =>
        page >= 0 && page == other.page && Item.QuadCount == other.Item.QuadCount && clip == other.clip && toScreen == other.toScreen;

    /// <summary>Reuses the rectangles of the previous picture, in which the graphic was the same.</summary>
    public void ReuseBounds(in PaintedGraphic previous) => (Bounds, Cover, Age) = (previous.Bounds, previous.Cover, previous.Age + 1);

    /// <summary>Calculates <see cref="Bounds"/> and <see cref="Cover"/> from the vertices.</summary>
    public void Measure(ReadOnlySpan<Vertex> corners, Atlas atlas)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var quad = 0; quad < corners.Length; quad += 4)
        {
            var (quadMin, quadMax) = BoundsOf(corners.Slice(quad, 4));
            min = Vector2.Min(min, quadMin);
            max = Vector2.Max(max, quadMax);
            if (IsOpaque(corners.Slice(quad, 4)) && atlas.IsSolid(page, corners[quad].Uv))
                EnlargeCover(quadMin, quadMax);
        }
        Bounds = ToPixels(min, max);
    }

    /// <summary>Returns the pixels touched by one of the quads.</summary>
    public readonly PixelRect PixelsOf(ReadOnlySpan<Vertex> quad)
    {
        var (min, max) = BoundsOf(quad);
        return ToPixels(min, max);
    }

    static (Vector2 Min, Vector2 Max) BoundsOf(ReadOnlySpan<Vertex> corners)
    {
        var (a, b, c, d) = (PositionOf(corners[0]), PositionOf(corners[1]), PositionOf(corners[2]), PositionOf(corners[3]));
        return (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    static Vector2 PositionOf(in Vertex corner) => new(corner.Position.X, corner.Position.Y);

    /// <summary>Returns whether the quad is upright, shows a single point of the page and has no transparency.</summary>
    static bool IsOpaque(ReadOnlySpan<Vertex> corners)
    {
        const uint Opaque = 0xFF000000;
        return corners[0].Uv == corners[2].Uv
            && (corners[0].Color & corners[1].Color & corners[2].Color & corners[3].Color & Opaque) == Opaque
            && corners[0].Position.X == corners[1].Position.X && corners[2].Position.X == corners[3].Position.X
            && corners[0].Position.Y == corners[3].Position.Y && corners[1].Position.Y == corners[2].Position.Y;
    }

    /// <summary>Makes this quad the cover if it is larger than the current one.</summary>
    void EnlargeCover(Vector2 min, Vector2 max)
    {
        (min, max) = OnScreen(min, max);
        var cover = new PixelRect((int)MathF.Ceiling(min.X), (int)MathF.Ceiling(min.Y), (int)MathF.Floor(max.X), (int)MathF.Floor(max.Y)).Intersect(clip);
        if (!cover.IsEmpty && cover.Area > Cover.Area)
            Cover = cover;
    }

    /// <summary>Returns the pixels touched by an area, after clipping.</summary>
    readonly PixelRect ToPixels(Vector2 min, Vector2 max)
    {
        (min, max) = OnScreen(min, max);
        return new PixelRect((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y), (int)MathF.Ceiling(max.X), (int)MathF.Ceiling(max.Y)).Intersect(clip);
    }

    /// <summary>Converts an area to screen pixels. Two corners are enough, because a camera never rotates the picture.</summary>
    readonly (Vector2 Min, Vector2 Max) OnScreen(Vector2 min, Vector2 max)
    {
        var (a, b) = (Vector2.Transform(min, toScreen), Vector2.Transform(max, toScreen));
        return (Vector2.Min(a, b), Vector2.Max(a, b));
    }
}
