using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>
/// Arranges children in a row or a column, each in its preferred size. Children with a <see cref="Rect.Grow"/> weight share the remaining length in
/// proportion to it. If one of them would then get less than it prefers, all keep their preferred length and share only the surplus or shortage. In
/// the other direction, children are stretched or aligned.
/// </summary>
public sealed class StackLayout : LayoutGroup
{
    float spacing;
    bool isVertical;
    Align align = Align.Stretch;
    Align justify = Align.Start;

    /// <summary>Whether this is a column (top to bottom) and not a row (left to right).</summary>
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

    /// <summary>Horizontal alignment in a column, vertical alignment in a row.</summary>
    public Align Align
    {
        get => align;
        set => Set(ref align, value);
    }

    /// <summary>Alignment in the direction of the row or column, if no child grows. Stretch spreads the children from edge to edge.</summary>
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

    Vector2 MeasureRow(float room)
    {
        var line = MeasureLine(room);
        var size = new Vector2(line.Length, 0);
        var index = 0;
        while (NextChild(ref index) is { } child)
            size.Y = Math.Max(size.Y, child.Measure(WidthInRow(child, room, line)).Y);
        return size;
    }

    void ArrangeColumn(Vector2 inner)
    {
        var line = new StackLine(inner.Y, Spacing);
        var index = 0;
        while (NextChild(ref index) is { } child)
            line.Add(child.Measure(inner.X).Y, child.Grow.Y, yields: false);
        var (at, gap) = Distribute(line);
        index = 0;
        while (NextChild(ref index) is { } child)
        {
            var wanted = child.Measure(inner.X);
            var height = line.Share(wanted.Y, child.Grow.Y, yields: false);
            var (x, width) = Across(inner.X, wanted.X, child.Grow.X);
            child.SetBounds(new Vector2(Padding.Left + x, Padding.Top + at), new Vector2(width, height));
            at += height + gap;
        }
    }

    void ArrangeRow(Vector2 inner)
    {
        var line = MeasureLine(inner.X);
        var (at, gap) = Distribute(line);
        var index = 0;
        while (NextChild(ref index) is { } child)
        {
            var width = WidthInRow(child, inner.X, line);
            var (y, height) = Across(inner.Y, child.Measure(width).Y, child.Grow.Y);
            child.SetBounds(new Vector2(Padding.Left + at, Padding.Top + y), new Vector2(width, height));
            at += width + gap;
        }
    }

    StackLine MeasureLine(float room)
    {
        var line = new StackLine(room, Spacing);
        var index = 0;
        while (NextChild(ref index) is { } child)
            line.Add(child.Measure(room).X, child.Grow.X, yields: child.Width is null);
        return line;
    }

    /// <summary>Returns a child's width. If a row is too narrow and no child grows, those without a fixed width shrink, so that their texts wrap.</summary>
    static float WidthInRow(Rect child, float room, in StackLine line) =>
        line.Share(child.Measure(room).X, child.Grow.X, yields: child.Width is null);

    (float Start, float Gap) Distribute(in StackLine line) => Justify switch
    {
        Align.Center => (line.Spare / 2, Spacing),
        Align.End => (line.Spare, Spacing),
        Align.Stretch when line.Count > 1 => (0, Spacing + line.Spare / (line.Count - 1)),
        _ => (0, Spacing),
    };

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
