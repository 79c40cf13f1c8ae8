using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>A round light in the world. It brightens what is drawn behind it, and fades towards its edge.</summary>
public sealed class LightView : Graphic
{
    float radius = 2;
    float intensity = 1;

    public float Radius { get => radius; set => Set(ref radius, value); }
    public float Intensity { get => intensity; set => Set(ref intensity, value); }

    protected internal override bool IsSharp => false;

    protected internal override void Fill(Mesh mesh, Atlas atlas)
    {
        const int Size = 128;
        var region = atlas.Get(nameof(LightView), Size, Size, static (canvas, _) =>
        {
            using var paint = new SKPaint();
            using var glow = SKShader.CreateRadialGradient(
                new SKPoint(Size / 2f, Size / 2f), Size / 2f, [SKColors.White, new SKColor(255, 255, 255, 90), new SKColor(255, 255, 255, 0)],
                [0, 0.45f, 1], SKShaderTileMode.Clamp);
            paint.Shader = glow;
            canvas.DrawPaint(paint);
        });
        mesh.Add(new Vector2(-radius), new Vector2(radius), region, Color with { A = Color.A * intensity });
        // Colours are premultiplied: with an alpha of 0, the colour is added to what lies behind.
        foreach (ref var corner in mesh.Vertices)
            corner.Color &= 0x00FFFFFF;
    }
}
