using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Layout;

/// <summary>Arranges the active children of its rectangle. Children that ignore the layout are positioned by their anchors.</summary>
public abstract class LayoutGroup : Component, IMeasured
{
    Insets padding;

    public Insets Padding
    {
        get => padding;
        set => Set(ref padding, value);
    }

    public abstract Vector2 Measure(float maxWidth);

    /// <summary>Sets the position and size of each arranged child inside the rectangle.</summary>
    protected internal abstract void Arrange(Rect rect);

    protected void Set<TValue>(ref TValue field, TValue value)
    {
        if (EqualityComparer<TValue>.Default.Equals(field, value))
            return;
        field = value;
        Node?.Rect?.Invalidate();
    }

    protected override void OnEnable() => Node.Rect?.Invalidate();

    /// <summary>Returns the next child to arrange, from <paramref name="index"/> on, and moves the index behind it; null at the end.</summary>
    protected Rect? NextChild(ref int index)
    {
        var children = Node.Children;
        while (index < children.Count)
            if (children[index++] is { Active: true, Rect: { IgnoresLayout: false } child })
                return child;
        return null;
    }
}
