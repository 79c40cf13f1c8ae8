namespace Lantern.Engine.Drawing;

/// <summary>A graphic in its place in the drawing order, with the quads that it has among all.</summary>
struct DrawItem(Graphic graphic, DrawArea area)
{
    public readonly Graphic Graphic = graphic;
    public readonly DrawArea Area = area;
    public int FirstQuad;
    public int QuadCount;

    /// <summary>The page of all its quads; -1 when they lie on several.</summary>
    public int Page;
}
