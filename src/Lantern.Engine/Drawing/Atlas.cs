using System.Numerics;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Holds every picture and glyph on as few pages as it can: graphics that share a page are drawn in one go. Pictures are painted
/// when they are first asked for, many at once. When <see cref="Generation"/> has grown, what was kept from before is asked for again.
/// </summary>
public abstract class Atlas
{
    AtlasPiece solid;

    public int Generation { get; protected set; }

    /// <summary>What is asked for from now on is shown together.</summary>
    public abstract void BeginPicture();

    /// <summary>Paints all that was asked for. Tells what went wrong, usually nothing.</summary>
    public abstract Exception[] EndPicture();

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

    /// <summary>Whether quads that show only this point are plain.</summary>
    internal bool IsSolid(int page, Vector2 point) => page == solid.Page && point == solid.UvMin;

    /// <summary>
    /// The piece under this key, which is painted at the end of the picture unless it is there. Equal keys mean equal pictures; the canvas
    /// is clear, its origin in the upper left.
    /// </summary>
    public abstract AtlasPiece Get<TKey>(TKey key, int width, int height, Action<SKCanvas, TKey> paint) where TKey : notnull;
}
