using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>
/// A landscape as large as the screen, in the style of a shadow play: a large lantern behind hills and silhouettes, small paper lanterns that rise
/// slowly, and still water in front.
/// </summary>
public static class Landscape
{
    /// <summary>Height of the ground where figures stand, and of the centre of the large lantern, as fractions of the landscape's height from below.</summary>
    public const float Ground = 0.43f, LanternHeight = 0.715f;

    /// <summary>Sizes in canvas units, except for the shore: its height is a fraction of the landscape's height.</summary>
    const float LanternSize = 740, Shore = Ground - 0.008f, WillowLength = 640;

    static readonly Color night = Color.FromHex("#0E0C16");
    static readonly Color dusk = Color.FromHex("#3B1B2C");
    static readonly Color paper = Color.FromHex("#FFE2AE");

    /// <summary>The icon of a willow strand, without the empty space on its left and right.</summary>
    static readonly Sprite strandSprite = new("strand", 102, 512, static canvas =>
    {
        canvas.Translate(-205, 0);
        Icons.Get("willow-strand").Paint(canvas);
    });

    /// <param name="sky">Colour of the light.</param>
    /// <param name="ground">Colour of the hills.</param>
    /// <param name="scenery">Icons, from left to right; an empty one leaves a gap.</param>
    public static Rect Of(Color sky, Color ground, params ReadOnlySpan<string> scenery)
    {
        var far = Color.Lerp(sky, ground, 0.4f);
        var middle = Color.Lerp(far, ground, 0.8f);
        var near = Color.Lerp(ground, night, 0.62f);
        return Layer(
            Gradient((1, night), (0.86f, Color.Lerp(night, dusk, 0.7f)), (0.7f, Color.Lerp(dusk, sky, 0.45f)),
                (0.55f, Color.Lerp(sky, paper, 0.1f)), (0.4f, far)),
            GreatLantern(sky),
            Hill(0.535f, 42, 1.25f, 0.2f, Color.Lerp(sky, far, 0.5f), far, Color.Lerp(sky, paper, 0.45f)),
            Scenery(scenery, middle, 0.5f),
            Hill(0.482f, 32, 1.6f, 2.1f, middle, Color.Lerp(middle, near, 0.7f), sky),
            RisingLanterns(),
            // The hill ends just below the shore. If it reached under the moving water, it would have to be repainted all the time.
            Hill(Ground, 7, 1.1f, 4.4f, near, near, Color.Lerp(sky, near, 0.3f), Shore - 0.01f),
            Gradient((Shore, Color.Lerp(near, sky, 0.3f)), (Shore - 0.02f, Color.Lerp(near, sky, 0.16f)), (0.2f, Color.Lerp(night, near, 0.35f)), (0, night)),
            Glints(sky),
            Willow(0, 5),
            Willow(1, 4)).Stretch().Clipped().Named(nameof(Landscape));
    }

    /// <summary>Centres a block on a point of its parent, given in fractions of the parent's size.</summary>
    public static T At<T>(this T block, float x, float y) where T : Component
    {
        block.Pin(x, y).Node.Rect!.Pivot = new Vector2(0.5f);
        return block;
    }

    /// <summary>Puts a figure on the ground. <paramref name="x"/> is a fraction of the landscape's width, the size is in canvas units.</summary>
    public static T OnGround<T>(this T figure, float x, float size) where T : Component
    {
        figure.Size(size, size).Pin(x, Ground).Node.Rect!.Pivot = new Vector2(0.5f, 0);
        return figure;
    }

    /// <summary>Makes the block fill the water below the figures.</summary>
    public static T OnWater<T>(this T block) where T : Component
    {
        block.Stretch().Node.Rect!.AnchorMax = new Vector2(1, Ground);
        return block;
    }

    /// <summary>A vertical gradient. The heights are fractions of the parent's height, from the highest to the lowest.</summary>
    internal static Node Gradient(params (float Height, Color Color)[] colors)
    {
        var gradient = Layer().Stretch().Node.AddComponent<ColorGradient>();
        gradient.Colors = colors;
        return gradient;
    }

    static Node GreatLantern(Color sky) => Layer(
        Light(1050, sky, 0.55f),
        Light(LanternSize * 0.62f, Color.Lerp(sky, paper, 0.4f), 0.9f),
        Layer().Size(LanternSize, LanternSize).Pin(0.5f, 0.5f).Background(new PanelStyle
        {
            Fill = Color.Lerp(sky, paper, 0.9f),
            FillBottom = Color.Lerp(sky, paper, 0.2f),
            Radius = LanternSize / 2,
        }),
        Light(330, paper, 0.16f)).Size(0, 0).At(0.5f, LanternHeight);

    /// <summary>A round light in the middle of its parent. The radius is in the parent's units.</summary>
    internal static Node Light(float radius, Color color, float strength)
    {
        var light = Layer().Pin(0.5f, 0.5f).Node.AddComponent<LightView>();
        light.Radius = radius;
        light.Color = color;
        light.Intensity = strength;
        return light;
    }

    static Node Hill(float meanHeight, float swell, float hills, float phase, Color top, Color bottom, Color edge, float foot = 0)
    {
        var ridge = Layer().Stretch().Node.AddComponent<Ridge>();
        (ridge.MeanHeight, ridge.Swell, ridge.Hills, ridge.Phase, ridge.Foot) = (meanHeight, swell, hills, phase, foot);
        (ridge.Top, ridge.Bottom, ridge.Edge) = (top, bottom, edge);
        return ridge;
    }

    static Node Scenery(ReadOnlySpan<string> icons, Color color, float height)
    {
        var row = Layer().Stretch();
        for (var i = 0; i < icons.Length; i++)
        {
            if (icons[i] == "")
                continue;
            var image = Icon(icons[i], 210 + 90 * (i * 0.618f % 1), color).Pin((i + 0.5f) / icons.Length, height);
            image.Node.Rect!.Pivot = new Vector2(0.5f, 0);
            image.Node.SetParent(row);
        }
        return row;
    }

    static Node RisingLanterns()
    {
        const int Count = 7;
        var lanterns = Layer().Stretch();
        for (var i = 0; i < Count; i++)
        {
            var size = 28 + i % 3 * 14;
            var lantern = Layer(Light(size * 1.5f, Theme.Amber, 0.55f), Icon("sky-lantern", size, Color.FromHex("#E8742E")).Pin(0.5f, 0.5f),
                Light(size * 0.6f, paper, 0.5f));
            lantern.Size(0, 0).At((i + 0.5f) / Count, 0.46f).Node.SetParent(lanterns);
        }
        lanterns.Node.Attach(new ChildAnimation { PoseAt = Rise });
        return lanterns;
    }

    /// <summary>Returns the pose of a rising lantern. Each one appears behind the near hill, sways, and fades before it reaches the top.</summary>
    static Pose Rise(int index, float time)
    {
        var progress = (time * (0.010f + index % 3 * 0.003f) + index * 0.381f) % 1;
        return Pose.Rest with
        {
            Shift = new Vector2(26 * MathF.Sin(time * 0.35f + index * 2), progress * 960),
            Angle = 4 * MathF.Sin(time * 0.6f + index),
            Tint = Color.White.WithAlpha(Math.Min(1, Math.Min(progress * 8, (1 - progress) * 3))),
        };
    }

    /// <summary>The reflection of the light on the water, in many small parts.</summary>
    static Node Glints(Color sky)
    {
        const int Count = 18;
        var water = Layer().Stretch();
        for (var i = 0; i < Count; i++)
        {
            var depth = i / (Count - 1f);
            var glint = Layer(Light(70 + 170 * (i * 0.618f % 1), Color.Lerp(sky, paper, 0.25f), 0.6f * (1 - depth * 0.8f))).Size(0, 0);
            glint.At(0.5f + 0.17f * MathF.Sin(i * 2.4f) * (0.4f + depth), Shore - 0.008f - depth * depth * 0.24f).Node.SetParent(water);
            glint.Node.Scale = new Vector2(1, 0.025f + depth * 0.035f);
        }
        water.Node.Attach(new ChildAnimation { PoseAt = Glint });
        return water;
    }

    static Pose Glint(int index, float time) => Pose.Rest with
    {
        Shift = new Vector2(14 * MathF.Sin(time * 0.5f + index * 1.7f), 0),
        Tint = Color.White.WithAlpha(0.55f + 0.45f * MathF.Sin(time * 0.9f + index * 2.1f)),
    };

    /// <summary>Willow strands that hang from an upper corner: the left one if <paramref name="side"/> is 0, the right one if it is 1.</summary>
    static Node Willow(int side, int count)
    {
        var willow = Layer().Stretch();
        for (var i = 0; i < count; i++)
        {
            var length = WillowLength - i / 2 * 150;
            var strand = Icon("", 0, Color.Lerp(night, dusk, 0.25f + 0.12f * i)).Size(length * 0.2f, length)
                .Pin(side, 1, (1 - 2 * side) * (14 + i * 44), 36 + i % 2 * 70);
            strand.Sprite = strandSprite;
            strand.Node.Rect!.Pivot = new Vector2(0.5f, 1);
            strand.Node.SetParent(willow);
        }
        willow.Node.Attach(new ChildAnimation { PoseAt = Sway });
        return willow;
    }

    static Pose Sway(int index, float time) =>
        Pose.Rest with { Angle = 2.2f * MathF.Sin(time * 0.7f + index * 0.55f) + 0.8f * MathF.Sin(time * 1.7f + index) };
}
