using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>A line of hills across its rectangle, with a bright edge. It is drawn as plain stripes without a texture, so it is cheap at any size.</summary>
public sealed class Ridge : Graphic
{
    const int MinStripes = 54, StripesPerHill = 24;

    /// <summary>Mean height of the line, as a fraction of the rectangle's height.</summary>
    public float MeanHeight { get; set; } = 0.5f;

    /// <summary>Maximum distance of the line from its mean height, in the units of the rectangle's size.</summary>
    public float Swell { get; set; } = 40;

    /// <summary>Number of hills side by side.</summary>
    public float Hills { get; set; } = 1;

    /// <summary>Shifts the hills sideways, in radians.</summary>
    public float Phase { get; set; }

    /// <summary>Lower end of the hills, as a fraction of the rectangle's height.</summary>
    public float Foot { get; set; }

    public Color Top { get; set; }
    public Color Bottom { get; set; }
    public Color Edge { get; set; }
    public float EdgeWidth { get; set; } = 5;

    protected override bool IsSharp => false;
    protected override bool IsLit => true;

    /// <summary>Returns the height of the line above the lower edge of the rectangle, at a fraction of its width.</summary>
    public float HeightAt(float widthShare)
    {
        var angle = Phase + widthShare * Hills * MathF.Tau;
        return MeanHeight * Node.Rect!.Size.Y
            + Swell * (0.62f * MathF.Sin(angle) + 0.28f * MathF.Sin(angle * 2.3f + 1.7f) + 0.1f * MathF.Sin(angle * 5.1f + 0.4f));
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        var solid = atlas.Solid;
        var (clear, edge, top, bottom) = (Mesh.Pack(Edge.WithAlpha(0)), Mesh.Pack(Edge * Color), Mesh.Pack(Top * Color), Mesh.Pack(Bottom * Color));
        var blur = EdgeWidth * 0.3f;
        var foot = rect.Min.Y + Foot * rect.Size.Y;
        var count = Math.Max(MinStripes, (int)(Hills * StripesPerHill));
        var left = PointAt(0);
        for (var i = 1; i <= count; i++)
        {
            var right = PointAt(i / (float)count);
            Add(blur, clear, 0, edge);
            Add(0, edge, -EdgeWidth, top);
            mesh.Add(solid.Page, Corner(left with { Y = foot }, bottom), Corner(Lower(left, EdgeWidth), top), Corner(Lower(right, EdgeWidth), top),
                Corner(right with { Y = foot }, bottom));
            left = right;

            void Add(float upper, uint upperColor, float lower, uint lowerColor) => mesh.Add(
                solid.Page, Corner(Lower(left, -lower), lowerColor), Corner(Lower(left, -upper), upperColor), Corner(Lower(right, -upper), upperColor),
                Corner(Lower(right, -lower), lowerColor));
        }

        Vector2 PointAt(float widthShare) => rect.Min + new Vector2(widthShare * rect.Size.X, HeightAt(widthShare));
        Vertex Corner(Vector2 point, uint color) => new() { Position = new Vector3(point, 0), Color = color, Uv = solid.UvMin };
        static Vector2 Lower(Vector2 point, float by) => point with { Y = point.Y - by };
    }
}
