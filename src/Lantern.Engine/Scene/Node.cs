using Lantern.Engine.Drawing;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Scene;

/// <summary>
/// An object of the scene, with a name, a parent, children and components. It is inactive until it is added to the scene. Position and scale (x
/// right, y up) are in Node.Transform.cs.
/// </summary>
public sealed partial class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    bool activeSelf = true;

    public Node(string name)
    {
        Name = name;
        App = App.Current;
    }

    /// <summary>Creates a node with a rectangle, for use on a canvas.</summary>
    public static Node WithRect(string name)
    {
        var node = new Node(name);
        node.AddComponent<Rect>();
        return node;
    }

    internal Node(string name, App app)
    {
        Name = name;
        App = app;
        ActiveInHierarchy = true;
    }

    public string Name { get; set; }
    public App App { get; }

    public Node? Parent { get; private set; }
    public ReadOnlyList<Node> Children => new(children);
    public ReadOnlyList<Component> Components => new(components);
    public bool IsDestroyed { get; private set; }
    /// <summary>Whether the node is in the scene, and it and all its parents are switched on.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>The node's rectangle on the canvas; null for a node of the world.</summary>
    public Rect? Rect { get; private set; }

    internal LayoutGroup? LayoutGroup { get; private set; }

    internal WorldLayer? WorldLayer { get; private set; }

    /// <summary>Whether the node itself is switched on, regardless of its parents.</summary>
    public bool Active
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || IsDestroyed)
                return;
            activeSelf = value;
            Parent?.Rect?.Invalidate();
            UpdateActive();
        }
    }

    public int SiblingIndex => Parent?.children.IndexOf(this) ?? 0;

    // ---- Tree

    /// <summary>Moves the node to another parent, as its last child and so in front of its siblings. Null means the top level of the scene.</summary>
    public void SetParent(Node? parent)
    {
        parent ??= App.Scene;
        if (parent == Parent || IsDestroyed)
            return;
        for (var ancestor = parent; ancestor is not null; ancestor = ancestor.Parent)
            if (ancestor == this)
                throw new InvalidOperationException($"'{Name}' can't be moved into itself.");
        LeaveParent();
        Parent = parent;
        parent.children.Add(this);
        parent.Rect?.Invalidate();
        MarkMoved();
        UpdateActive();
    }

    /// <summary>Removes the node from the scene. It is inactive until it gets a parent again.</summary>
    public void Detach()
    {
        if (Parent is null)
            return;
        LeaveParent();
        MarkMoved();
        UpdateActive();
    }

    public Node Add(Node child)
    {
        child.SetParent(this);
        return this;
    }

    /// <summary>Creates a component on a node of its own, and adds that as a child of this node.</summary>
    public T Add<T>() where T : Component, new()
    {
        var component = Create<T>();
        component.Node.SetParent(this);
        return component;
    }

    /// <summary>Creates a component on a node of its own, which is inactive until it gets a parent.</summary>
    public static T Create<T>() where T : Component, new()
    {
        var component = new T();
        component.Build().Attach(component);
        return component;
    }

    public void MoveToFront() => MoveTo(int.MaxValue);

    public void MoveToBack() => MoveTo(0);

    public void MoveTo(int siblingIndex)
    {
        if (Parent is null)
            return;
        var siblings = Parent.children;
        var from = siblings.IndexOf(this);
        var to = Math.Clamp(siblingIndex, 0, siblings.Count - 1);
        if (from == to)
            return;
        siblings.RemoveAt(from);
        siblings.Insert(to, this);
        Parent.Rect?.Invalidate();
        App.SceneVersion++;
    }

    /// <summary>Removes the node from the scene for good, with all its children. Remaining references can check <see cref="IsDestroyed"/>.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        Active = false;
        Detach();
        DestroyTree();
    }

    // ---- Components

    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        Attach(component);
        return component;
    }

    public void Attach(Component component)
    {
        component.Node = this;
        components.Add(component);
        if (component is Rect rect)
            Rect = rect;
        if (component is LayoutGroup group)
            LayoutGroup = group;
        if (component is WorldLayer layer)
            WorldLayer = layer;
        if (ActiveInHierarchy)
            App.SceneVersion++;
        component.UpdateState();
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Returns the first component of this type on the node or its descendants, depth first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = true) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in children)
            if (child.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the nearest component of this type on the node or its parents.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (var node = this; node is not null; node = node.Parent)
            if (node.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the descendant with this name: a direct child if there is one, otherwise the first one depth first.</summary>
    public Node? Find(string name)
    {
        foreach (var child in children)
            if (child.Name == name)
                return child;
        foreach (var child in children)
            if (child.Find(name) is { } found)
                return found;
        return null;
    }

    public override string ToString() => Name;

    // ---- Implementation

    void LeaveParent()
    {
        Parent?.children.Remove(this);
        Parent?.Rect?.Invalidate();
        Parent = null;
        App.SceneVersion++;
    }

    /// <summary>Updates whether the node is active, then its components, then its children. Any of them may change the tree in the process.</summary>
    void UpdateActive()
    {
        var active = activeSelf && !IsDestroyed && (Parent?.ActiveInHierarchy ?? this == App.Scene);
        if (active == ActiveInHierarchy)
            return;
        ActiveInHierarchy = active;
        App.SceneVersion++;
        for (var i = 0; i < components.Count && ActiveInHierarchy == active; i++)
        {
            if (!active)
                components[i].StopRoutines();
            components[i].UpdateState();
        }
        for (var i = 0; i < children.Count && ActiveInHierarchy == active; i++)
        {
            var child = children[i];
            child.UpdateActive();
            // The child has been moved or removed, so the indices have changed. Start again; children that are up to date return at once.
            if (i >= children.Count || children[i] != child)
                i = -1;
        }
    }

    /// <summary>Destroys the node and its children. Callbacks may destroy other nodes in the process, or save a child by moving it elsewhere.</summary>
    void DestroyTree()
    {
        if (IsDestroyed)
            return;
        UpdateActive();
        IsDestroyed = true;
        foreach (var child in children.ToArray())
            if (child.Parent == this)
                child.DestroyTree();
        for (var i = 0; i < components.Count; i++)
            components[i].Destroy();
    }
}
