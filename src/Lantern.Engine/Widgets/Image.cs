using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Widgets;

/// <summary>Shows a sprite, or nothing, in its rectangle and in its colour.</summary>
public sealed class Image : Graphic, IMeasured, IPointerSurface
{
    Sprite? sprite;
    float fillAmount = 1;
    bool preservesAspect = true;

    public Sprite? Sprite
    {
        get => sprite;
        set
        {
            if (sprite?.Size != value?.Size)
                Node?.Rect?.Invalidate();
            Set(ref sprite, value);
        }
    }

    /// <summary>The share of its width that is drawn, from the left.</summary>
    public float FillAmount { get => fillAmount; set => Set(ref fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Keeps the sprite's proportions, in the middle of the rectangle; otherwise it is stretched.</summary>
    public bool PreservesAspect { get => preservesAspect; set => Set(ref preservesAspect, value); }

    public bool CatchesPointer { get; set; }

    /// <summary>As large as the sprite, unless its rectangle has a wish of its own.</summary>
    public Vector2 Measure(float maxWidth) => sprite?.Size ?? Vector2.Zero;

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        if (sprite is null || fillAmount <= 0 || Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        var size = rect.Size;
        if (preservesAspect)
            size = sprite.Size * Math.Min(size.X / sprite.Width, size.Y / sprite.Height);
        var pixels = size * mesh.PixelsPerUnit;
        var piece = sprite.GetPiece(atlas, (int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
        var min = (rect.Min + rect.Max - size) / 2;
        var max = min + size;
        if (fillAmount < 1)
        {
            max.X = min.X + size.X * fillAmount;
            piece = piece with { UvMax = piece.UvMax with { X = float.Lerp(piece.UvMin.X, piece.UvMax.X, fillAmount) } };
        }
        mesh.Add(min, max, piece, Color);
    }
}
