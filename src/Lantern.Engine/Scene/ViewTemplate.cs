namespace Lantern.Engine.Scene;

/// <summary>Creates copies of a view. Pools use the template as the key for its copies.</summary>
public abstract class ViewTemplate
{
    /// <summary>Creates a copy as a child of the parent, or at the top level of the scene if the parent is null.</summary>
    public abstract Component Create(Node? parent = null);
}

/// <summary>Creates views of one type. Each copy is built anew and passed to <paramref name="prepare"/> before it gets its parent.</summary>
public sealed class ViewTemplate<T>(Action<T>? prepare = null) : ViewTemplate where T : Component, new()
{
    public override T Create(Node? parent = null)
    {
        var copy = Node.Create<T>();
        prepare?.Invoke(copy);
        copy.Node.SetParent(parent);
        return copy;
    }
}
