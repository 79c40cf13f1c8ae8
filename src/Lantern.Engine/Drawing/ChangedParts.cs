using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Collects where a picture has changed and makes few rectangles of it. Changes are named from the front to the back, so that
/// those behind something opaque don't count.
/// </summary>
public sealed class ChangedParts
{
    const int MaxParts = 16;

    /// <summary>So many pixels are painted faster than another part is begun.</summary>
    const int PixelsToWaste = 8192;

    const int Columns = 64, TileHeight = 16;

    /// <summary>A bit for each tile, a number for each row of them.</summary>
    ulong[] changed = [];
    ulong[] covered = [];

    readonly List<PixelRect> parts = [];
    PixelRect picture;
    int tileWidth;
    bool isAllChanged;

    /// <summary>Begins anew, for a picture of this size.</summary>
    public void Clear(int width, int height)
    {
        picture = new PixelRect(0, 0, width, height);
        tileWidth = Math.Max(1, (width + Columns - 1) / Columns);
        isAllChanged = false;
        var rows = (height + TileHeight - 1) / TileHeight;
        if (changed.Length != rows)
            (changed, covered) = (new ulong[rows], new ulong[rows]);
        Array.Clear(changed);
        Array.Clear(covered);
    }

    public void Add(PixelRect place)
    {
        place = place.Cut(picture);
        if (place.IsEmpty)
            return;
        var tiles = Tiles(place.Left / tileWidth, (place.Right - 1) / tileWidth + 1);
        for (var row = place.Top / TileHeight; row <= (place.Bottom - 1) / TileHeight; row++)
            changed[row] |= tiles & ~covered[row];
    }

    public void AddAll() => isAllChanged = true;

    /// <summary>What is added from now on lies behind this opaque rectangle.</summary>
    public void Cover(PixelRect place)
    {
        place = place.Cut(picture);
        // The last tiles may reach out of the picture.
        var right = place.Right == picture.Right ? Columns : place.Right / tileWidth;
        var bottom = place.Bottom == picture.Bottom ? covered.Length : place.Bottom / TileHeight;
        var left = (place.Left + tileWidth - 1) / tileWidth;
        if (place.IsEmpty || left >= right)
            return;
        var tiles = Tiles(left, right);
        for (var row = (place.Top + TileHeight - 1) / TileHeight; row < bottom; row++)
            covered[row] |= tiles;
    }

    /// <summary>Rectangles that hold all that was added; they may overlap.</summary>
    public ReadOnlyList<PixelRect> Join()
    {
        parts.Clear();
        if (!isAllChanged)
            for (var row = 0; row < changed.Length; row++)
                JoinRow(row);
        var area = 0;
        foreach (var part in parts)
            area += part.Area;
        if (isAllChanged || area > picture.Area / 4 * 3)
        {
            parts.Clear();
            parts.Add(picture);
        }
        return new(parts);
    }

    /// <summary>The tiles from one column to before another.</summary>
    static ulong Tiles(int from, int to) => ulong.MaxValue << from & ulong.MaxValue >> Columns - to;

    /// <summary>Takes whatever begins in this row, as far down as it is equally wide.</summary>
    void JoinRow(int row)
    {
        while (changed[row] != 0)
        {
            var left = BitOperations.TrailingZeroCount(changed[row]);
            var right = left + BitOperations.TrailingZeroCount(~(changed[row] >> left));
            var tiles = Tiles(left, right);
            var bottom = row;
            for (; bottom < changed.Length && (changed[bottom] & tiles) == tiles; bottom++)
                changed[bottom] &= ~tiles;
            Join(new PixelRect(left * tileWidth, row * TileHeight, right * tileWidth, bottom * TileHeight).Cut(picture));
        }
    }

    void Join(PixelRect part)
    {
        parts.Add(part);
        while (parts.Count > 1)
        {
            var (waste, first, second) = FindNeighbours();
            if (waste >= PixelsToWaste && parts.Count <= MaxParts)
                return;
            parts[first] = parts[first].Joined(parts[second]);
            parts.RemoveAt(second);
        }
    }

    /// <summary>The two that waste least as one.</summary>
    (int Waste, int First, int Second) FindNeighbours()
    {
        var best = (Waste: int.MaxValue, First: 0, Second: 0);
        for (var second = 1; second < parts.Count; second++)
            for (var first = 0; first < second; first++)
            {
                var waste = parts[first].Joined(parts[second]).Area - parts[first].Area - parts[second].Area;
                if (waste < best.Waste)
                    best = (waste, first, second);
            }
        return best;
    }
}
