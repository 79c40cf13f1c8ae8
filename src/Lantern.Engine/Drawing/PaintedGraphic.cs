using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>A graphic as it was painted.</summary>
struct PaintedGraphic(in DrawItem item, int firstQuad)
{
    public readonly DrawItem Item = item;
    public readonly int FirstQuad = firstQuad;

    /// <summary>The objects that hold these serve other graphics later.</summary>
    readonly int page = item.Graphic.Drawn.Page;
    readonly Matrix3x2 toScreen = item.Area.Space.ToScreen;
    readonly PixelRect clip = item.Area.Pixels;

    /// <summary>Its place in the picture before; -1 when it is new there.</summary>
    public int PlaceBefore = -1;

    /// <summary>Pictures painted since it last changed.</summary>
    public int Age;

    /// <summary>Nothing of it shows outside.</summary>
    public PixelRect Bounds { get; private set; }

    /// <summary>Nothing behind it shows here.</summary>
    public PixelRect Cover { get; private set; }

    /// <summary>Whether it lies on the same page, in the same place and cut in the same way. What lies on several pages never does.</summary>
    public readonly bool IsPlacedLike(in PaintedGraphic other) =>
        page >= 0 && page == other.page && Item.QuadCount == other.Item.QuadCount && clip == other.clip && toScreen == other.toScreen;

    public void Keep(in PaintedGraphic before) => (Bounds, Cover, Age) = (before.Bounds, before.Cover, before.Age + 1);

    public void Measure(ReadOnlySpan<Vertex> corners, Atlas atlas)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (var quad = 0; quad < corners.Length; quad += 4)
        {
            var (quadMin, quadMax) = BoundsOf(corners.Slice(quad, 4));
            min = Vector2.Min(min, quadMin);
            max = Vector2.Max(max, quadMax);
            if (IsOpaque(corners.Slice(quad, 4)) && atlas.IsSolid(page, corners[quad].Uv))
                CoverMore(quadMin, quadMax);
        }
        Bounds = Around(min, max);
    }

    /// <summary>Where one of its quads shows.</summary>
    public readonly PixelRect PlaceOf(ReadOnlySpan<Vertex> quad)
    {
        var (min, max) = BoundsOf(quad);
        return Around(min, max);
    }

    static (Vector2 Min, Vector2 Max) BoundsOf(ReadOnlySpan<Vertex> corners)
    {
        var (a, b, c, d) = (At(corners[0]), At(corners[1]), At(corners[2]), At(corners[3]));
        return (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    static Vector2 At(in Vertex corner) => new(corner.Position.X, corner.Position.Y);

    /// <summary>An upright quad that shows a single point, without any transparency.</summary>
    static bool IsOpaque(ReadOnlySpan<Vertex> corners)
    {
        const uint Opaque = 0xFF000000;
        return corners[0].Uv == corners[2].Uv
            && (corners[0].Color & corners[1].Color & corners[2].Color & corners[3].Color & Opaque) == Opaque
            && corners[0].Position.X == corners[1].Position.X && corners[2].Position.X == corners[3].Position.X
            && corners[0].Position.Y == corners[3].Position.Y && corners[1].Position.Y == corners[2].Position.Y;
    }

    /// <summary>The largest one counts.</summary>
    void CoverMore(Vector2 min, Vector2 max)
    {
        (min, max) = OnScreen(min, max);
        var cover = new PixelRect((int)MathF.Ceiling(min.X), (int)MathF.Ceiling(min.Y), (int)MathF.Floor(max.X), (int)MathF.Floor(max.Y)).Cut(clip);
        if (!cover.IsEmpty && cover.Area > Cover.Area)
            Cover = cover;
    }

    /// <summary>The pixels that this touches.</summary>
    readonly PixelRect Around(Vector2 min, Vector2 max)
    {
        (min, max) = OnScreen(min, max);
        return new PixelRect((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y), (int)MathF.Ceiling(max.X), (int)MathF.Ceiling(max.Y)).Cut(clip);
    }

    /// <summary>A view is never turned, only mirrored.</summary>
    readonly (Vector2 Min, Vector2 Max) OnScreen(Vector2 min, Vector2 max)
    {
        var (a, b) = (Vector2.Transform(min, toScreen), Vector2.Transform(max, toScreen));
        return (Vector2.Min(a, b), Vector2.Max(a, b));
    }
}
