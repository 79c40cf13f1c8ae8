using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>
/// A component that draws something. It fills its mesh when something about it has changed; the mesh is kept until then.
/// On the canvas objects are drawn in tree order, later ones in front.
/// </summary>
public abstract class Graphic : Component
{
    Color color = Color.White;

    /// <summary>Multiplied with what is drawn; fully transparent hides it.</summary>
    public Color Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            color = value;
            Redraw();
        }
    }

    internal bool IsMeshStale { get; set; } = true;

    /// <summary>The mesh is made anew before the next drawing.</summary>
    public void Redraw() => IsMeshStale = true;

    /// <summary>Adds the quads in the object's own space; the mesh is empty and knows the pixels to a unit.</summary>
    protected internal abstract void Fill(Mesh mesh, Atlas atlas);
}
