using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>Silhouettes that stand about and never move, all in one drawing.</summary>
sealed class Props : Graphic
{
    public List<(string Icon, Vector2 Foot, float Size, Color Color)> Pieces { get; } = [];

    /// <summary>Lanterns and windows among them are lit.</summary>
    public bool IsLamplit { get; init; }

    protected override bool IsSharp => false;
    protected override bool IsLit => true;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        foreach (var (icon, foot, size, color) in Pieces)
        {
            // Sizes that differ by a hair share a picture.
            var pixels = (int)MathF.Ceiling(size * mesh.PixelsPerUnit / 8) * 8;
            var half = new Vector2(size / 2, 0);
            mesh.Add(foot - half, foot + half + new Vector2(0, size), Icons.Get(icon).GetPiece(atlas, pixels, pixels), color * Color);
            if (IsLamplit)
                Lamps.Add(mesh, atlas, icon, foot - half, size);
        }
    }
}
