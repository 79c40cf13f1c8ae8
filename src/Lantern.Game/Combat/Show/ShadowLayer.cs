using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Combat.Show;

/// <summary>The soft shadows at the feet of all figures, below everything that stands on the stage.</summary>
sealed class ShadowLayer : Graphic
{
    const float Flatness = 0.24f, Darkness = 0.55f;

    public required List<Figure> Figures { get; init; }

    protected override bool IsSharp => false;

    /// <summary>Returns the picture that all shadows share. It is white, so draw it in black.</summary>
    public static AtlasRegion Shadow(Atlas atlas) => atlas.Get(nameof(ShadowLayer), 64, 64, static (canvas, _) =>
    {
        using var soft = SKShader.CreateRadialGradient(new SKPoint(32, 32), 32, [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = soft };
        canvas.DrawRect(0, 0, 64, 64, paint);
    });

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        var shadow = Shadow(atlas);
        foreach (var figure in Figures)
        {
            var (cutout, scale) = (figure.Painted.Cutout, figure.DrawingScale);
            var middle = figure.BodyPosition + new Vector2(cutout.Footing.Middle * scale * figure.Facing, 0);
            var halfSize = new Vector2(1, Flatness) * (cutout.Footing.Reach * scale * 1.25f);
            mesh.Add(middle - halfSize, middle + halfSize, shadow, Color.Black.WithAlpha(Darkness * figure.Opacity));
        }
    }
}
