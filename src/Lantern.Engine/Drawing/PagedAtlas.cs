using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>The atlas at work. Every piece has a clear border of one pixel, so that neighbours never shine through.</summary>
public sealed class PagedAtlas(int pageSize = 2048, int maxPages = 4) : Atlas
{
    const int Border = 1;

    readonly List<AtlasPage> pages = [];
    readonly List<IPieces> pieces = [];
    byte[] part = [];

    public int PageSize => pageSize;

    /// <summary>Pages in use.</summary>
    public int PageCount { get; private set; }

    public override AtlasPiece Get<TKey>(TKey key, int width, int height, Action<SKCanvas, TKey> paint)
    {
        var known = PiecesBy<TKey>();
        if (known.TryGetValue(key, out var piece))
            return piece;
        // What is larger than a page is painted as large as it fits and stretched by the quad that shows it.
        var fit = Math.Min(1, (pageSize - 2 * Border) / (float)Math.Max(width, height));
        var size = new Vector2(Math.Max(1, (int)(width * fit)), Math.Max(1, (int)(height * fit)));
        var (page, place) = Place((int)size.X + 2 * Border, (int)size.Y + 2 * Border);
        pages[page].Paint(place, Border, size / new Vector2(width, height), key, paint);
        var corner = new Vector2(place.Left + Border, place.Top + Border);
        piece = new AtlasPiece(page, corner / pageSize, (corner + size) / pageSize);
        known.Add(key, piece);
        return piece;
    }

    /// <summary>Hands on what was painted since the last time.</summary>
    public void Upload(IAtlasPages target)
    {
        for (var page = 0; page < PageCount; page++)
            pages[page].Upload(page, target, ref part);
    }

    /// <summary>One dictionary for each kind of key, so that looking one up boxes nothing.</summary>
    Pieces<TKey> PiecesBy<TKey>() where TKey : notnull
    {
        foreach (var known in pieces)
            if (known is Pieces<TKey> found)
                return found;
        var added = new Pieces<TKey>();
        pieces.Add(added);
        return added;
    }

    (int Page, PixelRect Place) Place(int width, int height)
    {
        PixelRect place;
        for (var page = 0; page < PageCount; page++)
            if (pages[page].TryPlace(width, height, out place))
                return (page, place);
        if (PageCount == maxPages)
            Reset();
        if (pages.Count == PageCount)
            pages.Add(new AtlasPage(pageSize));
        pages[PageCount].TryPlace(width, height, out place);
        return (PageCount++, place);
    }

    void Reset()
    {
        foreach (var page in pages)
            page.Clear();
        foreach (var known in pieces)
            known.Clear();
        PageCount = 0;
        Generation++;
    }

    interface IPieces
    {
        void Clear();
    }

    sealed class Pieces<TKey> : Dictionary<TKey, AtlasPiece>, IPieces where TKey : notnull;
}
