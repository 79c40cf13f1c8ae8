using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Engine.Widgets;

/// <summary>
/// A white rounded rectangle: filled, as an outline or blurred. Only its upper left corner is painted. The other corners mirror it, and the
/// space between them repeats its innermost pixel. Lengths are in screen pixels, so that all panels with the same radius share one image.
/// </summary>
/// <param name="Stroke">Width of the outline; 0 = filled.</param>
/// <param name="Blur">Distance by which the blur extends beyond the edge; 0 = sharp.</param>
readonly record struct RoundedMask(int Radius, float Stroke, int Blur)
{
    int CornerSize => Math.Max(Radius, (int)MathF.Ceiling(Stroke)) + Blur * 2 + 1;

    /// <summary>Adds the quads for a rectangle in the mesh's space, with a vertical gradient.</summary>
    public void Add(Mesh mesh, Atlas atlas, Vector2 min, Vector2 max, Color top, Color bottom)
    {
        if (this == default)
        {
            mesh.Add(min, max, atlas.Solid, top, bottom);
            return;
        }
        var imageSize = CornerSize + 1;
        var region = atlas.Get(this, imageSize, imageSize, static (canvas, mask) => mask.Paint(canvas));
        var margin = new Vector2(Blur / mesh.PixelsPerUnit);
        min -= margin;
        max += margin;
        var cornerSize = Vector2.Min(new Vector2(CornerSize / mesh.PixelsPerUnit), (max - min) / 2);
        var pixel = (region.UvMax - region.UvMin) / imageSize;
        var inner = region.UvMin + cornerSize * mesh.PixelsPerUnit * pixel;
        var between = region.UvMax - pixel / 2;

        Span<float> xs = [min.X, min.X + cornerSize.X, max.X - cornerSize.X, max.X];
        Span<float> ys = [max.Y, max.Y - cornerSize.Y, min.Y + cornerSize.Y, min.Y];
        Span<Vector2> starts = [region.UvMin, between, inner];
        Span<Vector2> ends = [inner, between, region.UvMin];
        for (var row = 0; row < 3; row++)
        {
            if (ys[row] <= ys[row + 1])
                continue;
            var upper = Color.Lerp(top, bottom, (max.Y - ys[row]) / (max.Y - min.Y));
            var lower = Color.Lerp(top, bottom, (max.Y - ys[row + 1]) / (max.Y - min.Y));
            for (var column = 0; column < 3; column++)
            {
                if (xs[column] >= xs[column + 1] || Stroke > 0 && row == 1 && column == 1)
                    continue;
                // With the solid region, the renderer knows that nothing behind it needs to be painted.
                var part = Blur == 0 && row == 1 && column == 1
                    ? atlas.Solid
                    : new AtlasRegion(region.Page, new Vector2(starts[column].X, starts[row].Y), new Vector2(ends[column].X, ends[row].Y));
                mesh.Add(new Vector2(xs[column], ys[row + 1]), new Vector2(xs[column + 1], ys[row]), part, upper, lower);
            }
        }
    }

    void Paint(SKCanvas canvas)
    {
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var blur = Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Blur / 2f) : null;
        paint.MaskFilter = blur;
        var rectSize = (CornerSize - Blur) * 2 + 2;
        var rect = SKRect.Create(Blur, Blur, rectSize, rectSize);
        var radius = (float)Radius;
        if (Stroke > 0)
        {
            paint.IsStroke = true;
            paint.StrokeWidth = Stroke;
            rect.Inflate(-Stroke / 2, -Stroke / 2);
            radius = Math.Max(0, radius - Stroke / 2);
        }
        canvas.DrawRoundRect(rect, radius, radius, paint);
    }
}
