using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>
/// A row or a column. Children get the size they would like; room left over goes to those that grow, by weight. Across
/// the line they are stretched or aligned.
/// </summary>
public sealed class StackLayout : LayoutGroup
{
    float spacing;
    bool isVertical;
    Align align = Align.Stretch;
    Align justify = Align.Start;

    /// <summary>A column, from top to bottom; otherwise a row, from left to right.</summary>
    public bool IsVertical
    {
        get => isVertical;
        set => Set(ref isVertical, value);
    }

    public float Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    /// <summary>Across the line.</summary>
    public Align Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Along the line, when nobody grows; stretch spreads the children from edge to edge.</summary>
    public Align Justify
    {
        get => justify;
        set => Set(ref justify, value);
    }

    public override Vector2 Measure(float maxWidth)
    {
        var inner = maxWidth - Padding.Horizontal;
        return (IsVertical ? MeasureColumn(inner) : MeasureRow(inner)) + new Vector2(Padding.Horizontal, Padding.Vertical);
    }

    protected internal override void Arrange(Rect rect)
    {
        var inner = rect.Size - new Vector2(Padding.Horizontal, Padding.Vertical);
        if (IsVertical)
            ArrangeColumn(inner);
        else
            ArrangeRow(inner);
    }

    Vector2 MeasureColumn(float width)
    {
        var size = Vector2.Zero;
        var index = 0;
        for (var count = 0; NextChild(ref index) is { } child; count++)
        {
            var wanted = child.Measure(width);
            size.X = Math.Max(size.X, wanted.X);
            size.Y += wanted.Y + (count > 0 ? Spacing : 0);
        }
        return size;
    }

    Vector2 MeasureRow(float width)
    {
        var line = MeasureLine(width);
        var size = new Vector2(line.Length, 0);
        var index = 0;
        while (NextChild(ref index) is { } child)
            size.Y = Math.Max(size.Y, child.Measure(WidthInRow(child, width, line)).Y);
        return size;
    }

    void ArrangeColumn(Vector2 inner)
    {
        var length = 0f;
        var weights = 0f;
        var count = 0;
        var index = 0;
        while (NextChild(ref index) is { } child)
        {
            length += child.Measure(inner.X).Y;
            weights += child.Grow.Y;
            count++;
        }
        var spare = inner.Y - length - Spacing * Math.Max(0, count - 1);
        var (at, gap) = Distribute(spare, weights, count);
        index = 0;
        while (NextChild(ref index) is { } child)
        {
            var size = child.Measure(inner.X);
            if (weights > 0 && spare > 0)
                size.Y += spare * child.Grow.Y / weights;
            var (x, width) = Across(inner.X, size.X, child.Grow.X);
            child.Place(new Vector2(Padding.Left + x, Padding.Top + at), new Vector2(width, size.Y));
            at += size.Y + gap;
        }
    }

    void ArrangeRow(Vector2 inner)
    {
        var line = MeasureLine(inner.X);
        var spare = inner.X - line.Length;
        var (at, gap) = Distribute(spare, line.Weights, line.Count);
        var index = 0;
        while (NextChild(ref index) is { } child)
        {
            var width = WidthInRow(child, inner.X, line);
            var size = new Vector2(width, child.Measure(width).Y);
            var (y, height) = Across(inner.Y, size.Y, child.Grow.Y);
            child.Place(new Vector2(Padding.Left + at, Padding.Top + y), size with { Y = height });
            at += size.X + gap;
        }
    }

    (float Length, float Weights, int Count) MeasureLine(float width)
    {
        var length = 0f;
        var weights = 0f;
        var count = 0;
        var index = 0;
        while (NextChild(ref index) is { } child)
        {
            length += child.Measure(width).X;
            weights += child.Grow.X;
            count++;
        }
        return (length + Spacing * Math.Max(0, count - 1), weights, count);
    }

    /// <summary>A row too narrow for all takes the missing room from those that grow: their texts wrap.</summary>
    static float WidthInRow(Rect child, float width, (float Length, float Weights, int Count) line)
    {
        var wanted = child.Measure(width).X;
        if (line.Weights <= 0 || child.Grow.X <= 0 || float.IsInfinity(width))
            return wanted;
        return Math.Max(0, wanted + (width - line.Length) * child.Grow.X / line.Weights);
    }

    (float Start, float Gap) Distribute(float spare, float weights, int count)
    {
        if (weights > 0 || spare <= 0)
            return (0, Spacing);
        return Justify switch
        {
            Align.Center => (spare / 2, Spacing),
            Align.End => (spare, Spacing),
            Align.Stretch when count > 1 => (0, Spacing + spare / (count - 1)),
            _ => (0, Spacing),
        };
    }

    (float Start, float Length) Across(float room, float wanted, float grow)
    {
        if (Align == Align.Stretch || grow > 0)
            return (0, room);
        var length = Math.Min(wanted, room);
        return Align switch
        {
            Align.Center => ((room - length) / 2, length),
            Align.End => (room - length, length),
            _ => (0, length),
        };
    }
}
