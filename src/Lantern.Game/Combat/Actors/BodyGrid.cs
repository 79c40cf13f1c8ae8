using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>All bodies sorted by where they stand, so that each looks only at those around it.</summary>
sealed class BodyGrid
{
    /// <summary>Two bodies that touch are at most this far apart sideways, and less up and down.</summary>
    const float Width = 0.6f, Height = Width * Field.Flatness;

    const int Columns = 28, Rows = 23;

    /// <summary>Where the bodies of each cell begin. Cells side by side lie side by side.</summary>
    readonly int[] starts = new int[Columns * Rows + 1];
    Body[] sorted = new Body[64];

    public void Sort(ReadOnlySpan<Body> bodies)
    {
        if (sorted.Length < bodies.Length)
            sorted = new Body[bodies.Length * 2];
        Array.Clear(starts);
        foreach (var body in bodies)
            starts[Cell(body.Position)]++;
        for (var cell = 1; cell < starts.Length; cell++)
            starts[cell] += starts[cell - 1];
        foreach (var body in bodies)
            sorted[--starts[Cell(body.Position)]] = body;
    }

    public static int Row(float y) => Math.Clamp((int)((y - Field.Bottom) / Height) + 1, 1, Rows - 2);

    /// <summary>The bodies of a row that may touch one at this place.</summary>
    public ReadOnlySpan<Body> Near(float x, int row)
    {
        var cell = row * Columns + Column(x);
        return sorted.AsSpan(starts[cell - 1]..starts[cell + 2]);
    }

    static int Column(float x) => Math.Clamp((int)((x - Field.Left) / Width) + 1, 1, Columns - 2);

    static int Cell(Vector2 place) => Row(place.Y) * Columns + Column(place.X);
}
