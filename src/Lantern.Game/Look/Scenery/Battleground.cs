using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>
/// Creates the stage of a fight, in world units: the ground with plants, hills and silhouettes behind it, a large lantern above them, and particles in the
/// air. It is wide enough for very broad windows, and is drawn behind everything else in the world.
/// </summary>
public static class Battleground
{
    /// <summary>Width of the stage, and the heights of its edges and of the near and far hills, in world units.</summary>
    const float Width = 120, Top = 24, Bottom = -32, Horizon = 3.6f, FarHorizon = 4.5f;

    /// <summary>Distance from the middle up to which there is scenery, in world units. Only very broad windows show more.</summary>
    const float Reach = 30;

    /// <summary>Height of the roof's lower edge, in world units.</summary>
    const float RoofHeight = 7.6f;

    static readonly Color dusk = Color.FromHex("#3B1B2C");
    static readonly Color paper = Color.FromHex("#FFE2AE");

    public static Node Of(MapModuleTemplate template)
    {
        var stage = CreateBlock(template, isAnimated: true);
        SendBehind(stage);
        return stage;
    }

    /// <summary>Creates the stage as a block for a view, in world units. It has particles in the air only if <paramref name="isAnimated"/> is set.</summary>
    public static Rect CreateBlock(MapModuleTemplate template, bool isAnimated)
    {
        var number = template.number;
        var (sky, ground) = (template.sky, template.ground);
        // The seed depends only on the template, so that a stage is the same each time.
        var random = new RandomSource(template.name.Sum(static letter => letter) + number * 7919);
        var near = Color.Lerp(sky, Color.Lerp(ground, dusk, 0.45f), 0.74f);
        var far = Color.Lerp(near, sky, 0.45f);
        var stage = Layer(
            Landscape.Gradient((1, Theme.Night), (Share(9.6f), Theme.Night), (Share(7.4f), Color.Lerp(Theme.Night, dusk, 0.9f)),
                (Share(4.5f), Color.Lerp(dusk, sky, 0.4f)), (Share(Horizon - 1), Color.Lerp(dusk, sky, 0.6f))),
            template.roof.Length > 0 ? Gleam(sky) : Lantern(sky, 9 * ((number * 0.618f + 0.36f) % 1 - 0.5f)),
            Silhouettes(template.farScenery, random, 2.7f, FarHorizon - 0.35f, 1.5f, far),
            Hill(FarHorizon, 0.35f, 9, number * 1.7f, Color.Lerp(far, sky, 0.15f), Color.Lerp(far, near, 0.5f), Color.Lerp(sky, paper, 0.25f).WithAlpha(0.5f)),
            Roof(template, random, RoofHeight - 1, 2.1f, Color.Lerp(far, Theme.Night, 0.45f)),
            Silhouettes(template.scenery, random, 4.1f, Horizon - 0.4f, 3.6f, near),
            Roof(template, random, RoofHeight, 3, Color.Lerp(near, Theme.Night, 0.75f)),
            Hill(Horizon, 0.4f, 6.5f, 0.9f + number * 2.3f, Color.Lerp(ground, sky, 0.3f), Color.Lerp(ground, dusk, 0.45f), Color.Lerp(sky, paper, 0.3f)),
            FloorScenery(template, random),
            Landscape.Gradient((Share(-1.5f), Theme.Night.WithAlpha(0)), (Share(-3.8f), Theme.Night.WithAlpha(0.4f)), (Share(-5.3f), Theme.Night),
                (0, Theme.Night))).Named(nameof(Battleground));
        stage.Pivot = new Vector2(0.5f, Share(0));
        stage.Resize(new Vector2(Width, Top - Bottom));
        if (isAnimated && template.air != AirType.Clear)
            stage.Node.Add(NodeWith(new Air { Type = template.air, Sky = sky }));
        return stage;
    }

    /// <summary>Converts a height in world units to a fraction of the height of the stage.</summary>
    static float Share(float height) => (height - Bottom) / (Top - Bottom);

    static Node NodeWith(Graphic graphic)
    {
        var node = new Node(graphic.GetType().Name);
        node.Attach(graphic);
        return node;
    }

    /// <summary>The large paper lantern in the sky, in place of a moon, and its light.</summary>
    static Node Lantern(Color sky, float x)
    {
        const float Size = 3.4f;
        var disc = Layer().Size(Size, Size).Pin(0.5f, 0.5f)
            .Background(new PanelStyle { Fill = Color.Lerp(sky, paper, 0.85f), FillBottom = Color.Lerp(sky, paper, 0.3f), Radius = Size / 2 });
        disc.GetComponent<Panel>()!.CatchesPointer = false;
        return Layer(Landscape.Light(11, sky, 0.62f), Landscape.Light(4.2f, Color.Lerp(sky, paper, 0.5f), 0.5f), disc).Size(0, 0)
            .At(0.5f + x / Width, Share(Horizon + 2.5f));
    }

    /// <summary>The light of a stage with a roof: a glow behind the rocks.</summary>
    static Node Gleam(Color sky) => Layer(Landscape.Light(13, sky, 0.5f)).Size(0, 0).At(0.5f, Share(Horizon + 0.6f));

    /// <summary>The rock above the stage and what hangs from it. Empty if the stage has no roof.</summary>
    static Node Roof(MapModuleTemplate template, RandomSource random, float height, float size, Color color)
    {
        var roof = Layer().Stretch();
        if (template.roof.Length == 0)
            return roof;
        // The roof is a line of hills, upside down.
        roof.Pivot = new Vector2(0.5f, Share(0));
        roof.Node.Scale = new Vector2(1, -1);
        roof.Node.Add(Silhouettes(template.roof, random, size * 0.8f, -height - 0.3f, size, color));
        roof.Node.Add(Hill(-height, 0.45f, 11, size + template.number, color, Theme.Night, Color.Lerp(color, template.sky, 0.25f)));
        return roof;
    }

    /// <summary>Silhouettes side by side. Their sizes and distances vary around the given ones. All lengths are in world units.</summary>
    static Node Silhouettes(string[] icons, RandomSource random, float distance, float foot, float size, Color color)
    {
        var props = new SceneryProps { IsLamplit = true };
        var iconIndex = random.Range(0, 100);
        for (var x = random.Range(-Reach - distance, -Reach); icons.Length > 0 && x < Reach; x += distance * random.Range(0.75f, 1.3f), iconIndex++)
            props.Silhouettes.Add((icons[iconIndex % icons.Length], new(x, foot), size * random.Range(0.8f, 1.25f), color));
        return NodeWith(props);
    }

    /// <summary>Small things on the ground. The nearer ones are larger.</summary>
    static Node FloorScenery(MapModuleTemplate template, RandomSource random)
    {
        var props = new SceneryProps();
        var (light, dark) = (Color.Lerp(template.ground, template.sky, 0.45f), Color.Lerp(template.ground, dusk, 0.75f));
        for (var y = Horizon - 0.9f; template.floorScenery.Length > 0 && y > -5; y -= 0.55f)
        {
            var depth = (Horizon - y) / (Horizon + 5);
            for (var x = random.Range(-Reach, -Reach + 4); x < Reach; x += random.Range(2, 7))
                props.Silhouettes.Add((template.floorScenery[random.Range(0, template.floorScenery.Length)], new(x, y + random.Range(-0.2f, 0.2f)),
                    (0.4f + 0.6f * depth) * random.Range(0.7f, 1.2f), Color.Lerp(light, dark, random.Value).WithAlpha(0.5f)));
        }
        return NodeWith(props);
    }

    /// <summary>A line of hills, see <see cref="Ridge"/>. The height is in world units.</summary>
    static Node Hill(float height, float swell, float hills, float phase, Color top, Color bottom, Color edge)
    {
        var hill = Layer().Stretch().Node.AddComponent<Ridge>();
        (hill.MeanHeight, hill.Swell, hill.Hills, hill.Phase) = (Share(height), swell, hills, phase);
        (hill.Top, hill.Bottom, hill.Edge, hill.EdgeWidth) = (top, bottom, edge, 0.07f);
        return hill;
    }

    static void SendBehind(Node node)
    {
        foreach (var component in node.Components)
            if (component is Graphic graphic)
                graphic.Order = int.MinValue;
        foreach (var child in node.Children)
            SendBehind(child);
    }
}
