using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>Quads that follow each other on one atlas page, drawn in one go.</summary>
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

    /// <summary>From the vertices to screen pixels.</summary>
    public readonly Matrix3x2 ToScreen => area.Space.ToScreen;

    /// <summary>Nothing outside is drawn.</summary>
    public readonly PixelRect Clip => area.Pixels;

    /// <summary>Whether quads of this page and area that begin here can follow in the same go.</summary>
    internal readonly bool Takes(int page, DrawArea area, int firstQuad) => page == Page && area == this.area && firstQuad == FirstQuad + QuadCount;

    internal void Extend(int quadCount) => QuadCount += quadCount;
}
