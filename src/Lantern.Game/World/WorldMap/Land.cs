using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.World;

/// <summary>
/// The land of a world map, cut out of coloured paper: shallows, cliffs, the land itself, and light along its coast. Where no place
/// is open to the hero, it lies in the dark.
/// </summary>
sealed class Land : Graphic
{
    const float Shallows = -0.26f, Cliff = 0.17f, Rim = 0.035f;

    static readonly Color shallow = Color.FromHex("#3C5A78").WithAlpha(0.34f);
    static readonly Color rock = Color.FromHex("#0D0A12");
    static readonly Color shine = Color.FromHex("#FFDDA0");

    readonly List<(Vector2 From, Vector2 To)> coast = [];
    Color[] tones = [];
    Terrain terrain = null!;
    AtlasPiece solid;

    public Lights Lights { get; private set; } = null!;

    protected override bool IsSharp => false;

    public void Show(Terrain newTerrain, Lights lights)
    {
        (terrain, Lights) = (newTerrain, lights);
        tones = new Color[terrain.Columns * terrain.Rows];
        for (var i = 0; i < tones.Length; i++)
            tones[i] = terrain.ToneAt(terrain.PointAt(i % terrain.Columns, i / terrain.Columns));
        Redraw();
    }

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (terrain is null)
            return;
        solid = atlas.Solid;
        coast.Clear();
        FillAbove(mesh, Shallows, static (_, _) => shallow, isSea: true);
        coast.Clear();
        FillAbove(mesh, 0, static (_, _) => Color.Clear, isSea: true);
        foreach (var (from, to) in coast)
            AddStrip(mesh, from, to, new Vector2(0, -Cliff), rock, rock);
        coast.Clear();
        FillAbove(mesh, 0, LitTone, isSea: false);
        foreach (var (from, to) in coast)
        {
            var side = Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X)) * Rim;
            var light = shine.WithAlpha(0.16f + 0.6f * Lights.At(from));
            AddStrip(mesh, from, to, side, light, light.WithAlpha(0));
            AddStrip(mesh, from, to, -side, light, light.WithAlpha(0));
        }
    }

    Color LitTone(int column, int row) => Lights.Shine(tones[row * terrain.Columns + column], Lights.At(terrain.PointAt(column, row)));

    /// <summary>All that lies higher than a level. Its edge is added to the coast.</summary>
    void FillAbove(Mesh mesh, float level, Func<int, int, Color> colorAt, bool isSea)
    {
        Span<(int X, int Y)> around = [(0, 0), (0, 1), (1, 1), (1, 0)];
        Span<Vertex> corners = stackalloc Vertex[8];
        for (var row = 0; row < terrain.Rows - 1; row++)
            for (var column = 0; column < terrain.Columns - 1; column++)
            {
                var count = 0;
                Vector2? leaves = null, enters = null;
                var isInland = true;
                for (var i = 0; i < 4; i++)
                {
                    var (x, y) = (column + around[i].X, row + around[i].Y);
                    var next = around[(i + 1) % 4];
                    var (nextX, nextY) = (column + next.X, row + next.Y);
                    var (height, nextHeight) = (terrain.HeightAt(x, y) - level, terrain.HeightAt(nextX, nextY) - level);
                    isInland &= terrain.HeightAt(x, y) > 0;
                    if (height > 0)
                        corners[count++] = Corner(terrain.PointAt(x, y), colorAt(x, y));
                    if (height > 0 == nextHeight > 0)
                        continue;
                    var share = height / (height - nextHeight);
                    var crossing = Vector2.Lerp(terrain.PointAt(x, y), terrain.PointAt(nextX, nextY), share);
                    corners[count++] = Corner(crossing, Color.Lerp(colorAt(x, y), colorAt(nextX, nextY), share));
                    if (height > 0)
                        leaves = crossing;
                    else
                        enters = crossing;
                }
                if (leaves is { } from && enters is { } to && from != to)
                    coast.Add((from, to));
                if (isSea && isInland)
                    continue;
                for (var i = 2; i < count; i += 2)
                    mesh.Add(solid.Page, corners[0], corners[i - 1], corners[i], corners[Math.Min(i + 1, count - 1)]);
            }
    }

    void AddStrip(Mesh mesh, Vector2 from, Vector2 to, Vector2 side, Color near, Color far) =>
        mesh.Add(solid.Page, Corner(from, near), Corner(from + side, far), Corner(to + side, far), Corner(to, near));

    Vertex Corner(Vector2 point, Color color) => new() { Position = new Vector3(point * Terrain.Unit, 0), Color = Mesh.Pack(color * Color), Uv = solid.UvMin };
}
