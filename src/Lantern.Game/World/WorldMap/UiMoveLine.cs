using System.Numerics;
using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;

namespace Lantern.Game.World;

/// <summary>Shows the route from the hero to another place as sparks that run along the roads.</summary>
sealed class UiMoveLine : Graphic, IFrameStep
{
    const float SparkSize = 0.13f, Spacing = 0.19f;

    static readonly Color gold = Color.FromHex("#FFC24A");

    readonly List<Road> roads = [];
    readonly Func<Vector2, float, Color> glow;

    /// <summary>Length of the route before the road that is being drawn, in units of the world map.</summary>
    float previousLength;

    public UiMoveLine() => glow = Glow;

    public FramePhase FramePhase => FramePhase.Animate;

    protected override bool IsSharp => false;

    /// <summary>Shows the route between two places, or nothing if no road connects them.</summary>
    public void ShowMoveLine(MapNodeTemplate? from, MapNodeTemplate? target)
    {
        roads.Clear();
        if (from is not null && target is not null && from != target && from.GetRoot() == target.GetRoot())
        {
            foreach (var place in from.GetRoad(target))
            {
                roads.Add(new Road(from, place));
                from = place;
            }
        }
        Redraw();
    }

    public void HideMoveLine() => ShowMoveLine(null, null);

    public void FrameStep()
    {
        if (roads.Count > 0)
            Redraw();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        previousLength = 0;
        foreach (var road in roads)
        {
            RoadLines.AddStones(mesh, atlas, road, SparkSize, Spacing, glow);
            previousLength += road.Length;
        }
    }

    Color Glow(Vector2 point, float progress)
    {
        // Continues the pattern of the previous road.
        var pulse = MathF.Sin((previousLength + progress * 2 - App.Clock.CyclicSeconds * 1.4f) * 3.2f);
        return Color.Lerp(gold, Color.White, 0.25f + 0.25f * pulse).WithAlpha(0.72f + 0.28f * pulse);
    }
}
