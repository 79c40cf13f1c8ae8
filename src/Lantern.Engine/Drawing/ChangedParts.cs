using System.Numerics;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Collects the changed areas of a picture and joins them into a few rectangles. Changes must be added from front to back, so that those hidden
/// behind something opaque are ignored.
/// </summary>
public sealed class ChangedParts
{
    const int MaxParts = 16;

    /// <summary>Rectangles are joined if that adds fewer pixels than this, because painting these takes less time than painting another rectangle.</summary>
    const int MaxWastedPixels = 8192;

    /// <summary>The picture is divided into tiles: this many columns, and rows of this height in pixels.</summary>
    const int Columns = 64, TileHeight = 16;

    /// <summary>One number per row of tiles, with one bit per tile. Here, set bits are tiles that have changed.</summary>
    ulong[] changedTiles = [];
    /// <summary>Set bits are tiles that are completely behind something opaque.</summary>
    ulong[] coveredTiles = [];

    readonly List<PixelRect> parts = [];
    PixelRect picture;
    int tileWidth;
    bool isAllChanged;

    /// <summary>Removes all changes, and sets the size of the picture in pixels.</summary>
    public void Clear(int width, int height)
    {
        picture = new PixelRect(0, 0, width, height);
        tileWidth = Math.Max(1, (width + Columns - 1) / Columns);
        isAllChanged = false;
        var rows = (height + TileHeight - 1) / TileHeight;
        if (changedTiles.Length != rows)
            (changedTiles, coveredTiles) = (new ulong[rows], new ulong[rows]);
        Array.Clear(changedTiles);
        Array.Clear(coveredTiles);
    }

    public void Add(PixelRect area)
    {
        area = area.Intersect(picture);
        if (area.IsEmpty)
            return;
        var tiles = Tiles(area.Left / tileWidth, (area.Right - 1) / tileWidth + 1);
        for (var row = area.Top / TileHeight; row <= (area.Bottom - 1) / TileHeight; row++)
            changedTiles[row] |= tiles & ~coveredTiles[row];
    }

    public void AddAll() => isAllChanged = true;

    /// <summary>Marks a rectangle as opaque. Changes added from now on lie behind it, and are ignored there.</summary>
    public void Cover(PixelRect area)
    {
        area = area.Intersect(picture);
        // The last tiles may extend beyond the picture.
        var right = area.Right == picture.Right ? Columns : area.Right / tileWidth;
        var bottom = area.Bottom == picture.Bottom ? coveredTiles.Length : area.Bottom / TileHeight;
        var left = (area.Left + tileWidth - 1) / tileWidth;
        if (area.IsEmpty || left >= right)
            return;
        var tiles = Tiles(left, right);
        for (var row = (area.Top + TileHeight - 1) / TileHeight; row < bottom; row++)
            coveredTiles[row] |= tiles;
    }

    /// <summary>Returns rectangles that contain all changes. They may overlap.</summary>
    public ReadOnlyList<PixelRect> Join()
    {
        parts.Clear();
        if (!isAllChanged)
            for (var row = 0; row < changedTiles.Length; row++)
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

    /// <summary>Returns the bits of the tiles from one column (inclusive) to another (exclusive).</summary>
    static ulong Tiles(int from, int to) => ulong.MaxValue << from & ulong.MaxValue >> Columns - to;

    /// <summary>Makes a rectangle of each group of changed tiles in this row, and extends it down as long as all these tiles have changed.</summary>
    void JoinRow(int row)
    {
        while (changedTiles[row] != 0)
        {
            var left = BitOperations.TrailingZeroCount(changedTiles[row]);
            var right = left + BitOperations.TrailingZeroCount(~(changedTiles[row] >> left));
            var tiles = Tiles(left, right);
            var bottom = row;
            for (; bottom < changedTiles.Length && (changedTiles[bottom] & tiles) == tiles; bottom++)
                changedTiles[bottom] &= ~tiles;
            Join(new PixelRect(left * tileWidth, row * TileHeight, right * tileWidth, bottom * TileHeight).Intersect(picture));
        }
    }

    void Join(PixelRect part)
    {
        parts.Add(part);
        while (parts.Count > 1)
        {
            var (waste, first, second) = CheapestPair();
            if (waste >= MaxWastedPixels && parts.Count <= MaxParts)
                return;
            parts[first] = parts[first].Joined(parts[second]);
            parts.RemoveAt(second);
        }
    }

    /// <summary>Returns the indices of the two rectangles that add the fewest pixels when joined.</summary>
    (int Waste, int First, int Second) CheapestPair()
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
