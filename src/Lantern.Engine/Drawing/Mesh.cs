using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>The quads of a graphic, in the node's own space. Each has four vertices: lower left, upper left, upper right, lower right.</summary>
public sealed class Mesh
{
    Vertex[] vertices = [];
    int[] pages = [];

    /// <summary>Screen pixels per unit of the node's own space, so that atlas regions can be requested in the size at which they are shown.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    public Span<Vertex> Vertices => vertices.AsSpan(0, QuadCount * 4);

    /// <summary>The atlas page of each quad.</summary>
    public ReadOnlySpan<int> Pages => pages.AsSpan(0, QuadCount);

    public int QuadCount { get; private set; }

    public void Clear() => QuadCount = 0;

    /// <summary>Adds an upright quad that shows a region of the atlas.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasRegion region, Color color)
    {
        var packed = Pack(color);
        Add(min, max, region, packed, packed, packed, packed);
    }

    /// <summary>Adds an upright quad with a vertical gradient.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasRegion region, Color top, Color bottom)
    {
        var (packedTop, packedBottom) = (Pack(top), Pack(bottom));
        Add(min, max, region, packedTop, packedTop, packedBottom, packedBottom);
    }

    /// <summary>Adds an upright quad with a colour for each corner.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasRegion region, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight) =>
        Add(min, max, region, Pack(topLeft), Pack(topRight), Pack(bottomLeft), Pack(bottomRight));

    /// <summary>Adds a quad at any angle, from its lower left corner and the vectors of two sides. The colour comes from <see cref="Pack"/>.</summary>
    public void Add(Vector2 corner, Vector2 right, Vector2 up, in AtlasRegion region, uint color)
    {
        var corners = AddQuad(region.Page);
        corners[0] = new Vertex { Position = new(corner, 0), Color = color, Uv = new(region.UvMin.X, region.UvMax.Y) };
        corners[1] = new Vertex { Position = new(corner + up, 0), Color = color, Uv = region.UvMin };
        corners[2] = new Vertex { Position = new(corner + up + right, 0), Color = color, Uv = new(region.UvMax.X, region.UvMin.Y) };
        corners[3] = new Vertex { Position = new(corner + right, 0), Color = color, Uv = region.UvMax };
    }

    public void Add(int page, in Vertex lowerLeft, in Vertex upperLeft, in Vertex upperRight, in Vertex lowerRight)
    {
        var corners = AddQuad(page);
        corners[0] = lowerLeft;
        corners[1] = upperLeft;
        corners[2] = upperRight;
        corners[3] = lowerRight;
    }

    /// <summary>Converts a colour to premultiplied bytes, with red in the lowest.</summary>
    public static uint Pack(Color color)
    {
        var alpha = Math.Clamp(color.A, 0, 1);
        static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
        return Byte(color.R * alpha) | Byte(color.G * alpha) << 8 | Byte(color.B * alpha) << 16 | Byte(alpha) << 24;
    }

    /// <summary>Adds an upright quad. Atlas pages have their first row on top, so the upper corners get the smaller y on the page.</summary>
    void Add(Vector2 min, Vector2 max, in AtlasRegion region, uint topLeft, uint topRight, uint bottomLeft, uint bottomRight)
    {
        var corners = AddQuad(region.Page);
        corners[0] = new Vertex { Position = new(min, 0), Color = bottomLeft, Uv = new(region.UvMin.X, region.UvMax.Y) };
        corners[1] = new Vertex { Position = new(min.X, max.Y, 0), Color = topLeft, Uv = region.UvMin };
        corners[2] = new Vertex { Position = new(max, 0), Color = topRight, Uv = new(region.UvMax.X, region.UvMin.Y) };
        corners[3] = new Vertex { Position = new(max.X, min.Y, 0), Color = bottomRight, Uv = region.UvMax };
    }

    Span<Vertex> AddQuad(int page)
    {
        if (QuadCount == pages.Length)
        {
            Array.Resize(ref pages, Math.Max(1, QuadCount * 2));
            Array.Resize(ref vertices, pages.Length * 4);
        }
        pages[QuadCount] = page;
        return vertices.AsSpan(QuadCount++ * 4, 4);
    }
}
