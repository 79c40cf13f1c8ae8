using System.Collections.Concurrent;
using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Holds every picture and glyph on as few pages as it can: graphics that share a page are drawn in one go. Pictures are painted
/// when they are first asked for, many at once. When <see cref="Generation"/> has grown, what was kept from before is asked for again.
/// </summary>
public sealed partial class Atlas(int pageSize = 2048, int maxPages = 8)
{
    readonly List<IPieces> pieces = [];
    readonly List<Action> toPaint = [];
    readonly ConcurrentQueue<Exception> faults = [];
    volatile Atlas? rehearsed;
    AtlasPiece solid;

    public int Generation { get; private set; }

    /// <summary>A plain white spot: quads of one colour show it, whatever their size.</summary>
    public AtlasPiece Solid
    {
        get
        {
            var piece = Get(nameof(Solid), 2, 2, static (canvas, _) => canvas.Clear(SKColors.White));
            var middle = (piece.UvMin + piece.UvMax) / 2;
            return solid = new AtlasPiece(piece.Page, middle, middle);
        }
    }

    /// <summary>What is asked for from now on is shown together.</summary>
    public void BeginPicture() => hasMoved = false;

    /// <summary>Paints all that was asked for. Tells what went wrong, usually nothing.</summary>
    public Exception[] EndPicture()
    {
        Paint();
        if (faults.IsEmpty)
            return [];
        var told = faults.ToArray();
        faults.Clear();
        return told;
    }

    /// <summary>
    /// The piece under this key, which is painted at the end of the picture unless it is there. Equal keys mean equal pictures; the canvas
    /// is clear, its origin in the upper left.
    /// </summary>
    public AtlasPiece Get<TKey>(TKey key, int width, int height, Action<SKCanvas, TKey> paint) where TKey : notnull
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

    /// <summary>
    /// What another atlas with pages of this size has painted needn't be painted again. That one is left alone from now on; any thread may
    /// hand it over.
    /// </summary>
    public void Learn(Atlas other) => rehearsed = other;

    /// <summary>Whether quads that show only this point are plain.</summary>
    internal bool IsSolid(int page, Vector2 point) => page == solid.Page && point == solid.UvMin;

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
