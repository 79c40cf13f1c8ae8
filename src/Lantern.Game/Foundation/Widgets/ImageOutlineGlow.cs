using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Foundation.Widgets;

/// <summary>
/// A soft glow around a sprite, drawn as rings of tinted copies that are shifted outwards. It lies behind the image with the same sprite, in a rectangle
/// of the same size.
/// </summary>
public sealed class ImageOutlineGlow : Graphic
{
    Sprite? sprite;
    Color m_GlowColor = new(1, 1, 0, 0.8f);
    float m_GlowRange = 5;
    float m_GlowIntensity = 1;
    int m_GlowQuality = 8;
    bool m_UseGradient = true;

    public Sprite? Sprite { get => sprite; set => Set(ref sprite, value); }
    public Color glowColor { get => m_GlowColor; set => Set(ref m_GlowColor, value); }

    /// <summary>Distance of the outermost ring from the sprite, in canvas units.</summary>
    public float glowRange { get => m_GlowRange; set => Set(ref m_GlowRange, Math.Max(0, value)); }

    /// <summary>Factor for the opacity of the glow.</summary>
    public float glowIntensity { get => m_GlowIntensity; set => Set(ref m_GlowIntensity, Math.Max(0, value)); }

    /// <summary>The number of rings, and approximately that of copies in each ring.</summary>
    public int glowQuality { get => m_GlowQuality; set => Set(ref m_GlowQuality, Math.Clamp(value, 3, 32)); }

    /// <summary>Whether the rings fade out towards the outside.</summary>
    public bool useGradient { get => m_UseGradient; set => Set(ref m_UseGradient, value); }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (sprite is null || glowRange <= 0 || Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        var size = sprite.Size * Math.Min(rect.Size.X / sprite.Width, rect.Size.Y / sprite.Height);
        var pixels = size * mesh.PixelsPerUnit;
        var region = sprite.GetRegion(atlas, (int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
        var min = (rect.Min + rect.Max - size) / 2;
        for (var ring = 1; ring <= glowQuality; ring++)
        {
            var distanceShare = ring / (float)glowQuality;
            var opacity = Math.Clamp(glowIntensity * glowColor.A * (useGradient ? 1 - distanceShare : 1), 0, 1);
            for (var degrees = 0; degrees < 360; degrees += 360 / glowQuality)
            {
                var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
                var corner = min + new Vector2(cos, sin) * (distanceShare * glowRange);
                mesh.Add(corner, corner + size, region, glowColor.WithAlpha(opacity) * Color);
            }
        }
    }
}
