using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>
/// A component that draws something, on the canvas or in the world. It fills its mesh when something about it or the size
/// of its rectangle has changed; the mesh is kept until then. On the canvas objects are drawn in tree order, later ones in
/// front; in the world by <see cref="Order"/>.
/// </summary>
public abstract class Graphic : Component
{
    Color color = Color.White;
    int order;

    /// <summary>Multiplied with what is drawn; fully transparent hides it.</summary>
    public Color Color { get => color; set => Set(ref color, value); }

    /// <summary>In the world, higher ones are in front and equal ones follow the tree. Any 32-bit number will do.</summary>
    public int Order
    {
        get => order;
        set
        {
            if (order == value)
                return;
            order = value;
            if (Node is not null)
                App.SceneOrder++;
        }
    }

    /// <summary>It may draw far outside its rectangle, which then doesn't tell whether any of it can be seen.</summary>
    internal bool ReachesOut { get; set; }

    internal DrawnMesh Drawn { get; } = new();

    /// <summary>The mesh is made anew before the next drawing.</summary>
    public void Redraw() => Drawn.IsStale = true;

    /// <summary>Adds the quads in the object's own space; the mesh is empty and knows the pixels to a unit.</summary>
    protected internal abstract void Fill(Mesh mesh, Atlas atlas);

    /// <summary>Stands on whole pixels while it is neither turned nor scaled: texts and panels. What glides smoothly doesn't.</summary>
    protected internal virtual bool IsSharp => true;

    /// <summary>Its mesh is in the space of the world or canvas already, wherever the object stands.</summary>
    protected internal virtual bool StandsAlone => false;

    /// <summary>In the world it takes the colour of the <see cref="GlobalLight"/>.</summary>
    protected internal virtual bool IsLit => false;

    /// <summary>Sets something that shows.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Redraw();
    }
}
