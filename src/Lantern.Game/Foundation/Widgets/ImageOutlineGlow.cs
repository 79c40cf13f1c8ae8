using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>A soft glow around the outline of a picture. It lies behind the image that shows the same sprite, in a rectangle of the same size.</summary>
public sealed class ImageOutlineGlow : Graphic
{
    Sprite? sprite;
    Color m_GlowColor = new(1, 1, 0, 0.8f);
    float m_GlowRange = 5;
    float m_GlowIntensity = 1;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }
    public Color glowColor { get => m_GlowColor; set => Set(ref m_GlowColor, value); }

    /// <summary>How far it reaches, in units.</summary>
    public float glowRange { get => m_GlowRange; set => Set(ref m_GlowRange, Math.Max(0, value)); }

    public float glowIntensity { get => m_GlowIntensity; set => Set(ref m_GlowIntensity, Math.Max(0, value)); }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        var opacity = Math.Min(1, glowColor.A * glowIntensity);
        if (sprite is null || glowRange <= 0 || opacity <= 0 || Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        var size = sprite.Size * Math.Min(rect.Size.X / sprite.Width, rect.Size.Y / sprite.Height);
        var pixels = size * mesh.PixelsPerUnit;
        var shape = new Shape(sprite, Math.Max(1, (int)pixels.X), Math.Max(1, (int)pixels.Y), Math.Max(1, (int)MathF.Round(glowRange * mesh.PixelsPerUnit)));
        var piece = atlas.Get(shape, shape.Width + 2 * shape.Range, shape.Height + 2 * shape.Range, static (canvas, shape) => shape.Paint(canvas));
        var centre = (rect.Min + rect.Max) / 2;
        var half = size / 2 + new Vector2(glowRange);
        mesh.Add(centre - half, centre + half, piece, glowColor.WithAlpha(opacity) * Color);
    }

    /// <summary>A sprite's silhouette in white, grown and blurred; all lengths in pixels.</summary>
    readonly record struct Shape(Sprite Sprite, int Width, int Height, int Range)
    {
        public void Paint(SKCanvas canvas)
        {
            using var white = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
            using var grown = SKImageFilter.CreateDilate(Range / 3f, Range / 3f);
            using var blurred = SKImageFilter.CreateBlur(Range / 4f, Range / 4f, grown);
            using var paint = new SKPaint { ColorFilter = white, ImageFilter = blurred };
            canvas.SaveLayer(paint);
            canvas.Translate(Range, Range);
            canvas.Scale(Width / (float)Sprite.Width, Height / (float)Sprite.Height);
            Sprite.Paint(canvas);
            canvas.Restore();
        }
    }
}
