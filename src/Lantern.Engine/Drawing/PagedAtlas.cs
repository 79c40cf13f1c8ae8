using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>The atlas at work. Every piece has a clear border of one pixel, so that neighbours never shine through.</summary>
public sealed class PagedAtlas(IAtlasPages? pages = null, int pageSize = 2048, int maxPages = 6) : Atlas
{
    const int Border = 1;

    readonly List<AtlasShelves> shelves = [];
    readonly List<IPieces> pieces = [];
    byte[] pixels = [];

    public int PageCount => shelves.Count;

    public override AtlasPiece Get<TKey>(TKey key, int width, int height, Action<SKCanvas, TKey> paint)
    {
        var known = PiecesBy<TKey>();
        if (known.TryGetValue(key, out var piece))
            return piece;
        // What is larger than a page is painted as large as it fits and stretched by the quad that shows it.
        var room = pageSize - 2 * Border;
        var fit = Math.Min(1, room / (float)Math.Max(width, height));
        var (fitWidth, fitHeight) = fit < 1 ? ((int)(width * fit), (int)(height * fit)) : (width, height);
        fitWidth = Math.Max(1, fitWidth);
        fitHeight = Math.Max(1, fitHeight);
        var (page, x, y) = Place(fitWidth + 2 * Border, fitHeight + 2 * Border);
        if (pages is not null)
            Paint(page, x, y, fitWidth, fitHeight, new Vector2(fitWidth / (float)width, fitHeight / (float)height), key, paint);
        var corner = new Vector2(x + Border, y + Border);
        piece = new AtlasPiece(page, corner / pageSize, (corner + new Vector2(fitWidth, fitHeight)) / pageSize);
        known.Add(key, piece);
        return piece;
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

    (int Page, int X, int Y) Place(int width, int height)
    {
        for (var page = 0; page < shelves.Count; page++)
            if (shelves[page].TryPlace(width, height, out var x, out var y))
                return (page, x, y);
        if (shelves.Count == maxPages)
            Reset();
        shelves.Add(new AtlasShelves(pageSize));
        shelves[^1].TryPlace(width, height, out var left, out var top);
        return (shelves.Count - 1, left, top);
    }

    void Reset()
    {
        shelves.Clear();
        foreach (var known in pieces)
            known.Clear();
        Generation++;
    }

    void Paint<TKey>(int page, int x, int y, int width, int height, Vector2 fit, TKey key, Action<SKCanvas, TKey> paint)
    {
        var info = new SKImageInfo(width + 2 * Border, height + 2 * Border, SKColorType.Rgba8888, SKAlphaType.Premul);
        if (pixels.Length < info.BytesSize)
            pixels = new byte[Math.Max(info.BytesSize, pixels.Length * 2)];
        Array.Clear(pixels, 0, info.BytesSize);
        var handle = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            using var surface = SKSurface.Create(info, handle.AddrOfPinnedObject());
            var canvas = surface.Canvas;
            canvas.ClipRect(new SKRect(Border, Border, Border + width, Border + height));
            canvas.Translate(Border, Border);
            canvas.Scale(fit.X, fit.Y);
            paint(canvas, key);
            canvas.Flush();
        }
        finally
        {
            handle.Free();
        }
        pages!.Upload(page, x, y, info.Width, info.Height, pixels);
    }

    interface IPieces
    {
        void Clear();
    }

    sealed class Pieces<TKey> : Dictionary<TKey, AtlasPiece>, IPieces where TKey : notnull;
}
