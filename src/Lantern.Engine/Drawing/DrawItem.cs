namespace Lantern.Engine.Drawing;

/// <summary>A graphic in the drawing order, with the area that clips it and the number of quads that it shows now.</summary>
struct DrawItem(Graphic graphic, DrawArea area)
{
    public readonly Graphic Graphic = graphic;
    public readonly DrawArea Area = area;
    public int QuadCount;
}
