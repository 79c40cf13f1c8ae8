using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>Consecutive quads on one atlas page, drawn in one call.</summary>
public struct DrawBatch
{
    readonly DrawArea area;

    internal DrawBatch(int page, DrawArea area, int firstQuad, int quadCount)
    {
        this.area = area;
        Page = page;
        FirstQuad = firstQuad;
        QuadCount = quadCount;
    }

    public int Page { get; }
    public int FirstQuad { get; }
    public int QuadCount { get; private set; }

    /// <summary>Matrix from the vertices to screen pixels.</summary>
    public readonly Matrix3x2 ToScreen => area.Space.ToScreen;

    /// <summary>Nothing outside this rectangle is drawn.</summary>
    public readonly PixelRect Clip => area.Pixels;

    /// <summary>Returns whether quads of this page and area can be added to the batch. They must begin where the batch ends.</summary>
    internal readonly bool Accepts(int page, DrawArea area, int firstQuad) => page == Page && area == this.area && firstQuad == FirstQuad + QuadCount;

    internal void Extend(int quadCount) => QuadCount += quadCount;
}
