using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>Silhouettes that never move, drawn as a single graphic.</summary>
sealed class SceneryProps : Graphic
{
    /// <summary>The silhouettes, each with the middle of its lower edge as Foot.</summary>
    public List<(string Icon, Vector2 Foot, float Size, Color Color)> Silhouettes { get; } = [];

    /// <summary>Whether lanterns and windows in the silhouettes are lit.</summary>
    public bool IsLamplit { get; init; }

    protected override bool IsSharp => false;
    protected override bool IsLit => true;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        foreach (var (icon, foot, size, color) in Silhouettes)
        {
            // Round the size up in steps, so that silhouettes of similar size share one picture in the atlas.
            var exactPixels = size * mesh.PixelsPerUnit;
            var step = Math.Max(8, BitOperations.RoundUpToPowerOf2((uint)exactPixels) / 8);
            var pixels = (int)(MathF.Ceiling(exactPixels / step) * step);
            var half = new Vector2(size / 2, 0);
            mesh.Add(foot - half, foot + half + new Vector2(0, size), Icons.Get(icon).GetRegion(atlas, pixels, pixels), color * Color);
            if (IsLamplit)
                Lamps.Add(mesh, atlas, icon, foot - half, size);
        }
    }
}
