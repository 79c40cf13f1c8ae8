using System.Numerics;
using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>Quads in the drawing object's own space, four vertices each: lower left, upper left, upper right, lower right.</summary>
public sealed class Mesh
{
    readonly List<Vertex> vertices = [];
    readonly List<int> pages = [];

    /// <summary>Screen pixels to one unit of the object's own space: what is painted for the atlas is painted at the size shown.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    public Span<Vertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    /// <summary>The atlas page of each quad.</summary>
    public ReadOnlySpan<int> Pages => CollectionsMarshal.AsSpan(pages);

    public int QuadCount => pages.Count;

    public void Clear()
    {
        vertices.Clear();
        pages.Clear();
    }

    /// <summary>Adds an upright quad that shows a piece of the atlas.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasPiece piece, Color color) =>
        Add(min, max, piece.Page, piece.UvMin, piece.UvMax, Pack(color), Pack(color));

    /// <summary>Adds an upright quad whose colour runs from top to bottom.</summary>
    public void Add(Vector2 min, Vector2 max, in AtlasPiece piece, Color top, Color bottom) =>
        Add(min, max, piece.Page, piece.UvMin, piece.UvMax, Pack(top), Pack(bottom));

    /// <summary>Adds any quad, corner by corner.</summary>
    public void Add(int page, in Vertex lowerLeft, in Vertex upperLeft, in Vertex upperRight, in Vertex lowerRight)
    {
        pages.Add(page);
        vertices.Add(lowerLeft);
        vertices.Add(upperLeft);
        vertices.Add(upperRight);
        vertices.Add(lowerRight);
    }

    public static uint Pack(Color color)
    {
        var alpha = Math.Clamp(color.A, 0, 1);
        static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
        return Byte(color.R * alpha) | Byte(color.G * alpha) << 8 | Byte(color.B * alpha) << 16 | Byte(alpha) << 24;
    }

    /// <summary>An atlas page has its first row on top, so the upper corners take the smaller v.</summary>
    void Add(Vector2 min, Vector2 max, int page, Vector2 uvMin, Vector2 uvMax, uint top, uint bottom) => Add(
        page,
        new Vertex { Position = new(min.X, min.Y, 0), Color = bottom, Uv = new(uvMin.X, uvMax.Y) },
        new Vertex { Position = new(min.X, max.Y, 0), Color = top, Uv = uvMin },
        new Vertex { Position = new(max.X, max.Y, 0), Color = top, Uv = new(uvMax.X, uvMin.Y) },
        new Vertex { Position = new(max.X, min.Y, 0), Color = bottom, Uv = uvMax });
}
