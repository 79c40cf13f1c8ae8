/*
 * Fits the sprite into the node's rectangle when the mesh is filled, requesting an atlas region
 * for the final size in screen pixels.
 */
using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Widgets;

/// <summary>Shows a sprite in the middle of its rectangle, as large as fits and in this component's colour.</summary>
public sealed class Image : Graphic, IMeasured, IPointerSurface
{
    Sprite? sprite;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            // Measure returns the sprite's size, so the layout is invalidated if that differs. The
            // comparison needs the old sprite, before Set replaces it.
            if (sprite?.Size != value?.Size)
                Node?.Rect?.Invalidate();
            Set(ref sprite, value);
        }
    }

    public bool CatchesPointer { get; set; }

    public Vector2 Measure(float maxWidth) => sprite?.Size ?? Vector2.Zero;

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        if (sprite is null || Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        // The smaller ratio keeps the proportions: 100 x 50 in 200 x 200 gives min(2, 4) = 2, so
        // 200 x 100.
        var size = sprite.Size * Math.Min(rect.Size.X / sprite.Width, rect.Size.Y / sprite.Height);
        var pixels = size * mesh.PixelsPerUnit;
        var region = sprite.GetRegion(atlas, (int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
        var min = (rect.Min + rect.Max - size) / 2;
        mesh.Add(min, min + size, region, Color);
    }
}
