using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>
/// Arranges children in a row or a column, normally each in its preferred length. Children with a <see cref="Rect.Grow"/> weight instead divide the
/// remaining length in proportion to their weights. If that would make one of these growing children shorter than it prefers, each of them gets its
/// preferred length, plus or minus its share of what is left over or missing. In the other direction, children are stretched or aligned.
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
        var innerWidth = maxWidth - Padding.Horizontal;
        return (IsVertical ? MeasureColumn(innerWidth) : MeasureRow(innerWidth)) + new Vector2(Padding.Horizontal, Padding.Vertical);
    }

    protected internal override void Arrange(Rect rect)
    {
        var innerSize = rect.Size - new Vector2(Padding.Horizontal, Padding.Vertical);
        if (IsVertical)
            ArrangeColumn(innerSize);
        else
            ArrangeRow(innerSize);
    }

    Vector2 MeasureColumn(float width)
    {
        var size = Vector2.Zero;
        var index = 0;
        for (var count = 0; NextChild(ref index) is { } child; count++)
        {
            var preferred = child.Measure(width);
            size.X = Math.Max(size.X, preferred.X);
            size.Y += preferred.Y + (count > 0 ? Spacing : 0);
        }
        return size;
    }

    Vector2 MeasureRow(float availableLength)
    {
        var line = MeasureLine(availableLength);
        var size = new Vector2(line.Length, 0);
        var index = 0;
        while (NextChild(ref index) is { } child)
            size.Y = Math.Max(size.Y, child.Measure(WidthInRow(child, availableLength, line)).Y);
        return size;
    }

    void ArrangeColumn(Vector2 innerSize)
    {
        var line = new StackLine(innerSize.Y, Spacing);
        var index = 0;
        while (NextChild(ref index) is { } child)
            line.Add(child.Measure(innerSize.X).Y, child.Grow.Y, canShrink: false);
        var (offset, gap) = Distribute(line);
        index = 0;
        while (NextChild(ref index) is { } child)
        {
            var preferred = child.Measure(innerSize.X);
            var height = line.Share(preferred.Y, child.Grow.Y, canShrink: false);
            var (x, width) = AlignAcross(innerSize.X, preferred.X, child.Grow.X);
            child.SetBounds(new Vector2(Padding.Left + x, Padding.Top + offset), new Vector2(width, height));
            offset += height + gap;
        }
    }

    void ArrangeRow(Vector2 innerSize)
    {
        var line = MeasureLine(innerSize.X);
        var (offset, gap) = Distribute(line);
        var index = 0;
        while (NextChild(ref index) is { } child)
        {
            var width = WidthInRow(child, innerSize.X, line);
            var (y, height) = AlignAcross(innerSize.Y, child.Measure(width).Y, child.Grow.Y);
            child.SetBounds(new Vector2(Padding.Left + offset, Padding.Top + y), new Vector2(width, height));
            offset += width + gap;
        }
    }

    StackLine MeasureLine(float availableLength)
    {
        var line = new StackLine(availableLength, Spacing);
        var index = 0;
        while (NextChild(ref index) is { } child)
            line.Add(child.Measure(availableLength).X, child.Grow.X, canShrink: child.Width is null);
        return line;
    }

    /// <summary>
    /// Returns a child's width. If the row is too narrow and no child grows, children without a fixed width shrink, so that their texts wrap.
    /// </summary>
    static float WidthInRow(Rect child, float availableLength, in StackLine line) =>
        line.Share(child.Measure(availableLength).X, child.Grow.X, canShrink: child.Width is null);

    (float Start, float Gap) Distribute(in StackLine line) => Justify switch
    {
        Align.Center => (line.Spare / 2, Spacing),
        Align.End => (line.Spare, Spacing),
        Align.Stretch when line.Count > 1 => (0, Spacing + line.Spare / (line.Count - 1)),
        _ => (0, Spacing),
    };

    (float Start, float Length) AlignAcross(float availableLength, float preferred, float grow)
    {
        if (Align == Align.Stretch || grow > 0)
            return (0, availableLength);
        var length = Math.Min(preferred, availableLength);
        return Align switch
        {
            Align.Center => ((availableLength - length) / 2, length),
            Align.End => (availableLength - length, length),
            _ => (0, length),
        };
    }
}
