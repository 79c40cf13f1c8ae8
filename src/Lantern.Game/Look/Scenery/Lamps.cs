using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.Look.Scenery;

/// <summary>The positions of lanterns and lit windows in the icons of the scenery, and their glow.</summary>
static class Lamps
{
    static readonly Color warm = Color.FromHex("#FFB45A"), cold = Color.FromHex("#6FD8E8");

    /// <summary>Positions as fractions of the icon's size, from its lower left corner.</summary>
    static readonly Dictionary<string, Vector2[]> positions = new()
    {
        ["lantern-tree"] = [new(0.19f, 0.37f), new(0.35f, 0.3f), new(0.66f, 0.39f), new(0.84f, 0.43f), new(0.23f, 0.63f), new(0.78f, 0.66f), new(0.07f, 0.37f)],
        ["lantern-string"] = [new(0.18f, 0.48f), new(0.34f, 0.43f), new(0.5f, 0.41f), new(0.66f, 0.43f), new(0.82f, 0.48f)],
        ["tea-house"] = [new(0.06f, 0.3f), new(0.94f, 0.3f), new(0.39f, 0.43f), new(0.61f, 0.43f), new(0.3f, 0.14f), new(0.7f, 0.14f)],
        ["stone-lantern"] = [new(0.5f, 0.55f)],
        ["farm-house"] = [new(0.21f, 0.11f), new(0.68f, 0.09f)],
        ["snow-cabin"] = [new(0.35f, 0.11f)],
        ["spirit-mushrooms"] = [new(0.27f, 0.46f), new(0.55f, 0.68f), new(0.8f, 0.36f)],
    };

    /// <summary>Draws the glow of the lamps in an icon, which has this size and this lower left corner.</summary>
    public static void Add(Mesh mesh, Atlas atlas, string icon, Vector2 corner, float size)
    {
        if (!positions.TryGetValue(icon, out var lamps))
            return;
        var glow = SoftDot(atlas);
        var color = Mesh.Pack((icon == "spirit-mushrooms" ? cold : warm).WithAlpha(0.85f)) & 0x00FFFFFF;
        var glowRadius = size * 0.15f;
        foreach (var lamp in lamps)
            mesh.Add(corner + lamp * size - new Vector2(glowRadius), new(glowRadius * 2, 0), new(0, glowRadius * 2), glow, color);
    }

    /// <summary>Returns a soft dot. Drawn in a colour with an alpha of 0, it brightens the background instead of covering it.</summary>
    public static AtlasRegion SoftDot(Atlas atlas) => atlas.Get(nameof(Lamps), 64, 64, static (canvas, _) =>
    {
        using var shader = SKShader.CreateRadialGradient(new SKPoint(32, 32), 32, [SKColors.White, SKColors.White.WithAlpha(110), SKColors.White.WithAlpha(0)],
            [0, 0.35f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(0, 0, 64, 64, paint);
    });
}
