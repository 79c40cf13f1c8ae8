using System.Runtime.InteropServices;

namespace Lantern.Engine.Drawing;

/// <summary>Packs rectangles on a page from the top down. Each goes where its lower edge is highest, so that the page fills evenly.</summary>
sealed class AtlasPacker(int size)
{
    /// <summary>Lower edge of the used area, from left to right. Everything below it is free.</summary>
    readonly List<Ledge> ledges = [new(0, size, 0)];

    public void Clear()
    {
        ledges.Clear();
        ledges.Add(new Ledge(0, size, 0));
    }

    public bool TryAllocate(int width, int height, out PixelRect area)
    {
        var (best, top) = (-1, size - height + 1);
        var all = CollectionsMarshal.AsSpan(ledges);
        for (var i = 0; i < all.Length && all[i].Left + width <= size; i++)
            if (TopFor(all[i..], width, top) is var newTop && newTop < top)
                (best, top) = (i, newTop);
        if (best < 0)
        {
            area = default;
            return false;
        }
        var left = all[best].Left;
        area = new PixelRect(left, top, left + width, top + height);
        Fill(best, area);
        return true;
    }

    /// <summary>
    /// Returns the smallest possible top of a rectangle that begins at the left end of the first ledge. If the result reaches the limit, the real top
    /// may be larger.
    /// </summary>
    static int TopFor(ReadOnlySpan<Ledge> nextLedges, int width, int limit)
    {
        var top = 0;
        foreach (var ledge in nextLedges)
        {
            top = Math.Max(top, ledge.Top);
            width -= ledge.Width;
            if (width <= 0 || top >= limit)
                break;
        }
        return top;
    }

    void Fill(int index, PixelRect area)
    {
        ledges.Insert(index, new Ledge(area.Left, area.Width, area.Bottom));
        var next = index + 1;
        while (next < ledges.Count && ledges[next].Left + ledges[next].Width <= area.Right)
            ledges.RemoveAt(next);
        if (next < ledges.Count && ledges[next] is var cut && cut.Left < area.Right)
            ledges[next] = new Ledge(area.Right, cut.Left + cut.Width - area.Right, cut.Top);
    }

    readonly record struct Ledge(int Left, int Width, int Top);
}
