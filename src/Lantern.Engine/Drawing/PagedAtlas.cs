using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>
/// The atlas at work. When a page is full the next one is begun, and whatever is still shown moves there, so that one page
/// holds the whole picture as long as it can. What wasn't asked for since is dropped when its page is needed again. Every
/// piece has a clear border of one pixel, so that neighbours never shine through.
/// </summary>
public sealed class PagedAtlas(int pageSize = 2048, int maxPages = 8) : Atlas
{
    const int Border = 1;

    readonly List<AtlasPage> pages = [];
    readonly List<IPieces> pieces = [];
    readonly List<Action> toPaint = [];
    readonly ConcurrentQueue<Exception> faults = [];
    volatile PagedAtlas? rehearsed;
    bool hasMoved;

    public int PageSize { get; } = pageSize;

    /// <summary>Of the first page, as long as it is the only one: a smaller one is there sooner.</summary>
    public int FirstPageSize { get; init; } = pageSize;

    public int PageCount => pages.Count;

    /// <summary>Nothing is dropped while a page can be added: for who paints what others will show later.</summary>
    public bool KeepsAll { get; init; }

    public override void BeginPicture() => hasMoved = false;

    public override Exception[] EndPicture()
    {
        Paint();
        if (faults.IsEmpty)
            return [];
        var told = faults.ToArray();
        faults.Clear();
        return told;
    }

    public override AtlasPiece Get<TKey>(TKey key, int width, int height, Action<SKCanvas, TKey> paint)
    {
        var known = PiecesBy<TKey>();
        if (known.TryGetValue(key, out var piece) && pages[piece.Page].Generation == Generation)
            return piece;
        // What is larger than a page is painted as large as it fits and stretched by the quad that shows it.
        var fit = Math.Min(1, (PageSize - 2 * Border) / (float)Math.Max(width, height));
        var size = new Vector2(Math.Max(1, (int)(width * fit)), Math.Max(1, (int)(height * fit)));
        var (page, place) = Place((int)size.X + 2 * Border, (int)size.Y + 2 * Border);
        // The room may have been made by dropping it.
        if (known.ContainsKey(key))
            Copy(piece, this, page, place);
        else if (rehearsed is { } other && other.PiecesBy<TKey>().TryGetValue(key, out piece))
            Copy(piece, other, page, place);
        else
            PaintLater(pages[page], place, size / new Vector2(width, height), key, paint);
        var corner = new Vector2(place.Left + Border, place.Top + Border);
        return known[key] = new AtlasPiece(page, corner / pages[page].Size, (corner + size) / pages[page].Size);
    }

    /// <summary>Hands on what was painted since the last time.</summary>
    public void Upload(IAtlasPages target)
    {
        for (var page = 0; page < pages.Count; page++)
            pages[page].Upload(page, target);
    }

    /// <summary>
    /// What another atlas with pages of this size has painted needn't be painted again. That one is left alone from now on; any thread may
    /// hand it over.
    /// </summary>
    public void Learn(PagedAtlas other) => rehearsed = other;

    void Copy(in AtlasPiece piece, PagedAtlas from, int page, PixelRect place)
    {
        var source = from.pages[piece.Page];
        pages[page].Copy(source, (int)(piece.UvMin.X * source.Size) - Border, (int)(piece.UvMin.Y * source.Size) - Border, place);
    }

    void PaintLater<TKey>(AtlasPage page, PixelRect place, Vector2 scale, TKey key, Action<SKCanvas, TKey> paint) => toPaint.Add(() =>
    {
        try
        {
            page.Paint(place, Border, scale, key, paint);
        }
        catch (Exception error)
        {
            faults.Enqueue(error);
        }
    });

    /// <summary>On all processors, unless it is too little for that.</summary>
    void Paint()
    {
        const int Few = 4;
        if (toPaint.Count <= Few)
            toPaint.ForEach(static paint => paint());
        else
            Parallel.ForEach(toPaint, static paint => paint());
        toPaint.Clear();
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
        for (var page = 0; page < pages.Count; page++)
            if (pages[page].Generation == Generation && pages[page].TryPlace(width, height, out place))
                return (page, place);
        var opened = OpenPage(Math.Max(width, height));
        pages[opened].TryPlace(width, height, out place);
        return (opened, place);
    }

    /// <param name="side">The least that it has to hold.</param>
    int OpenPage(int side)
    {
        // What moves there is copied.
        Paint();
        // A picture too large for one page goes on to the next and moves only once.
        if (pages.Count > 0 && !hasMoved)
            Generation++;
        hasMoved = true;
        var oldest = 0;
        for (var page = 1; page < pages.Count; page++)
            if (pages[page].Generation < pages[oldest].Generation)
                oldest = page;
        // The last generation is still needed: its pieces are copied, not painted again.
        if (pages.Count < maxPages && (KeepsAll || pages.Count == 0 || pages[oldest].Generation >= Generation - 1))
        {
            pages.Add(new AtlasPage(pages.Count == 0 && side <= FirstPageSize ? FirstPageSize : PageSize) { Generation = Generation });
            return pages.Count - 1;
        }
        if (pages[oldest].Generation == Generation)
            Generation++;
        foreach (var known in pieces)
            known.Drop(oldest);
        if (pages[oldest].Size < PageSize)
            pages[oldest] = new AtlasPage(PageSize);
        else
            pages[oldest].Clear();
        pages[oldest].Generation = Generation;
        return oldest;
    }

    interface IPieces
    {
        void Drop(int page);
    }

    sealed class Pieces<TKey> : Dictionary<TKey, AtlasPiece>, IPieces where TKey : notnull
    {
        public void Drop(int page)
        {
            foreach (var (key, piece) in this)
                if (piece.Page == page)
                    Remove(key);
        }
    }
}
