using System.Numerics;
using System.Runtime.InteropServices;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Tests.Engine;

public class AtlasTests
{
    [Fact]
    public void Pieces_never_overlap_and_a_full_atlas_starts_over_within_its_pages()
    {
        var taken = new HashSet<(int, int, int)>();
        var atlas = new PagedAtlas(256, maxPages: 2);
        var random = new Random(1);
        for (var i = 0; i < 400; i++)
        {
            var generation = atlas.Generation;
            var (width, height) = (random.Next(1, 60), random.Next(1, 60));
            var piece = atlas.Get(i, width, height, static (canvas, _) => canvas.Clear(SKColors.White));
            if (atlas.Generation != generation)
                taken.Clear();
            var corner = piece.UvMin * 256;
            Assert.Equal(new Vector2(width, height), piece.UvMax * 256 - corner);
            for (var x = -1; x <= width; x++)
                for (var y = -1; y <= height; y++)
                    Assert.True(taken.Add((piece.Page, (int)corner.X + x, (int)corner.Y + y)));
            Assert.Equal(piece, atlas.Get(i, width, height, static (_, _) => Assert.Fail("painted twice")));
        }
        Assert.True(atlas.Generation > 1);
        Assert.Equal(2, atlas.PageCount);
    }

    [Fact]
    public void New_pictures_are_handed_on_once_together_premultiplied_and_with_clear_borders()
    {
        var atlas = new PagedAtlas(64);
        var pages = new Pages();
        atlas.Get("half red", 2, 1, static (canvas, _) => canvas.Clear(new SKColor(255, 0, 0, 128)));
        atlas.Get("blue", 1, 1, static (canvas, _) => canvas.Clear(SKColors.Blue));
        atlas.Upload(pages);
        atlas.Upload(pages);
        var (width, pixels) = Assert.Single(pages.Parts);
        Assert.Equal(7, width);
        Assert.Equal(21 * 4, pixels.Length);
        var clear = 0u;
        var red = 0x80000080u;
        var blue = 0xFFFF0000u;
        Assert.Equal([clear, red, red, clear, clear, blue, clear], MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(7 * 4, 7 * 4)).ToArray());
        Assert.All(pixels[..(7 * 4)], value => Assert.Equal(0, value));
    }

    [Fact]
    public void What_is_larger_than_a_page_is_painted_whole_at_a_smaller_size()
    {
        var atlas = new PagedAtlas(64);
        var seen = SKRect.Empty;
        var piece = atlas.Get("large", 620, 310, (canvas, _) => seen = canvas.LocalClipBounds);
        Assert.Equal(new Vector2(62, 31), (piece.UvMax - piece.UvMin) * 64);
        Assert.True(seen.Width >= 620 && seen.Height >= 310);
    }

    sealed class Pages : IAtlasPages
    {
        public List<(int Width, byte[] Pixels)> Parts { get; } = [];

        public void Upload(int page, int x, int y, int width, int height, byte[] pixels) => Parts.Add((width, pixels[..(width * height * 4)]));
    }
}
