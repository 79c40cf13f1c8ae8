namespace Lantern.Engine.Drawing;

/// <summary>Packs rectangles on one page: rows of equal height, filled from left to right.</summary>
sealed class AtlasShelves(int size)
{
    readonly List<Shelf> shelves = [];
    int top;

    public void Clear()
    {
        shelves.Clear();
        top = 0;
    }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        x = y = 0;
        var best = -1;
        for (var i = 0; i < shelves.Count; i++)
        {
            var shelf = shelves[i];
            // A shelf much too high for the rectangle is left for those that need it.
            if (shelf.Height < height || shelf.Height > height * 3 / 2 + 4 || shelf.Used + width > size)
                continue;
            if (best < 0 || shelf.Height < shelves[best].Height)
                best = i;
        }
        if (best < 0)
        {
            var room = Math.Min((height + 3) / 4 * 4, size - top);
            if (room < height || width > size)
                return false;
            best = shelves.Count;
            shelves.Add(new Shelf(top, room, 0));
            top += room;
        }
        var chosen = shelves[best];
        (x, y) = (chosen.Used, chosen.Top);
        shelves[best] = chosen with { Used = chosen.Used + width };
        return true;
    }

    readonly record struct Shelf(int Top, int Height, int Used);
}
