using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Layout;

/// <summary>
/// The rectangle of a node on the canvas (x right, y up, with the node's origin at the pivot). It is positioned by two anchors in its
/// parent, or by the <see cref="LayoutGroup"/> of the parent.
/// </summary>
public sealed class Rect : Component
{
    Vector2 anchorMin = new(0.5f, 0.5f);
    Vector2 anchorMax = new(0.5f, 0.5f);
    Vector2 pivot = new(0.5f, 0.5f);
    Vector2 position;
    Vector2 sizeDelta;
    Vector2 grow;
    float? width;
    float? height;
    float maxHeight = float.PositiveInfinity;
    bool fitWidth;
    bool fitHeight;
    bool ignoresLayout;
    bool isStale = true;
    bool hasStaleChild;
    bool areAnchorsStale;
    Measurements measurements;

    /// <summary>Current size, as set by the layout.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Lower left anchor, as a share of the parent's size.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => SetAnchor(ref anchorMin, value); }

    /// <summary>Upper right anchor, as a share of the parent's size.</summary>
    public Vector2 AnchorMax { get => anchorMax; set => SetAnchor(ref anchorMax, value); }

    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value)
                return;
            // Everything inside is positioned relative to the pivot, so it must be updated as if the size had changed.
            SizeVersion++;
            Set(ref pivot, value);
        }
    }

    /// <summary>Position of the pivot relative to the anchors. Changing it moves the node without a new layout.</summary>
    public Vector2 Position
    {
        get => position;
        set
        {
            var movement = value - position;
            position = value;
            if (movement != Vector2.Zero && Node is not null && !IsArrangedByGroup)
                Node.LocalPosition += new Vector3(movement, 0);
        }
    }

    /// <summary>Size in addition to the area between the anchors. If both anchors are equal, it is the size itself.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set => SetAnchor(ref sizeDelta, value); }

    /// <summary>Weight of the rectangle when its layout group divides free space among the children, along each axis; 0 = it doesn't grow.</summary>
    public Vector2 Grow { get => grow; set => Set(ref grow, value); }

    /// <summary>Preferred width; null uses that of the content.</summary>
    public float? Width { get => width; set => Set(ref width, value); }

    /// <summary>Preferred height; null uses that of the content.</summary>
    public float? Height { get => height; set => Set(ref height, value); }

    /// <summary>Maximum of the preferred height, if that comes from the content.</summary>
    public float MaxHeight { get => maxHeight; set => Set(ref maxHeight, value); }

    /// <summary>Whether the rectangle has its preferred width when it is positioned by its anchors.</summary>
    public bool FitWidth { get => fitWidth; set => Set(ref fitWidth, value); }

    /// <summary>Whether the rectangle has its preferred height when it is positioned by its anchors.</summary>
    public bool FitHeight { get => fitHeight; set => Set(ref fitHeight, value); }

    /// <summary>Whether the rectangle is positioned by its anchors even inside a layout group.</summary>
    public bool IgnoresLayout { get => ignoresLayout; set => Set(ref ignoresLayout, value); }

    /// <summary>Lower left corner in the node's own space.</summary>
    public Vector2 Min => -pivot * Size;

    /// <summary>Upper right corner in the node's own space.</summary>
    public Vector2 Max => Size - pivot * Size;

    /// <summary>Increases whenever the size or the pivot changes.</summary>
    public int SizeVersion { get; private set; }

    /// <summary>Returns whether a point of the canvas is inside the rectangle, or no further outside than the margin.</summary>
    public bool Contains(Vector2 point, Vector2 margin = default)
    {
        if (!Matrix3x2.Invert(Node.World, out var inverse))
            return false;
        var local = Vector2.Transform(point, inverse);
        var (min, max) = (Min - margin, Max + margin);
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    /// <summary>Returns the preferred size if the rectangle may be at most this wide.</summary>
    public Vector2 Measure(float maxWidth)
    {
        if (width is { } w && height is { } h)
            return new Vector2(w, h);
        var availableWidth = width ?? maxWidth;
        if (measurements.TryGet(availableWidth, out var size))
            return size;
        foreach (var component in Node.Components)
            if (component is IMeasured { } content && component.Enabled)
                size = Vector2.Max(size, content.Measure(availableWidth));
        size = new Vector2(width ?? size.X, height ?? Math.Min(size.Y, maxHeight));
        measurements.Add(availableWidth, size);
        return size;
    }

    /// <summary>Marks the rectangle to be arranged again before the next drawing, after a change of its preferred size or its children.</summary>
    public void Invalidate()
    {
        isStale = true;
        measurements.Clear();
        var child = this;
        var affectsAncestor = true;
        for (var ancestor = Node?.Parent?.Rect; ancestor is not null; ancestor = ancestor.Node.Parent?.Rect)
        {
            affectsAncestor &= child is not { width: not null, height: not null } && (child.fitWidth || child.fitHeight || child.IsArrangedByGroup);
            ancestor.measurements.Clear();
            ancestor.isStale |= affectsAncestor;
            ancestor.hasStaleChild = true;
            child = ancestor;
        }
    }

    /// <summary>Updates the layout of the rectangle, its parents and its descendants now, so that the sizes can be read at once.</summary>
    public void Rebuild()
    {
        if (Node.Parent?.Rect is { } parent)
        {
            parent.Rebuild();
            // The layout of the parent skips hidden children.
            if (!Node.Active && !IsArrangedByGroup)
                ApplyAnchors(parent);
        }
        Refresh();
    }

    /// <summary>Sets position and size inside a layout group. <paramref name="corner"/> is the upper left corner, measured from the parent's, y down.</summary>
    public void SetBounds(Vector2 corner, Vector2 size)
    {
        areAnchorsStale = false;
        var parent = Node.Parent!.Rect!;
        var upperLeft = new Vector2(parent.Min.X + corner.X, parent.Max.Y - corner.Y);
        Resize(size);
        MoveTo(upperLeft + new Vector2(pivot.X, pivot.Y - 1) * size);
    }

    /// <summary>Sets the size. Only call this for a top-level rectangle, such as the canvas; the layout sets the size of all others.</summary>
    public void Resize(Vector2 size)
    {
        if (Size == size)
            return;
        Size = size;
        SizeVersion++;
        isStale = true;
    }

    /// <summary>Arranges the children and further descendants where something has changed.</summary>
    internal void Refresh()
    {
        if (!isStale && !hasStaleChild)
            return;
        try
        {
            if (isStale)
                ArrangeChildren();
        }
        catch (Exception error)
        {
            // Report the error and go on, so that the rest of the view is still arranged.
            App.Report(error);
        }
        isStale = false;
        hasStaleChild = false;
        // Not a foreach: lists create their rows inside this loop, which adds children.
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i] is not { Active: true, Rect: { } rect })
                continue;
            if (rect.areAnchorsStale && !rect.IsArrangedByGroup)
                rect.ApplyAnchors(this);
            rect.Refresh();
        }
    }

    bool IsArrangedByGroup => !ignoresLayout && Node.Parent?.LayoutGroup is { Enabled: true };

    void ArrangeChildren()
    {
        var group = Node.LayoutGroup;
        if (group is { Enabled: true })
            group.Arrange(this);
        else
            group = null;
        foreach (var child in Node.Children)
            if (child is { Active: true, Rect: { } rect } && (group is null || rect.IgnoresLayout))
                rect.ApplyAnchors(this);
    }

    void ApplyAnchors(Rect parent)
    {
        areAnchorsStale = false;
        var size = (anchorMax - anchorMin) * parent.Size + sizeDelta;
        if (fitWidth)
            size.X = Measure(parent.Size.X).X;
        if (fitHeight)
            size.Y = Measure(size.X).Y;
        Resize(size);
        var anchor = parent.Min + (anchorMin + (anchorMax - anchorMin) * pivot) * parent.Size;
        MoveTo(anchor + position);
    }

    void MoveTo(Vector2 point) => Node.LocalPosition = new Vector3(point, Node.LocalPosition.Z);

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
        // The parent may have to arrange this rectangle differently.
        Node?.Parent?.Rect?.Invalidate();
    }

    /// <summary>Sets an anchor or the size delta. Only this rectangle is updated, and only if no layout group arranges it.</summary>
    void SetAnchor(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        areAnchorsStale = true;
        for (var ancestor = Node?.Parent?.Rect; ancestor is not null; ancestor = ancestor.Node.Parent?.Rect)
            ancestor.hasStaleChild = true;
    }
}
