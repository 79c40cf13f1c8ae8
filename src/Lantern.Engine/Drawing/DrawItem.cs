namespace Lantern.Engine.Drawing;

/// <summary>A graphic in its place in the drawing order, with as many quads as it shows now.</summary>
struct DrawItem(Graphic graphic, DrawArea area)
{
    public readonly Graphic Graphic = graphic;
    public readonly DrawArea Area = area;
    public int QuadCount;
}
