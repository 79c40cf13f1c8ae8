namespace Lantern.Engine.Drawing;

/// <summary>
/// When a page is full the next one is begun, and whatever is still shown moves there, so that one page holds the whole picture as long
/// as it can. What wasn't asked for since is dropped when its page is needed again. Every piece has a clear border of one pixel, so that
/// neighbours never shine through.
/// </summary>
public sealed partial class Atlas
{
    const int Border = 1;

    readonly List<AtlasPage> pages = [];
    bool hasMoved;

    public int PageSize { get; } = pageSize;

    /// <summary>Of the first page, as long as it is the only one: a smaller one is there sooner.</summary>
    public int FirstPageSize { get; init; } = pageSize;

    public int PageCount => pages.Count;

    /// <summary>Nothing is dropped while a page can be added: for who paints what others will show later.</summary>
    public bool KeepsAll { get; init; }

    /// <summary>Hands on what was painted since the last time.</summary>
    public void Upload(IAtlasPages target)
    {
        for (var page = 0; page < pages.Count; page++)
            pages[page].Upload(page, target);
    }

    void Copy(in AtlasPiece piece, Atlas from, int page, PixelRect place)
    {
        var source = from.pages[piece.Page];
        pages[page].Copy(source, (int)(piece.UvMin.X * source.Size) - Border, (int)(piece.UvMin.Y * source.Size) - Border, place);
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
}
