using System.Numerics;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Tests.Engine;

public class AtlasTests
{
    [Fact]
    public void Pieces_never_overlap_and_a_full_atlas_starts_over_within_its_pages()
    {
        var pages = new Pages(256);
        var atlas = new PagedAtlas(pages, 256, maxPages: 2);
        var random = new Random(1);
        for (var i = 0; i < 400; i++)
        {
            var generation = atlas.Generation;
            var (width, height) = (random.Next(1, 60), random.Next(1, 60));
            var piece = atlas.Get(i, width, height, static (canvas, _) => canvas.Clear(SKColors.White));
            if (atlas.Generation != generation)
                pages.Forget();
            pages.Claim(piece, width, height);
            Assert.Equal(piece, atlas.Get(i, width, height, static (_, _) => Assert.Fail("painted twice")));
        }
        Assert.True(atlas.Generation > 1);
        Assert.Equal(2, atlas.PageCount);
    }

    [Fact]
    public void A_picture_is_uploaded_alone_premultiplied_and_with_a_clear_border()
    {
        var pages = new Pages(64);
        new PagedAtlas(pages, 64).Get("half red", 2, 1, static (canvas, _) => canvas.Clear(new SKColor(255, 0, 0, 128)));
        Assert.Equal((4, 3), pages.LastSize);
        byte[] clear = [0, 0, 0, 0], red = [128, 0, 0, 128];
        Assert.Equal([.. clear, .. red, .. red, .. clear], pages.LastPixels[16..32]);
        Assert.All(pages.LastPixels[..16], value => Assert.Equal(0, value));
    }

    [Fact]
    public void What_is_larger_than_a_page_is_painted_whole_at_a_smaller_size()
    {
        var atlas = new PagedAtlas(new Pages(64), 64);
        var seen = SKRect.Empty;
        var piece = atlas.Get("large", 620, 310, (canvas, _) => seen = canvas.LocalClipBounds);
        Assert.Equal(new Vector2(62, 31), (piece.UvMax - piece.UvMin) * 64);
        Assert.True(seen.Width >= 620 && seen.Height >= 310);
    }

    /// <summary>Remembers what was uploaded last, and which pixels are taken.</summary>
    sealed class Pages(int size) : IAtlasPages
    {
        readonly HashSet<(int, int, int)> taken = [];

        public (int, int) LastSize { get; private set; }
        public byte[] LastPixels { get; private set; } = [];

        public void Upload(int page, int x, int y, int width, int height, byte[] pixels)
        {
            Assert.True(x >= 0 && y >= 0 && x + width <= size && y + height <= size);
            LastSize = (width, height);
            LastPixels = pixels[..(width * height * 4)];
        }

        public void Forget() => taken.Clear();

        public void Claim(AtlasPiece piece, int width, int height)
        {
            var corner = piece.UvMin * size;
            Assert.Equal(new Vector2(width, height), piece.UvMax * size - corner);
            for (var x = -1; x <= width; x++)
                for (var y = -1; y <= height; y++)
                    Assert.True(taken.Add((piece.Page, (int)corner.X + x, (int)corner.Y + y)) || IsBorder(x, y, width, height));
        }

        static bool IsBorder(int x, int y, int width, int height) => x < 0 || y < 0 || x == width || y == height;
    }
}
