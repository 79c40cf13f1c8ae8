using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>Arranges children row by row in cells of one size, with a fixed number of columns. A cell width of 0 divides the width evenly.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(0, 100);
    Vector2 spacing;
    int columns = 2;
    bool fillsRows;

    public Vector2 CellSize
    {
        get => cellSize;
        set => Set(ref cellSize, value);
    }

    public Vector2 Spacing
    {
        get => spacing;
        set => Set(ref spacing, value);
    }

    public int Columns
    {
        get => columns;
        set => Set(ref columns, Math.Max(1, value));
    }

    /// <summary>Whether the children are spread evenly over the rows, and those of each row over its whole width. Needs a cell width of 0.</summary>
    public bool FillsRows
    {
        get => fillsRows;
        set => Set(ref fillsRows, value);
    }

    public override Vector2 Measure(float maxWidth)
    {
        var lines = (CountChildren() + Columns - 1) / Columns;
        var width = CellSize.X > 0 ? CellSize.X * Columns + Spacing.X * (Columns - 1) + Padding.Horizontal : maxWidth;
        return new Vector2(width, lines * CellSize.Y + Math.Max(0, lines - 1) * Spacing.Y + Padding.Vertical);
    }

    protected internal override void Arrange(Rect rect)
    {
        var (childrenLeft, index) = (CountChildren(), 0);
        for (var line = 0; childrenLeft > 0; line++)
        {
            var linesLeft = (childrenLeft + Columns - 1) / Columns;
            var cells = FillsRows ? (childrenLeft + linesLeft - 1) / linesLeft : Columns;
            var width = CellSize.X > 0 ? CellSize.X : (rect.Size.X - Padding.Horizontal - Spacing.X * (cells - 1)) / cells;
            for (var cell = 0; cell < cells && NextChild(ref index) is { } child; cell++)
                child.SetBounds(
                    new Vector2(Padding.Left + cell * (width + Spacing.X), Padding.Top + line * (CellSize.Y + Spacing.Y)), CellSize with { X = width });
            childrenLeft -= cells;
        }
    }

    int CountChildren()
    {
        var (count, index) = (0, 0);
        while (NextChild(ref index) is not null)
            count++;
        return count;
    }
}
