using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>Quads that follow each other on one atlas page, drawn in one go.</summary>
public readonly struct DrawBatch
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
    public int QuadCount { get; }

    /// <summary>From the vertices to screen pixels.</summary>
    public Matrix3x2 ToScreen => area.Space.ToScreen;

    /// <summary>Nothing outside is drawn.</summary>
    public PixelRect Clip => area.Pixels;

    /// <summary>Takes in the quads that follow, if they can be drawn in the same go.</summary>
    internal bool TryExtend(int page, DrawArea area, int quadCount, out DrawBatch extended)
    {
        extended = new DrawBatch(Page, this.area, FirstQuad, QuadCount + quadCount);
        return page == Page && area == this.area;
    }
}
