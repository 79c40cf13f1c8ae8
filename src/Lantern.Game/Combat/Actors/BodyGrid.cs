using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>All bodies, sorted into the cells of a grid, so that a body is only compared with those near it.</summary>
sealed class BodyGrid
{
    /// <summary>Size of a cell in world units: the distance at which two bodies touch, which is shorter vertically.</summary>
    const float CellWidth = 0.6f, CellHeight = CellWidth * Field.Flatness;

    /// <summary>Number of columns and rows, including empty ones at the edges, so that every body has neighbouring cells on all sides.</summary>
    const int Columns = 28, Rows = 23;

    /// <summary>Index in <see cref="bodiesByCell"/> of the first body of each cell. The cells of a row are next to each other.</summary>
    readonly int[] cellStarts = new int[Columns * Rows + 1];
    Body[] bodiesByCell = new Body[64];

    public void Sort(ReadOnlySpan<Body> bodies)
    {
        if (bodiesByCell.Length < bodies.Length)
            bodiesByCell = new Body[bodies.Length * 2];
        Array.Clear(cellStarts);
        foreach (var body in bodies)
            cellStarts[Cell(body.Position)]++;
        for (var cell = 1; cell < cellStarts.Length; cell++)
            cellStarts[cell] += cellStarts[cell - 1];
        foreach (var body in bodies)
            bodiesByCell[--cellStarts[Cell(body.Position)]] = body;
    }

    public static int Row(float y) => Math.Clamp((int)((y - Field.Bottom) / CellHeight) + 1, 1, Rows - 2);

    /// <summary>Returns the bodies of a row that may touch a body at this x.</summary>
    public ReadOnlySpan<Body> Near(float x, int row)
    {
        var cell = row * Columns + Column(x);
        return bodiesByCell.AsSpan(cellStarts[cell - 1]..cellStarts[cell + 2]);
    }

    static int Column(float x) => Math.Clamp((int)((x - Field.Left) / CellWidth) + 1, 1, Columns - 2);

    static int Cell(Vector2 position) => Row(position.Y) * Columns + Column(position.X);
}
