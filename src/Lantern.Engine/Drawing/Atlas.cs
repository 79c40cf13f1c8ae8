using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Holds all sprites and glyphs on as few pages as possible, because graphics that share a page can be drawn in one call. Regions are painted after
/// their first request, many in parallel.
/// </summary>
public sealed partial class Atlas(int pageSize = 2048, int maxPages = 8)
{
    readonly List<IRegions> regionsByKeyType = [];
    readonly List<Action> toPaint = [];
    readonly ConcurrentQueue<Exception> faults = [];
    volatile Atlas? sourceAtlas;
    AtlasRegion solid;

    /// <summary>Increases when the regions in use have to move to another page. All regions returned before must then be requested again.</summary>
    public int Generation { get; private set; }

    /// <summary>A region that is a single white point. Quads without an image show it, whatever their size.</summary>
    public AtlasRegion Solid
    {
        get
        {
            var region = Get(nameof(Solid), 2, 2, static (canvas, _) => canvas.Clear(SKColors.White));
            var middle = (region.UvMin + region.UvMax) / 2;
            return solid = new AtlasRegion(region.Page, middle, middle);
        }
    }

    /// <summary>Begins a new picture. The regions requested until <see cref="EndPicture"/> are shown together.</summary>
    public void BeginPicture() => hasOpenedPageForPicture = false;

    /// <summary>Paints all requested regions. Returns the exceptions thrown in the process, usually none.</summary>
    public Exception[] EndPicture()
    {
        Paint();
        if (faults.IsEmpty)
            return [];
        var reported = faults.ToArray();
        faults.Clear();
        return reported;
    }

    /// <summary>
    /// Returns the region with this key. If there is none yet, it is painted in this size (in pixels) by the end of the picture. Equal keys must mean
    /// equal images. The canvas on which it is painted is transparent and has its origin in the upper left corner.
    /// </summary>
    public AtlasRegion Get<TKey>(TKey key, int width, int height, Action<SKCanvas, TKey> paint) where TKey : notnull
    {
        var regionsByKey = RegionsBy<TKey>();
        if (regionsByKey.TryGetValue(key, out var region) && pages[region.Page].Generation == Generation)
            return region;
        // An image larger than a page is painted as large as fits, and stretched by the quad that shows it.
        var fitScale = Math.Min(1, (PageSize - 2 * Border) / (float)Math.Max(width, height));
        var size = new Vector2(Math.Max(1, (int)(width * fitScale)), Math.Max(1, (int)(height * fitScale)));
        var (page, area) = Allocate((int)size.X + 2 * Border, (int)size.Y + 2 * Border);
        // Allocate may have dropped the region to make room.
        if (regionsByKey.ContainsKey(key))
            Copy(region, this, page, area);
        else if (sourceAtlas is { } other && other.RegionsBy<TKey>().TryGetValue(key, out region))
            Copy(region, other, page, area);
        else
            PaintLater(pages[page], area, size / new Vector2(width, height), key, paint);
        var corner = new Vector2(area.Left + Border, area.Top + Border);
        return regionsByKey[key] = new AtlasRegion(page, corner / pages[page].Size, (corner + size) / pages[page].Size);
    }

    /// <summary>
    /// From now on, copies regions of another atlas with the same page size instead of painting them again. The other atlas must not be used any
    /// more. Can be called from any thread.
    /// </summary>
    public void CopyRegionsFrom(Atlas other) => sourceAtlas = other;

    /// <summary>Returns whether a point on a page is that of <see cref="Solid"/>. Quads that show only this point contain no image.</summary>
    internal bool IsSolid(int page, Vector2 point) => page == solid.Page && point == solid.UvMin;

    void PaintLater<TKey>(AtlasPage page, PixelRect area, Vector2 scale, TKey key, Action<SKCanvas, TKey> paint) => toPaint.Add(() =>
    {
        try
        {
            page.Paint(area, Border, scale, key, paint);
        }
        catch (Exception error)
        {
            faults.Enqueue(error);
        }
    });

    /// <summary>Paints the requested regions, in parallel if there are more than a few.</summary>
    void Paint()
    {
        const int Few = 4;
        if (toPaint.Count <= Few)
            toPaint.ForEach(static paint => paint());
        else
            Parallel.ForEach(toPaint, static paint => paint());
        toPaint.Clear();
    }

    /// <summary>Returns the regions with this type of key. Each type has its own dictionary, so that a lookup doesn't box the key.</summary>
    Regions<TKey> RegionsBy<TKey>() where TKey : notnull
    {
        foreach (var regions in regionsByKeyType)
            if (regions is Regions<TKey> found)
                return found;
        var added = new Regions<TKey>();
        regionsByKeyType.Add(added);
        return added;
    }

    interface IRegions
    {
        void Drop(int page);
    }

    sealed class Regions<TKey> : Dictionary<TKey, AtlasRegion>, IRegions where TKey : notnull
    {
        public void Drop(int page)
        {
            foreach (var (key, region) in this)
                if (region.Page == page)
                    Remove(key);
        }
    }
}
