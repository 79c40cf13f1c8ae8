namespace Lantern.Engine.Drawing;

/// <summary>
/// The pages of the atlas. When a page is full, a new one is started, and regions that are still shown are copied to it, so that one page holds
/// the whole picture for as long as possible. Regions no longer requested are dropped when their page is reused. Each region has a transparent
/// border of one pixel, so that its neighbours don't show at its edges.
/// </summary>
public sealed partial class Atlas
{
    const int Border = 1;

    readonly List<AtlasPage> pages = [];
    bool hasOpenedPageForPicture;

    public int PageSize { get; } = pageSize;

    /// <summary>Width and height of the first page in pixels. A smaller page is ready sooner; it gets the full size when it is reused.</summary>
    public int FirstPageSize { get; init; } = pageSize;

    public int PageCount => pages.Count;

    /// <summary>Whether regions are kept until the maximum number of pages is reached. For an atlas whose regions another atlas will copy.</summary>
    public bool KeepsAll { get; init; }

    /// <summary>Sends the target everything painted since the last call.</summary>
    public void Upload(IAtlasPages target)
    {
        for (var page = 0; page < pages.Count; page++)
            pages[page].Upload(page, target);
    }

    void Copy(in AtlasRegion region, Atlas from, int page, PixelRect area)
    {
        var source = from.pages[region.Page];
        pages[page].Copy(source, (int)(region.UvMin.X * source.Size) - Border, (int)(region.UvMin.Y * source.Size) - Border, area);
    }

    (int Page, PixelRect Area) Allocate(int width, int height)
    {
        PixelRect area;
        for (var page = 0; page < pages.Count; page++)
            if (pages[page].Generation == Generation && pages[page].TryAllocate(width, height, out area))
                return (page, area);
        var opened = OpenPage(Math.Max(width, height));
        pages[opened].TryAllocate(width, height, out area);
        return (opened, area);
    }

    /// <param name="minSize">Minimum width and height of the page in pixels.</param>
    int OpenPage(int minSize)
    {
        // Regions can only be copied to the new page once they are painted.
        Paint();
        // A new generation makes all regions in use move to the new page. Only the first page opened for a picture starts one here, because a
        // picture that needs several pages would otherwise be copied to each of them.
        if (pages.Count > 0 && !hasOpenedPageForPicture)
            Generation++;
        hasOpenedPageForPicture = true;
        var oldest = 0;
        for (var page = 1; page < pages.Count; page++)
            if (pages[page].Generation < pages[oldest].Generation)
                oldest = page;
        // The pages of the previous generation are still needed: regions are copied from them instead of being painted again.
        if (pages.Count < maxPages && (KeepsAll || pages.Count == 0 || pages[oldest].Generation >= Generation - 1))
        {
            pages.Add(new AtlasPage(pages.Count == 0 && minSize <= FirstPageSize ? FirstPageSize : PageSize) { Generation = Generation });
            return pages.Count - 1;
        }
        if (pages[oldest].Generation == Generation)
            Generation++;
        foreach (var regions in regionsByKeyType)
            regions.Drop(oldest);
        if (pages[oldest].Size < PageSize)
            pages[oldest] = new AtlasPage(PageSize);
        else
            pages[oldest].Clear();
        pages[oldest].Generation = Generation;
        return oldest;
    }
}
