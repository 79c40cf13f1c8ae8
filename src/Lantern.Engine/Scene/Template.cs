namespace Lantern.Engine.Scene;

/// <summary>Something that copies are made of. Pools tell their copies by the template itself.</summary>
public abstract class Template
{
    /// <summary>A new copy under the parent; without one it stands at the top level of the scene.</summary>
    public abstract Component Create(Node? parent = null);
}

/// <summary>A factory for one kind of view; each copy is one more build, set up by <paramref name="prepare"/>.</summary>
public sealed class Template<T>(Action<T>? prepare = null) : Template where T : Component, new()
{
    public override T Create(Node? parent = null)
    {
        var copy = Node.Create<T>();
        prepare?.Invoke(copy);
        copy.Node.SetParent(parent);
        return copy;
    }
}
