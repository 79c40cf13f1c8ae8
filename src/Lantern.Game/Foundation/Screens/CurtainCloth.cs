using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Foundation.Screens;

/// <summary>Red cloth with vertical folds and a golden hem. The picture of the folds is two pixels high and stretched to the height of the cloth.</summary>
sealed class CurtainCloth : Graphic
{
    const int Folds = 7;

    /// <summary>Height of the hem, and its distance from the lower edge of the cloth, in canvas units.</summary>
    const float HemHeight = 18, HemBottom = 26;

    static readonly Color top = Color.FromHex("#4A1716");
    static readonly Color bottom = Color.FromHex("#A8392C");

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        var rect = Node.Rect!;
        var folds = atlas.Get(nameof(CurtainCloth), 512, 2, static (canvas, _) => PaintFolds(canvas));
        // Use only the middle of the picture, so that its upper and lower edges aren't stretched over the cloth.
        var middle = (folds.UvMin.Y + folds.UvMax.Y) / 2;
        folds = new AtlasRegion(folds.Page, folds.UvMin with { Y = middle }, folds.UvMax with { Y = middle });
        mesh.Add(rect.Min, rect.Max, folds, top * Color, bottom * Color);
        var hem = rect.Min + new Vector2(0, HemBottom);
        mesh.Add(hem, new Vector2(rect.Max.X, hem.Y + HemHeight), folds, Theme.Gold * Color);
    }

    static void PaintFolds(SKCanvas canvas)
    {
        using var paint = new SKPaint();
        for (var x = 0; x < 512; x++)
        {
            var angle = x / 512f * MathF.Tau;
            var light = 0.5f + 0.5f * MathF.Cos(angle * Folds + 0.9f * MathF.Sin(angle * 2));
            var shade = (byte)(255 * (0.42f + 0.58f * MathF.Pow(light, 1.4f)));
            paint.Color = new SKColor(shade, shade, shade);
            canvas.DrawRect(x, 0, 1, 2, paint);
        }
    }
}
