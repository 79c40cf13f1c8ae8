using System.Numerics;

namespace Lantern.Engine.Layout;

/// <summary>Arranges children row by row in cells of one size, with a fixed number of columns. A cell width of 0 divides the width evenly.</summary>
public sealed class GridLayout : LayoutGroup
{
    Vector2 cellSize = new(0, 100);
    Vector2 spacing;
    int columns = 2;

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

    public override Vector2 Measure(float maxWidth)
    {
        var count = 0;
        var index = 0;
        while (NextChild(ref index) is not null)
            count++;
        var lines = (count + Columns - 1) / Columns;
        var width = CellSize.X > 0 ? CellSize.X * Columns + Spacing.X * (Columns - 1) + Padding.Horizontal : maxWidth;
        return new Vector2(width, lines * CellSize.Y + Math.Max(0, lines - 1) * Spacing.Y + Padding.Vertical);
    }

    protected internal override void Arrange(Rect rect)
    {
        var width = CellSize.X > 0 ? CellSize.X : (rect.Size.X - Padding.Horizontal - Spacing.X * (Columns - 1)) / Columns;
        var index = 0;
        for (var cell = 0; NextChild(ref index) is { } child; cell++)
        {
            var corner = new Vector2(
                Padding.Left + cell % Columns * (width + Spacing.X),
                Padding.Top + cell / Columns * (CellSize.Y + Spacing.Y));
            child.SetBounds(corner, CellSize with { X = width });
        }
    }
}
