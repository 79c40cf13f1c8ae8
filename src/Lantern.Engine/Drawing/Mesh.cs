using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>Quads in the drawing object's own space, four vertices each: lower left, upper left, upper right, lower right.</summary>
public sealed class Mesh
{
    Vertex[] vertices = [];
    int[] pages = [];

    /// <summary>Screen pixels to one unit of the object's own space: what is painted for the atlas is painted at the size shown.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    public Span<Vertex> Vertices => vertices.AsSpan(0, QuadCount * 4);

    /// <summary>The atlas page of each quad.</summary>
    public ReadOnlySpan<int> Pages => pages.AsSpan(0, QuadCount);

    public int QuadCount { get; private set; }

    public void Clear() => QuadCount = 0;

    /// <summary>Adds an upright quad that shows a piece of the atlas.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasPiece piece, Color color)
    {
        var packed = Pack(color);
        Add(min, max, piece, packed, packed, packed, packed);
    }

    /// <summary>Adds an upright quad whose colour runs from top to bottom.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasPiece piece, Color top, Color bottom)
    {
        var (above, below) = (Pack(top), Pack(bottom));
        Add(min, max, piece, above, above, below, below);
    }

    /// <summary>Adds an upright quad with a colour for each corner.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasPiece piece, Color topLeft, Color topRight, Color bottomLeft, Color bottomRight) =>
        Add(min, max, piece, Pack(topLeft), Pack(topRight), Pack(bottomLeft), Pack(bottomRight));

    /// <summary>Adds any quad, corner by corner.</summary>
    public void Add(int page, in Vertex lowerLeft, in Vertex upperLeft, in Vertex upperRight, in Vertex lowerRight)
    {
        if (QuadCount == pages.Length)
        {
            Array.Resize(ref pages, Math.Max(1, QuadCount * 2));
            Array.Resize(ref vertices, pages.Length * 4);
        }
        pages[QuadCount] = page;
        var corners = vertices.AsSpan(QuadCount * 4, 4);
        corners[3] = lowerRight;
        corners[2] = upperRight;
        corners[1] = upperLeft;
        corners[0] = lowerLeft;
        QuadCount++;
    }

    public static uint Pack(Color color)
    {
        var alpha = Math.Clamp(color.A, 0, 1);
        static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
        return Byte(color.R * alpha) | Byte(color.G * alpha) << 8 | Byte(color.B * alpha) << 16 | Byte(alpha) << 24;
    }

    /// <summary>An atlas page has its first row on top, so the upper corners take the smaller v.</summary>
    void Add(Vector2 min, Vector2 max, in AtlasPiece piece, uint topLeft, uint topRight, uint bottomLeft, uint bottomRight) => Add(
        piece.Page,
        new Vertex { Position = new(min.X, min.Y, 0), Color = bottomLeft, Uv = new(piece.UvMin.X, piece.UvMax.Y) },
        new Vertex { Position = new(min.X, max.Y, 0), Color = topLeft, Uv = piece.UvMin },
        new Vertex { Position = new(max.X, max.Y, 0), Color = topRight, Uv = new(piece.UvMax.X, piece.UvMin.Y) },
        new Vertex { Position = new(max.X, min.Y, 0), Color = bottomRight, Uv = piece.UvMax });
}
