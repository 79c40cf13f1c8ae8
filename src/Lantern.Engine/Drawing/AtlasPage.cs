using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>A page of an atlas in memory. Pictures are painted here, and handed on together with their neighbours.</summary>
sealed class AtlasPage
{
    readonly int size;
    readonly byte[] pixels;
    readonly SKSurface surface;
    readonly AtlasShelves shelves;
    readonly List<PixelRect> fresh = [];

    public AtlasPage(int size)
    {
        this.size = size;
        // Whatever lies between the pictures is never shown.
        pixels = GC.AllocateUninitializedArray<byte>(size * size * 4, pinned: true);
        var info = new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul);
        surface = SKSurface.Create(info, Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0));
        shelves = new AtlasShelves(size);
    }

    /// <summary>That of the atlas when the page was begun.</summary>
    public int Generation { get; set; }

    public void Clear()
    {
        shelves.Clear();
        fresh.Clear();
    }

    public bool TryPlace(int width, int height, out PixelRect place)
    {
        var hasRoom = shelves.TryPlace(width, height, out var x, out var y);
        place = new PixelRect(x, y, x + width, y + height);
        return hasRoom;
    }

    /// <summary>Paints a picture inside a clear border.</summary>
    public void Paint<TKey>(PixelRect place, int border, Vector2 scale, TKey key, Action<SKCanvas, TKey> paint)
    {
        var canvas = surface.Canvas;
        canvas.Save();
        canvas.ClipRect(new SKRect(place.Left, place.Top, place.Right, place.Bottom));
        canvas.Clear();
        canvas.ClipRect(new SKRect(place.Left + border, place.Top + border, place.Right - border, place.Bottom - border));
        canvas.Translate(place.Left + border, place.Top + border);
        canvas.Scale(scale.X, scale.Y);
        try
        {
            paint(canvas, key);
        }
        finally
        {
            canvas.RestoreToCount(1);
            Remember(place);
        }
    }

    /// <summary>Takes over a picture with its border.</summary>
    public void Copy(AtlasPage from, int left, int top, PixelRect place)
    {
        var width = (place.Right - place.Left) * 4;
        for (var row = 0; row < place.Bottom - place.Top; row++)
            from.pixels.AsSpan(((top + row) * size + left) * 4, width).CopyTo(pixels.AsSpan(((place.Top + row) * size + place.Left) * 4));
        Remember(place);
    }

    /// <summary>Hands on what was painted since the last time.</summary>
    public void Upload(int number, IAtlasPages target, ref byte[] part)
    {
        foreach (var place in fresh)
        {
            var (width, height) = (place.Right - place.Left, place.Bottom - place.Top);
            if (part.Length < width * height * 4)
                part = new byte[width * height * 4];
            for (var row = 0; row < height; row++)
                pixels.AsSpan(((place.Top + row) * size + place.Left) * 4, width * 4).CopyTo(part.AsSpan(row * width * 4));
            target.Upload(number, place.Left, place.Top, width, height, part);
        }
        fresh.Clear();
    }

    /// <summary>Pictures that follow each other on a shelf become one part.</summary>
    void Remember(PixelRect place)
    {
        for (var i = 0; i < fresh.Count; i++)
        {
            var known = fresh[i];
            if (known.Top != place.Top || known.Right != place.Left)
                continue;
            fresh[i] = known with { Right = place.Right, Bottom = Math.Max(known.Bottom, place.Bottom) };
            return;
        }
        fresh.Add(place);
    }
}
