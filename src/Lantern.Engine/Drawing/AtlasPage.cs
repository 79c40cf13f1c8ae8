using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Lantern.Engine.Drawing;

/// <summary>A page of an atlas in memory. Several of its regions can be painted in parallel.</summary>
sealed class AtlasPage(int size)
{
    /// <summary>Pixels of the page. They start uninitialised, because the space between the regions is never shown.</summary>
    readonly byte[] pixels = GC.AllocateUninitializedArray<byte>(size * size * 4, pinned: true);

    readonly AtlasPacker packer = new(size);

    /// <summary>Rows in which something has changed since the last upload.</summary>
    readonly bool[] changedRows = new bool[size];

    public int Size => size;

    /// <summary>The <see cref="Atlas.Generation"/> in which the page was added or last cleared.</summary>
    public int Generation { get; set; }

    public void Clear()
    {
        packer.Clear();
        Array.Clear(changedRows);
    }

    public bool TryAllocate(int width, int height, out PixelRect area)
    {
        if (!packer.TryAllocate(width, height, out area))
            return false;
        changedRows.AsSpan(area.Top, area.Height).Fill(true);
        return true;
    }

    /// <summary>Paints a region inside a transparent border.</summary>
    public void Paint<TKey>(PixelRect area, int border, Vector2 scale, TKey key, Action<SKCanvas, TKey> paint)
    {
        var info = new SKImageInfo(area.Width, area.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info, Marshal.UnsafeAddrOfPinnedArrayElement(pixels, (area.Top * size + area.Left) * 4), size * 4);
        var canvas = surface.Canvas;
        canvas.Clear();
        canvas.ClipRect(new SKRect(border, border, area.Width - border, area.Height - border));
        canvas.Translate(border, border);
        canvas.Scale(scale.X, scale.Y);
        paint(canvas, key);
    }

    /// <summary>Copies a region from another page, with its border.</summary>
    public void Copy(AtlasPage from, int fromLeft, int fromTop, PixelRect area)
    {
        for (var row = 0; row < area.Height; row++)
            from.pixels.AsSpan(((fromTop + row) * from.Size + fromLeft) * 4, area.Width * 4).CopyTo(pixels.AsSpan(((area.Top + row) * size + area.Left) * 4));
    }

    /// <summary>Sends the target the rows that have changed since the last call.</summary>
    public void Upload(int pageIndex, IAtlasPages target)
    {
        for (var top = Array.IndexOf(changedRows, true); top >= 0; top = Array.IndexOf(changedRows, true))
        {
            var count = changedRows.AsSpan(top).IndexOf(false);
            if (count < 0)
                count = size - top;
            target.Upload(pageIndex, size, top, count, pixels);
            changedRows.AsSpan(top, count).Clear();
        }
    }
}
