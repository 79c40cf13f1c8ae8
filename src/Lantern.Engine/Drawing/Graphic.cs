using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Base class of components that draw something, on the canvas (the user interface) or in the world. The mesh is kept, and filled again when the
/// graphic or the size of its rectangle has changed. On the canvas, graphics are drawn in tree order, later ones in front; in the world, by
/// <see cref="Order"/>.
/// </summary>
public abstract class Graphic : Component
{
    Color color = Color.White;
    int order;

    /// <summary>Multiplied with the colours of the graphic. Full transparency hides it.</summary>
    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>Drawing order in the world: higher numbers are in front, equal ones follow tree order.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value)
                return;
            order = value;
            if (Node is not null)
                App.SceneVersion++;
        }
    }

    /// <summary>Whether the graphic may draw far outside its rectangle, so that part of it may be visible when the rectangle isn't.</summary>
    internal bool OverflowsRect { get; set; }

    internal DrawnMesh Drawn { get; } = new();

    /// <summary>Marks the mesh to be filled again before the next drawing.</summary>
    public void Redraw() => Drawn.IsStale = true;

    /// <summary>
    /// Adds the graphic's quads to the mesh, in the node's own space. The mesh is empty at first, and its <see cref="Mesh.PixelsPerUnit"/> is set.
    /// </summary>
    protected internal abstract void Fill(Mesh mesh, Atlas atlas);

    /// <summary>Whether corners are moved to whole pixels while the node is neither rotated nor scaled. Off for graphics that move smoothly.</summary>
    protected internal virtual bool IsSharp => true;

    /// <summary>Whether the mesh is in the coordinates of the world or canvas, regardless of the node's position.</summary>
    protected internal virtual bool IgnoresTransform => false;

    /// <summary>Whether the <see cref="GlobalLight"/> colours the graphic in the world.</summary>
    protected internal virtual bool IsLit => false;

    /// <summary>Sets a field that affects what is drawn.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }
}
