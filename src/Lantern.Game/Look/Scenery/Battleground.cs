using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>
/// The stage of a fight, in the world behind the screens and in its units: ground to walk on, silhouettes on the horizon and
/// the light behind them. It is broad enough for every screen, and lies behind all that stands on it.
/// </summary>
public static class Battleground
{
    const float Width = 120, Top = 18, Bottom = -32, Horizon = 3.6f;
    const float SceneryDistance = 4.3f;

    static readonly Color dusk = Color.FromHex("#3B1B2C");
    static readonly Color paper = Color.FromHex("#FFE2AE");

    /// <param name="sky">The colour that the light takes.</param>
    /// <param name="ground">The colour of the ground.</param>
    /// <param name="scenery">Icons, from left to right; they repeat.</param>
    public static Node Of(Color sky, Color ground, params ReadOnlySpan<string> scenery)
    {
        var stage = Layer(
            Landscape.Gradient((1, Theme.Night), (Share(9.6f), Theme.Night), (Share(7.4f), Color.Lerp(Theme.Night, dusk, 0.9f)), (Share(4.5f), Color.Lerp(dusk, sky, 0.4f)), (Share(Horizon - 1), Color.Lerp(dusk, sky, 0.6f))),
            Light(11, sky, 0.62f),
            Light(6, Color.Lerp(sky, paper, 0.5f), 0.34f),
            Silhouettes(scenery, Color.Lerp(sky, Color.Lerp(ground, dusk, 0.4f), 0.7f)),
            Hill(Color.Lerp(ground, sky, 0.3f), Color.Lerp(ground, dusk, 0.45f), Color.Lerp(sky, paper, 0.3f)),
            Landscape.Gradient((Share(-1.5f), Theme.Night.WithAlpha(0)), (Share(-3.8f), Theme.Night.WithAlpha(0.4f)), (Share(-5.3f), Theme.Night), (0, Theme.Night))).Named(nameof(Battleground));
        stage.Pivot = new Vector2(0.5f, Share(0));
        stage.Resize(new Vector2(Width, Top - Bottom));
        SendBehind(stage.Node);
        return stage;
    }

    static float Share(float height) => (height - Bottom) / (Top - Bottom);

    static Node Light(float radius, Color color, float strength)
    {
        var light = Landscape.Light(radius, color, strength);
        light.Rect!.At(0.5f, Share(Horizon + 1.2f));
        return light;
    }

    static Node Silhouettes(ReadOnlySpan<string> icons, Color color)
    {
        var row = Layer().Stretch();
        var count = icons.IsEmpty ? 0 : (int)(Width / SceneryDistance);
        for (var i = 0; i < count; i++)
        {
            var size = 4 + 1.7f * (i * 0.618f % 1);
            var piece = Icon(icons[i % icons.Length], size, color.WithAlpha(0.85f)).Pin((i + 0.5f) / count, Share(Horizon - 0.3f));
            piece.Node.Rect!.Pivot = new Vector2(0.5f, 0);
            piece.Node.SetParent(row);
        }
        return row;
    }

    static Node Hill(Color top, Color bottom, Color edge)
    {
        var hill = Layer().Stretch().Node.AddComponent<Ridge>();
        (hill.Level, hill.Swell, hill.Hills, hill.Place) = (Share(Horizon), 0.4f, 6.5f, 0.9f);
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
