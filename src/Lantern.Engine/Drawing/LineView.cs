using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>A line through two or more points; fewer show nothing. Width and colour change gradually from start to end.</summary>
public sealed class LineView : Graphic
{
    readonly List<Vector2> points = [];
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Color startColor = Color.White;
    Color endColor = Color.White;
    bool isLocal;

    public float StartWidth { get => startWidth; set => Set(ref startWidth, value); }
    public float EndWidth { get => endWidth; set => Set(ref endWidth, value); }
    public Color StartColor { get => startColor; set => Set(ref startColor, value); }
    public Color EndColor { get => endColor; set => Set(ref endColor, value); }

    /// <summary>Whether the points move with the node. Otherwise they are fixed in the world.</summary>
    public bool IsLocal { get => isLocal; set => Set(ref isLocal, value); }

    protected internal override bool IsSharp => false;
    protected internal override bool IgnoresTransform => !isLocal;

    public void SetPoints(params ReadOnlySpan<Vector2> newPoints)
    {
        points.Clear();
        points.AddRange(newPoints);
        Redraw();
    }

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        var length = 0f;
        for (var i = 1; i < points.Count; i++)
            length += Vector2.Distance(points[i - 1], points[i]);
        if (length <= 0)
            return;
        var pixels = Math.Max(1, (int)MathF.Round(Math.Max(startWidth, endWidth) * mesh.PixelsPerUnit));
        // A transparent row on either side makes the edges smooth at any angle.
        var region = atlas.Get((nameof(LineView), pixels), 2, pixels + 2, static (canvas, key) =>
        {
            using var paint = new SKPaint { Color = SKColors.White };
            canvas.DrawRect(0, 1, 2, key.pixels, paint);
        });
        var borderScale = (pixels + 2) / (float)pixels;
        var distance = 0f;
        var from = CornersAt(0, 0, length, borderScale, region);
        for (var i = 1; i < points.Count; i++)
        {
            distance += Vector2.Distance(points[i - 1], points[i]);
            var to = CornersAt(i, distance, length, borderScale, region);
            mesh.Add(region.Page, from.Right, from.Left, to.Left, to.Right);
            from = to;
        }
    }

    /// <summary>Returns both edges of the line at a point. At a bend they lie on the bisector, so that the segments meet without a gap.</summary>
    (Vertex Left, Vertex Right) CornersAt(int index, float distance, float length, float borderScale, AtlasRegion region)
    {
        var lengthShare = distance / length;
        var incoming = Direction(index - 1, -1);
        var outgoing = Direction(index, 1);
        if (incoming == Vector2.Zero)
            incoming = outgoing;
        if (outgoing == Vector2.Zero)
            outgoing = incoming;
        var averageDirection = incoming + outgoing;
        averageDirection = averageDirection.LengthSquared() < 0.01f ? outgoing : Vector2.Normalize(averageDirection);
        var stretch = 1 / Math.Max(0.4f, Vector2.Dot(averageDirection, outgoing));
        var toLeftEdge = new Vector2(-averageDirection.Y, averageDirection.X) * (float.Lerp(startWidth, endWidth, lengthShare) / 2 * borderScale * stretch);
        var color = Mesh.Pack(Color.Lerp(startColor, endColor, lengthShare) * Color);
        var u = (region.UvMin.X + region.UvMax.X) / 2;
        return (
            new Vertex { Position = new Vector3(points[index] + toLeftEdge, 0), Color = color, Uv = new Vector2(u, region.UvMin.Y) },
            new Vertex { Position = new Vector3(points[index] - toLeftEdge, 0), Color = color, Uv = new Vector2(u, region.UvMax.Y) });
    }

    /// <summary>
    /// Returns the direction of the segment that begins at this point. Segments without a length are skipped, forwards (step 1) or backwards (-1).
    /// </summary>
    Vector2 Direction(int index, int step)
    {
        for (; index >= 0 && index < points.Count - 1; index += step)
            if (points[index] != points[index + 1])
                return Vector2.Normalize(points[index + 1] - points[index]);
        return Vector2.Zero;
    }
}
