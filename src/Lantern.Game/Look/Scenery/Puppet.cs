using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Look.Scenery;

/// <summary>
/// A figure of the shadow play: cut from dyed leather, lit from behind, with a rim of light and a soft shadow below its feet.
/// It stands in the middle of the lower edge of its rectangle.
/// </summary>
public sealed class Puppet : Graphic
{
    /// <summary>Room around the figure for its glow, as a share of its size.</summary>
    const float Margin = 0.125f;

    const float ShoreWidth = 20;

    Sprite? picture;
    Color dye = Color.FromHex("#2A1512");
    Color light = Color.FromHex("#FFC777");

    /// <summary>How clearly the figure is seen in water at its feet; 0 on dry land.</summary>
    public float Reflection { get; set; }

    public Sprite? Picture { get => picture; set => Set(ref picture, value); }

    /// <summary>The leather's own colour.</summary>
    public Color Dye { get => dye; set => Set(ref dye, value); }

    /// <summary>The colour of the light behind it.</summary>
    public Color Light { get => light; set => Set(ref light, value); }

    protected override bool IsSharp => false;
    protected override bool IsLit => true;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (picture is null || Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        var side = Math.Min(rect.Size.X, rect.Size.Y);
        var min = new Vector2((rect.Min.X + rect.Max.X - side) / 2, rect.Min.Y);
        var max = min + new Vector2(side);
        var pixels = Math.Max(1, (int)MathF.Round(side * mesh.PixelsPerUnit));

        var shadow = atlas.Get(nameof(Puppet), 64, 64, static (canvas, _) => PaintShadow(canvas));
        mesh.Add(min + new Vector2(side * 0.08f, -side * 0.07f), min + new Vector2(side * 0.92f, side * 0.07f), shadow, Color.Black.WithAlpha(0.55f) * Color);

        var room = new Vector2(side * Margin);
        var wide = (int)(pixels * (1 + 2 * Margin) / 2);
        mesh.Add(min - room, max + room, atlas.Get((picture, Part.Glow, wide), wide, wide, PaintPart), light.WithAlpha(0.5f) * Color);
        var body = picture.GetPiece(atlas, pixels, pixels);
        if (Reflection > 0)
        {
            var mirrored = new AtlasPiece(body.Page, body.UvMin with { Y = body.UvMax.Y }, body.UvMax with { Y = body.UvMin.Y });
            var shore = min.Y - ShoreWidth;
            mesh.Add(new Vector2(min.X, shore - side * 0.6f), new Vector2(max.X, shore), mirrored, dye.WithAlpha(Reflection) * Color, dye.WithAlpha(0) * Color);
        }
        mesh.Add(min, max, body, Color.Lerp(dye, light, 0.16f) * Color, dye * Color);
        mesh.Add(min, max, atlas.Get((picture, Part.Rim, pixels), pixels, pixels, PaintPart), light * Color);
    }

    static void PaintPart(SKCanvas canvas, (Sprite Picture, Part Part, int Pixels) key)
    {
        if (key.Part == Part.Glow)
        {
            canvas.Scale(key.Pixels / (key.Picture.Width * (1 + 2 * Margin)));
            canvas.Translate(key.Picture.Width * Margin, key.Picture.Height * Margin);
            using var blur = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(18, 18) };
            canvas.SaveLayer(blur);
            key.Picture.Paint(canvas);
            canvas.Restore();
            return;
        }
        // What is left of the figure when it is taken away a little lower and to the side is the rim that the light touches.
        canvas.Scale(key.Pixels / (float)key.Picture.Width);
        key.Picture.Paint(canvas);
        using var cut = new SKPaint { BlendMode = SKBlendMode.DstOut };
        canvas.SaveLayer(cut);
        canvas.Translate(-3.2f, 4.2f);
        key.Picture.Paint(canvas);
        canvas.Restore();
    }

    static void PaintShadow(SKCanvas canvas)
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(32, 32), 32, [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, 64, 64, paint);
    }

    enum Part
    {
        Glow,
        Rim,
    }
}
