using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;

namespace Lantern.Game.Look.Scenery;

/// <summary>Particles that drift over a stage, such as snow, leaves or fireflies. Their positions depend only on the time.</summary>
sealed class Air : Graphic, IFrameStep
{
    /// <summary>Area of the particles around the middle of the stage, in world units.</summary>
    const float Left = -13, Right = 13, Bottom = -5, Top = 9.5f;

    static readonly Color warm = Color.FromHex("#FFD27A"), spark = Color.FromHex("#FF8A3C"), snow = Color.FromHex("#F4F8FF"), leaf = Color.FromHex("#C98A3A");

    public required AirType Type { get; init; }

    /// <summary>Colour of the sky, which tints mist and dust.</summary>
    public required Color Sky { get; init; }

    public FramePhase FramePhase => FramePhase.Work;

    protected override bool IsSharp => false;

    public void FrameStep() => Redraw();

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        var time = App.Clock.CyclicSeconds;
        var dot = Lamps.SoftDot(atlas);
        var count = Type switch { AirType.Mist => 9, AirType.Lanterns => 8, AirType.Dust => 22, AirType.Leaves => 14, AirType.Snow => 70, _ => 26 };
        for (var i = 0; i < count; i++)
            Add(mesh, atlas, dot, i, time);
    }

    void Add(Mesh mesh, Atlas atlas, in AtlasRegion dot, int i, float time)
    {
        // Two numbers from 0 to 1 that spread the positions and speeds of the particles evenly.
        var (a, b) = (i * 0.618f % 1, (i * 0.414f + 0.1f) % 1);
        switch (Type)
        {
            case AirType.Fireflies:
                var blink = MathF.Max(0, MathF.Sin(time * (0.7f + a * 0.5f) + i * 2.4f));
                AddGlow(mesh, dot, At(a + 0.03f * MathF.Sin(time * 0.4f + i), 0.12f + 0.62f * b + 0.03f * MathF.Sin(time * 0.6f + i * 2)), 0.3f,
                    warm.WithAlpha(blink * blink));
                break;
            case AirType.Embers:
                var progress = (b + time * (0.05f + a * 0.05f)) % 1;
                AddGlow(mesh, dot, At(a + 0.02f * MathF.Sin(time + i), progress), 0.16f, spark.WithAlpha((1 - progress) * MathF.Min(1, progress * 6)));
                break;
            case AirType.Snow:
                var fall = (b + time * (0.05f + a * 0.045f)) % 1;
                var flakeSize = 0.06f + 0.09f * (i * 0.27f % 1);
                mesh.Add(At(a + 0.015f * MathF.Sin(time * 0.8f + i), 1 - fall), new(flakeSize, 0), new(0, flakeSize), dot, Mesh.Pack(snow.WithAlpha(0.85f)));
                break;
            case AirType.Leaves:
                var glide = (b + time * (0.035f + a * 0.03f)) % 1;
                var (sin, cos) = MathF.SinCos(time * (0.8f + a) + i);
                var leafSize = 0.24f + 0.12f * a;
                mesh.Add(At((a + time * 0.012f + 0.02f * MathF.Sin(time + i)) % 1, 1 - glide), new Vector2(cos, sin) * leafSize,
                    new Vector2(-sin, cos) * leafSize * 0.8f, Icons.Get("oak-leaf").GetRegion(atlas, 24, 24),
                    Mesh.Pack(leaf.WithAlpha(0.8f * MathF.Min(1, (1 - glide) * 4))));
                break;
            case AirType.Dust:
                var dustProgress = (a + time * (0.06f + b * 0.05f)) % 1;
                mesh.Add(At(dustProgress, 0.05f + 0.6f * b), new(2.6f + 2 * b, 0), new(0, 0.09f), dot,
                    Mesh.Pack(Color.Lerp(Sky, Theme.Paper, 0.5f).WithAlpha(0.35f * Fade(dustProgress))));
                break;
            case AirType.Mist:
                var mistProgress = (a + time * 0.008f * (1 + b)) % 1;
                mesh.Add(At(mistProgress, 0.2f + 0.42f * b) - new Vector2(4, 0), new(8 + 3 * b, 0), new(0, 1.5f), dot,
                    Mesh.Pack(Color.Lerp(Sky, Theme.Paper, 0.35f).WithAlpha(0.2f * Fade(mistProgress))));
                break;
            case AirType.Lanterns:
                var rise = (b + time * (0.008f + a * 0.006f)) % 1;
                var size = 0.34f + 0.3f * a;
                var position = At(a + 0.012f * MathF.Sin(time * 0.4f + i), 0.5f + 0.5f * rise);
                var opacity = MathF.Min(1, MathF.Min(rise * 8, (1 - rise) * 4));
                AddGlow(mesh, dot, position + new Vector2(size / 2), size * 3.4f, warm.WithAlpha(0.5f * opacity));
                mesh.Add(position, new(size, 0), new(0, size), Icons.Get("sky-lantern").GetRegion(atlas, 40, 40),
                    Mesh.Pack(Color.FromHex("#F08A3C").WithAlpha(opacity)));
                break;
        }
    }

    /// <summary>Converts fractions of the width and height of the area to a position in world units.</summary>
    static Vector2 At(float x, float y) => new(float.Lerp(Left, Right, x), float.Lerp(Bottom, Top, y));

    /// <summary>Returns the opacity of a particle that fades in at the start of its path (0) and out at the end (1).</summary>
    static float Fade(float progress) => MathF.Min(1, MathF.Min(progress, 1 - progress) * 6);

    /// <summary>Draws a glow. The alpha of the packed colour is cleared, so that the colour is added to the background.</summary>
    static void AddGlow(Mesh mesh, in AtlasRegion dot, Vector2 middle, float size, Color color) =>
        mesh.Add(middle - new Vector2(size / 2), new(size, 0), new(0, size), dot, Mesh.Pack(color) & 0x00FFFFFF);
}
