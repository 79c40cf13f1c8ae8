/*
 * Draws a rounded bar centred on the node's origin: a dark rim first, then the filled part in the
 * graphic's colour over it. Both stretch one white shape from the atlas, whose key contains its
 * size in pixels.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Look.Scenery;

/// <summary>The thin bar over a figure on the stage, around its object's place and in world units.</summary>
public sealed class HealthBar : Graphic
{
    static readonly Vector2 size = new(1.7f, 0.17f);

    float value = 1;

    /// <summary>How much is left, from 0 to 1.</summary>
    public float Value { get => value; set => Set(ref this.value, Math.Clamp(value, 0, 1)); }

    protected override bool IsSharp => false;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        var pixels = size * mesh.PixelsPerUnit;
        // At least one pixel each way, so that a tiny scale never asks for an empty shape.
        var (width, height) = (Math.Max(1, (int)pixels.X), Math.Max(1, (int)pixels.Y));
        var bar = atlas.Get((nameof(HealthBar), width, height), width, height, static (canvas, key) =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawRoundRect(0, 0, key.width, key.height, key.height / 2f, key.height / 2f, paint);
        });
        var rim = new Vector2(size.Y * 0.18f);
        mesh.Add(-size / 2 - rim, size / 2 + rim, bar, Theme.Night.WithAlpha(0.9f));
        // Cuts the shape at the same share as its quad, so the left end isn't squeezed: at 0.25,
        // the quad ends at x = -0.425 and shows the left quarter.
        var filled = bar with { UvMax = bar.UvMax with { X = float.Lerp(bar.UvMin.X, bar.UvMax.X, value) } };
        mesh.Add(-size / 2, new Vector2((value - 0.5f) * size.X, size.Y / 2), filled, Color);
    }
}
