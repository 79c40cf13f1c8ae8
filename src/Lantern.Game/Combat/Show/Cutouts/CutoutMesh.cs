using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>Draws the parts of a figure according to its stance. One instance is enough for all figures of a stage.</summary>
sealed class CutoutMesh
{
    /// <summary>Soft parts are divided into rows to bend them. A stronger bend gets more rows, so that no corners are visible.</summary>
    const int MinRows = 2, MaxRows = 8, DegreesPerRow = 8;

    readonly Matrix3x2[] matrices = new Matrix3x2[(int)Joint.Count];
    readonly Link[] links = new Link[(int)Joint.Count];

    /// <summary>Sets the figure to draw and its stance. The matrix converts coordinates of the drawing into those of the mesh.</summary>
    public void Set(Cutout cutout, Stance stance, in Matrix3x2 transform)
    {
        matrices[(int)Joint.Root] = MatrixOf(default, 0, stance[Joint.Root]) * stance.Rotation * transform;
        foreach (var link in cutout.Links)
        {
            links[(int)link.Joint] = link;
            matrices[(int)link.Joint] = MatrixOf(link.Position, link.Rest, stance[link.Joint]) * matrices[(int)link.Parent];
        }
    }

    public void AddParts(Mesh mesh, PaintedCutout figure, Stance stance, Color color)
    {
        for (var i = 0; i < figure.Cutout.Parts.Count; i++)
            Add(mesh, figure.Cutout.Parts[i], stance, figure.PictureOf(i), default, Mesh.Pack(color));
    }

    /// <param name="coversBackground">Whether the glow covers what lies behind it. Otherwise it only adds light.</param>
    public void AddGlows(Mesh mesh, PaintedCutout figure, Stance stance, Color color, bool coversBackground = true)
    {
        var packed = coversBackground ? Mesh.Pack(color) : Mesh.Pack(color) & 0x00FFFFFF;
        for (var i = 0; i < figure.Cutout.Parts.Count; i++)
            Add(mesh, figure.Cutout.Parts[i], stance, figure.GlowOf(i), PaintedCutout.GlowMargin, packed);
    }

    /// <summary>Returns the matrix that scales and rotates parts around their joint and then shifts them.</summary>
    static Matrix3x2 MatrixOf(Vector2 pivot, float rest, in Stance.JointPose pose)
    {
        var (sin, cos) = MathF.SinCos((rest + pose.Angle) * MathF.PI / 180);
        var (right, up) = (new Vector2(cos, sin) * pose.Stretch.X, new Vector2(-sin, cos) * pose.Stretch.Y);
        var origin = pivot + pose.Shift - right * pivot.X - up * pivot.Y;
        return new Matrix3x2(right.X, right.Y, up.X, up.Y, origin.X, origin.Y);
    }

    void Add(Mesh mesh, Part part, Stance stance, AtlasRegion picture, Vector2 margin, uint color)
    {
        var (min, max) = (part.Min - margin, part.Max + margin);
        var link = links[(int)part.Joint];
        var bend = part.Joint == Joint.Root ? 0 : stance[part.Joint].Bend;
        var matrix = matrices[(int)part.Joint];
        if (link.FarEnd == Vector2.Zero || MathF.Abs(bend) < 0.2f)
        {
            mesh.Add(Vector2.Transform(min, matrix), new Vector2(matrix.M11, matrix.M12) * (max.X - min.X),
                new Vector2(matrix.M21, matrix.M22) * (max.Y - min.Y), picture, color);
            return;
        }
        // The rows lie across the direction to the part's far end.
        var isUpright = MathF.Abs(link.FarEnd.Y) > MathF.Abs(link.FarEnd.X);
        var rows = Math.Min(MinRows + (int)(MathF.Abs(bend) / DegreesPerRow), MaxRows);
        var (left, right) = Row(0);
        for (var row = 1; row <= rows; row++)
        {
            var (nextLeft, nextRight) = Row(row / (float)rows);
            if (isUpright)
                mesh.Add(picture.Page, left, nextLeft, nextRight, right);
            else
                mesh.Add(picture.Page, left, right, nextRight, nextLeft);
            (left, right) = (nextLeft, nextRight);
        }

        (Vertex, Vertex) Row(float share) => isUpright
            ? (Bent(new Vector2(min.X, float.Lerp(min.Y, max.Y, share)), 0, 1 - share), Bent(new Vector2(max.X, float.Lerp(min.Y, max.Y, share)), 1, 1 - share))
            : (Bent(new Vector2(float.Lerp(min.X, max.X, share), min.Y), share, 1), Bent(new Vector2(float.Lerp(min.X, max.X, share), max.Y), share, 0));

        Vertex Bent(Vector2 point, float u, float v)
        {
            var from = point - link.Position;
            var bendShare = Math.Clamp(Vector2.Dot(from, link.FarEnd) / link.FarEnd.LengthSquared(), 0, 1.2f);
            var (sin, cos) = MathF.SinCos(bend * bendShare * MathF.PI / 180);
            return Corner(link.Position + new Vector2(from.X * cos - from.Y * sin, from.X * sin + from.Y * cos), picture, u, v);
        }

        Vertex Corner(Vector2 point, in AtlasRegion picture, float u, float v) => new()
        {
            Position = new Vector3(Vector2.Transform(point, matrix), 0),
            Color = color,
            Uv = new Vector2(float.Lerp(picture.UvMin.X, picture.UvMax.X, u), float.Lerp(picture.UvMin.Y, picture.UvMax.Y, v)),
        };
    }
}
