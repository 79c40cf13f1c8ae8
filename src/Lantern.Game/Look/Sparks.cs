using System.Numerics;
using Lantern.Engine.Animation;
using Lantern.Engine.Drawing;
using Lantern.Game.Look.Scenery;

namespace Lantern.Game.Look;

/// <summary>An effect for a success: a flash with sparks in all directions. It lies over the block that it belongs to.</summary>
public sealed class Sparks : Graphic
{
    const int Count = 48;
    /// <summary>Duration in seconds, and the distances in canvas units that sparks fly outwards and fall.</summary>
    const float Duration = 1, Reach = 330, Fall = 190;

    float phase = 1;

    protected override bool IsSharp => false;

    public void Burst(Color color)
    {
        Color = color;
        this.Tween(Duration, Advance, Ease.Linear, nameof(Burst));
    }

    void Advance(float progress)
    {
        phase = progress;
        Redraw();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (phase >= 1 || Node.Rect is not { } rect)
            return;
        var dot = Lamps.SoftDot(atlas);
        var middle = (rect.Min + rect.Max) / 2;
        AddGlow(mesh, dot, middle, rect.Size.X * (1 + 2 * phase), Color.Lerp(Color.White, Color, phase), MathF.Max(0, 1 - 2.5f * phase));
        var spread = 1 - MathF.Pow(1 - phase, 3);
        for (var i = 0; i < Count; i++)
        {
            // These factors spread the angles and speeds evenly and independently of each other.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var speed = 0.25f + 0.75f * (i * 0.7549f % 1);
            var position = middle + new Vector2(cos, sin) * (Reach * speed * spread) - new Vector2(0, Fall * phase * phase);
            var twinkle = 0.75f + 0.25f * MathF.Sin(40 * phase + i);
            AddGlow(mesh, dot, position, (18 + 34 * (i * 0.57f % 1)) * (1 - 0.6f * phase), Color.Lerp(Color.White, Color, MathF.Min(1, phase * 1.6f)),
                MathF.Min(1, 2 * (1 - phase)) * twinkle);
        }
    }

    /// <summary>Draws a glow. The alpha of the packed colour is cleared, so that the colour is added to the background.</summary>
    static void AddGlow(Mesh mesh, in AtlasRegion dot, Vector2 middle, float size, Color color, float opacity) =>
        mesh.Add(middle - new Vector2(size / 2), new(size, 0), new(0, size), dot, Mesh.Pack(color.WithAlpha(opacity)) & 0x00FFFFFF);
}
