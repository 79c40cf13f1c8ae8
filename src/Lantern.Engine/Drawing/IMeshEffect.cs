namespace Lantern.Engine.Drawing;

/// <summary>
/// A component that gets the finished mesh of the graphic on its object and may rewrite it: an outline, a glow. When the
/// effect itself changes it asks the graphic to redraw.
/// </summary>
public interface IMeshEffect
{
    void Change(Mesh mesh);
}
