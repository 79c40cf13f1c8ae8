using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Look.Scenery;

/// <summary>A vertical gradient of several colours. It catches the pointer, so that nothing behind it can be clicked.</summary>
public sealed class ColorGradient : Graphic, IPointerSurface
{
    (float Height, Color Color)[] colors = [];

    /// <summary>The colours from top to bottom, each with its height: from 1 at the top to 0 at the bottom.</summary>
    public (float Height, Color Color)[] Colors { get => colors; set => Set(ref colors, value); }

    public bool CatchesPointer => true;

    protected override bool IsLit => true;

    protected override void Fill(Mesh mesh, Atlas atlas)
    {
        if (Node.Rect is not { Size: { X: > 0, Y: > 0 } } rect)
            return;
        for (var i = 1; i < colors.Length; i++)
            mesh.Add(At(0, colors[i].Height), At(1, colors[i - 1].Height), atlas.Solid, colors[i - 1].Color * Color, colors[i].Color * Color);

        Vector2 At(float x, float y) => rect.Min + new Vector2(x, y) * rect.Size;
    }
}
