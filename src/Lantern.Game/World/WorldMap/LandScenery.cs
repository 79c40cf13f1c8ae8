using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.World;

/// <summary>
/// Draws landmarks between the places: mountains, with snow in cold areas, silhouettes from the stage of the nearest place, and a
/// few ships at sea.
/// </summary>
sealed class LandScenery : Graphic
{
    /// <summary>The width of a cell, which can contain one landmark, in units of the world map, and the terrain height below which ships appear.</summary>
    const float CellSize = 0.56f, MaxHeightForShips = -0.38f;

    /// <summary>The size at which silhouettes are painted, in units of the world map. Other sizes are scaled from it.</summary>
    const float PaintedSize = 0.6f;

    static readonly Color snow = Color.FromHex("#E6EEF6");
    static readonly Color shade = new(0.42f, 0.36f, 0.4f);
    static readonly string[] seaIcons = ["sailboat", "sea-serpent", "fishing-boat"];

    readonly List<Landmark> landmarks = [];
    Lights lights = null!;

    protected override bool IsSharp => false;

    public void Show(Terrain terrain, Lights newLights)
    {
        lights = newLights;
        landmarks.Clear();
        for (var y = terrain.Min.Y; y < terrain.Max.Y; y += CellSize)
            for (var x = terrain.Min.X; x < terrain.Max.X; x += CellSize)
                if (FindLandmark(terrain, new Vector2(x, y)) is { } landmark)
                    landmarks.Add(landmark);
        // From the back to the front.
        landmarks.Sort(static (one, other) => other.Foot.Y.CompareTo(one.Foot.Y));
        Redraw();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        var pixels = (int)MathF.Round(PaintedSize * Terrain.Scale * mesh.PixelsPerUnit);
        foreach (var landmark in landmarks)
        {
            var light = lights.BrightnessAt(landmark.Foot);
            var foot = landmark.Foot * Terrain.Scale;
            var size = landmark.Size * Terrain.Scale;
            if (landmark.Icon is null)
            {
                // Adds a lower mountain behind the main one, on the side away from the main peak.
                var shoulder = landmark.Lean > 0 ? -0.34f : 0.36f;
                AddMountain(mesh, atlas.Solid, foot + new Vector2(shoulder * size, size * 0.05f), size * 0.62f, landmark with { Lean = -landmark.Lean }, light);
                AddMountain(mesh, atlas.Solid, foot, size, landmark, light);
                continue;
            }
            var picture = Icons.Get(landmark.Icon).GetRegion(atlas, pixels, pixels);
            var (top, bottom) = (Lights.Lit(landmark.Tone * shade, light), Lights.Lit(landmark.Tone * shade, light).WithAlpha(landmark.Floats ? 0.1f : 0.55f));
            mesh.Add(foot - new Vector2(size / 2, 0), foot + new Vector2(size / 2, size), picture, top * Color, bottom * Color);
        }
    }

    /// <summary>Returns the landmark of a cell, or null if the cell stays empty, as on roads, beside places and on the coast.</summary>
    static Landmark? FindLandmark(Terrain terrain, Vector2 cell)
    {
        var (random1, random2, random3) = (RandomAt(cell, 1), RandomAt(cell, 2), RandomAt(cell, 3));
        var foot = cell + (new Vector2(random1, random2) - new Vector2(0.5f)) * CellSize * 1.5f;
        var height = terrain.MeasureHeight(foot);
        if (height < MaxHeightForShips && random3 > 0.985f)
            return new(foot, 0.55f + 0.3f * random1, seaIcons[(int)(random1 * seaIcons.Length)], Color.FromHex("#7FA0C0"), Floats: true);
        if (height < 0.2f || terrain.DistanceToRoad(foot) < 0.34f || random3 < 0.12f)
            return null;
        var place = terrain.NearestPlaceTo(foot);
        var distance = Vector2.Distance(place.mapNodePosition, foot);
        if (distance < 0.75f)
            return null;
        var tone = terrain.ToneAt(foot);
        var isCold = place.mapAreaType == MapAreaType.FrozenLand;
        if (Terrain.Noise(foot, 0.9f) > (isCold ? -0.1f : 0.35f))
            return new(foot, 0.75f + 0.5f * random1, null, tone, isCold) { Lean = 0.36f * random2 - 0.16f };
        var icons = place.mapModuleTemplate.scenery;
        // Squaring the random number makes the first pictures of a stage more common than the last ones.
        return icons.Length == 0 ? null : new(foot, 0.44f + 0.26f * random1, icons[(int)(random2 * random2 * icons.Length)], tone);
    }

    /// <summary>Adds a mountain with a light and a dark side. It fades out towards its foot.</summary>
    void AddMountain(Mesh mesh, in AtlasRegion solid, Vector2 foot, float size, in Landmark mountain, float light)
    {
        var uv = solid.UvMin;
        var page = solid.Page;
        var bright = Lights.Lit(Color.Lerp(mountain.Tone, mountain.IsSnowy ? snow : Color.White, 0.14f), light) * Color;
        var dark = Lights.Lit(mountain.Tone * new Color(0.46f, 0.42f, 0.5f), light) * Color;
        var peak = foot + new Vector2(size * mountain.Lean, size * 0.86f);
        var (left, right, middle) = (foot - new Vector2(size * 0.62f, 0), foot + new Vector2(size * 0.6f, 0),
            foot + new Vector2(size * (mountain.Lean * 0.4f + 0.14f), 0));
        Triangle(left, peak, middle, bright.WithAlpha(0), bright, bright.WithAlpha(0));
        Triangle(middle, peak, right, dark.WithAlpha(0), dark, dark.WithAlpha(0));
        if (!mountain.IsSnowy)
            return;
        var (white, grey) = (Lights.Lit(snow, light) * Color, Lights.Lit(snow * new Color(0.62f, 0.68f, 0.8f), light) * Color);
        var (capLeft, capMiddle, capRight) = (Vector2.Lerp(peak, left, 0.36f), Vector2.Lerp(peak, middle, 0.46f), Vector2.Lerp(peak, right, 0.34f));
        Triangle(capLeft, peak, capMiddle, white, white, white);
        Triangle(capMiddle, peak, capRight, grey, grey, grey);

        void Triangle(Vector2 a, Vector2 b, Vector2 c, Color colorA, Color colorB, Color colorC)
        {
            var last = Corner(c, colorC);
            mesh.Add(page, Corner(a, colorA), Corner(b, colorB), last, last);
        }

        Vertex Corner(Vector2 point, Color color) => new() { Position = new Vector3(point, 0), Color = Mesh.Pack(color), Uv = uv };
    }

    /// <summary>Returns a number from 0 to below 1 that looks random, but is always the same for the same cell and seed.</summary>
    static float RandomAt(Vector2 cell, int seed)
    {
        var value = MathF.Sin(cell.X * 12.9898f + cell.Y * 78.233f + seed * 37.719f) * 43758.547f;
        return value - MathF.Floor(value);
    }

    /// <summary>A silhouette, or a mountain if there is no icon.</summary>
    readonly record struct Landmark(Vector2 Foot, float Size, string? Icon, Color Tone, bool IsSnowy = false, bool Floats = false)
    {
        /// <summary>How far the peak is off the middle, as a share of the mountain's size.</summary>
        public float Lean { get; init; }
    }
}
