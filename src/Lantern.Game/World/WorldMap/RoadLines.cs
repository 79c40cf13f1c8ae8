using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Game.World;

/// <summary>Draws the roads between all places as stones, which shine near the places that are open to the hero.</summary>
sealed class RoadLines : Graphic
{
    const float StoneSize = 0.1f, Spacing = 0.17f;

    static readonly Color stone = Color.FromHex("#FFE2AE");

    readonly Func<Vector2, float, Color> stoneColorAt;
    Terrain terrain = null!;
    Lights lights = null!;

    public RoadLines() => stoneColorAt = (point, _) => stone.WithAlpha(0.18f + 0.5f * lights.BrightnessAt(point)) * Color;

    protected override bool IsSharp => false;

    public void Show(Terrain newTerrain, Lights newLights)
    {
        (terrain, lights) = (newTerrain, newLights);
        Redraw();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        foreach (var place in terrain.Places)
            if (place.rodeNode.parent is { } parent)
                AddStones(mesh, atlas, new Road(place, parent), StoneSize, Spacing, stoneColorAt);
    }

    /// <summary>
    /// Adds the stones of a road, with size and spacing in units of the world map. Their colour can depend on their position and on how far along the
    /// road they are, from 0 to 1.
    /// </summary>
    public static void AddStones(Mesh mesh, Atlas atlas, in Road road, float size, float spacing, Func<Vector2, float, Color> colorAt)
    {
        var dot = atlas.Get(nameof(RoadLines), 32, 32, static (canvas, _) =>
        {
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawOval(16, 16, 14, 14, paint);
        });
        var count = Math.Max(1, (int)(road.Length / spacing));
        var halfSize = new Vector2(size, size * 0.66f) * Terrain.Scale / 2;
        for (var i = 0; i < count; i++)
        {
            var progress = (i + 0.5f) / count;
            var point = road.PointAt(progress);
            mesh.Add(point * Terrain.Scale - halfSize, point * Terrain.Scale + halfSize, dot, colorAt(point, progress));
        }
    }
}
