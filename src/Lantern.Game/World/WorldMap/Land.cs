using System.Numerics;
using System.Runtime.CompilerServices;
using Lantern.Engine.Drawing;

namespace Lantern.Game.World;

/// <summary>
/// Draws the land of a world map like coloured paper cut-outs: shallow water, cliffs, the land itself and a light edge along the
/// coast. Areas without any place that is open to the hero are dark.
/// </summary>
sealed class Land : Graphic
{
    /// <summary>
    /// The terrain height at which the shallow water begins; the drawn height of the cliffs and half the width of the light edge, both in units of the
    /// world map.
    /// </summary>
    const float ShallowsHeight = -0.26f, CliffHeight = 0.17f, HalfRimWidth = 0.035f;

    static readonly Color shallow = Color.FromHex("#3C5A78").WithAlpha(0.34f);
    static readonly Color rock = Color.FromHex("#0D0A12");
    static readonly Color coastLight = Color.FromHex("#FFDDA0");

    readonly List<(Vector2 From, Vector2 To)> coast = [];
    readonly Func<int, int, Color> litColorAt;
    Terrain terrain = null!;
    Lights lights = null!;
    AtlasRegion solid;

    public Land() => litColorAt = LitColorAt;

    protected override bool IsSharp => false;

    public void Show(Terrain newTerrain, Lights newLights)
    {
        (terrain, lights) = (newTerrain, newLights);
        coast.Clear();
        AddShape(null, 0, static (_, _) => default, isSea: false);
        Redraw();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (terrain is null)
            return;
        solid = atlas.Solid;
        AddShape(mesh, ShallowsHeight, static (_, _) => shallow, isSea: true);
        foreach (var (from, to) in coast)
            AddStrip(mesh, from, to, new Vector2(0, -CliffHeight), rock, rock);
        AddShape(mesh, 0, litColorAt, isSea: false);
        foreach (var (from, to) in coast)
        {
            var offset = Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X)) * HalfRimWidth;
            var light = coastLight.WithAlpha(0.16f + 0.6f * lights.BrightnessAt(from));
            AddStrip(mesh, from, to, offset, light, light.WithAlpha(0));
            AddStrip(mesh, from, to, -offset, light, light.WithAlpha(0));
        }
    }

    Color LitColorAt(int column, int row) => Lights.Lit(terrain.ColorAt(column, row), lights.BrightnessAt(terrain.PointAt(column, row)));

    /// <summary>Adds the area above a terrain height to the mesh. Without a mesh, adds the edge of that area to the coast.</summary>
    void AddShape(Mesh? mesh, float level, Func<int, int, Color> colorAt, bool isSea)
    {
        for (var row = 0; row < terrain.Rows - 1; row++)
            for (var column = 0; column < terrain.Columns - 1; column++)
                AddCell(mesh, column, row, level, colorAt, isSea);
    }

    /// <summary>Adds the part of a grid cell that is above the level. Its edge connects the points where the sides of the cell cross the level.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    void AddCell(Mesh? mesh, int column, int row, float level, Func<int, int, Color> colorAt, bool isSea)
    {
        ReadOnlySpan<(int X, int Y)> offsets = [(0, 0), (0, 1), (1, 1), (1, 0), (0, 0)];
        Span<Vertex> corners = stackalloc Vertex[8];
        Vector2 exit = default, entry = default;
        var cornerCount = 0;
        var isInland = true;
        for (var i = 0; i < 4; i++)
        {
            var (x, y) = (column + offsets[i].X, row + offsets[i].Y);
            var (nextX, nextY) = (column + offsets[i + 1].X, row + offsets[i + 1].Y);
            var (height, nextHeight) = (terrain.HeightAt(x, y) - level, terrain.HeightAt(nextX, nextY) - level);
            isInland &= terrain.HeightAt(x, y) > 0;
            if (height > 0)
                corners[cornerCount++] = Corner(terrain.PointAt(x, y), colorAt(x, y));
            if (height > 0 == nextHeight > 0)
                continue;
            var crossingShare = height / (height - nextHeight);
            var crossing = Vector2.Lerp(terrain.PointAt(x, y), terrain.PointAt(nextX, nextY), crossingShare);
            corners[cornerCount++] = Corner(crossing, Color.Lerp(colorAt(x, y), colorAt(nextX, nextY), crossingShare));
            if (height > 0)
                exit = crossing;
            else
                entry = crossing;
        }
        if (mesh is null)
        {
            if (exit != entry)
                coast.Add((exit, entry));
            return;
        }
        // The land covers this cell anyway.
        if (isSea && isInland)
            return;
        for (var i = 2; i < cornerCount; i += 2)
            mesh.Add(solid.Page, corners[0], corners[i - 1], corners[i], corners[Math.Min(i + 1, cornerCount - 1)]);
    }

    void AddStrip(Mesh mesh, Vector2 from, Vector2 to, Vector2 offset, Color nearColor, Color farColor) =>
        mesh.Add(solid.Page, Corner(from, nearColor), Corner(from + offset, farColor), Corner(to + offset, farColor), Corner(to, nearColor));

    Vertex Corner(Vector2 point, Color color) => new() { Position = new Vector3(point * Terrain.Scale, 0), Color = Mesh.Pack(color * Color), Uv = solid.UvMin };
}
