/*
 * Exercises Atlas, which packs painted rectangles into square pages and returns the page and UV
 * range of each. A test requests regions with Get, ends the round with EndPicture, which returns
 * the exceptions thrown by painters, and then calls Upload to pass new rows to an IAtlasPages. The
 * nested Pages keeps every uploaded pixel, so a test can read a region back at its UvMin. UV
 * values are turned into pixels by multiplying with the page size, so that factor must match the
 * size given to the constructor.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Lantern.Engine.Drawing;
using SkiaSharp;

namespace Lantern.Tests.Engine;

public class AtlasTests
{
    [Fact]
    public void Atlas_regions_never_overlap_and_a_full_atlas_reuses_its_pages()
    {
        // Holds page, x and y of each pixel taken since the last generation change, borders
        // included.
        var usedPixels = new HashSet<(int, int, int)>();
        var atlas = new Atlas(256, maxPages: 2);
        var random = new Random(1);
        for (var i = 0; i < 400; i++)
        {
            // Read before Get, because Get itself may start a new generation. Pages are then
            // reused, so pixels recorded earlier may rightly be taken again.
            var generation = atlas.Generation;
            var (width, height) = (random.Next(1, 60), random.Next(1, 60));
            var region = atlas.Get(i, width, height, static (canvas, _) => canvas.Clear(SKColors.White));
            if (atlas.Generation != generation)
                usedPixels.Clear();
            // Exact comparison works here because 256 is a power of two, so whole pixels survive
            // the division and multiplication.
            var corner = region.UvMin * 256;
            Assert.Equal(new Vector2(width, height), region.UvMax * 256 - corner);
            // Runs one pixel past the region on all sides. A region 3 wide claims x from -1 to 3,
            // so neighbours may not even share a border: Add returns false for a pixel that is
            // already claimed.
            for (var x = -1; x <= width; x++)
                for (var y = -1; y <= height; y++)
                    Assert.True(usedPixels.Add((region.Page, (int)corner.X + x, (int)corner.Y + y)));
            // A second request with the same key must return the stored region without calling the
            // painter.
            Assert.Equal(region, atlas.Get(i, width, height, static (_, _) => Assert.Fail("painted twice")));
        }
        Assert.True(atlas.Generation > 1);
        Assert.Equal(2, atlas.PageCount);
    }

    [Fact]
    public void Full_atlas_copies_visible_regions_to_the_next_page_and_drops_the_rest()
    {
        var painted = new List<string>();
        var pages = new Pages();
        var atlas = new Atlas(64, maxPages: 2);
        Draw("hero", "wolf", "tree");
        Draw("hero", "wolf", "boar");
        Draw("hero", "boar");
        // The second picture overflows the page with "boar". "hero" and "wolf" are copied rather
        // than painted again, and "tree" is dropped.
        Assert.Equal(["hero", "wolf", "tree", "boar"], painted);
        Draw("hero", "boar", "crow");
        Draw("hero", "boar", "bear");
        Draw("hero", "wolf");
        // "wolf" is painted twice because it was missing from the picture that brought in "crow",
        // so it was dropped at that page change.
        Assert.Equal(["hero", "wolf", "tree", "boar", "crow", "bear", "wolf"], painted);

        // A page has room for three regions. If a new page was started, all regions have to be requested again, and are then on one page.
        void Draw(params string[] names)
        {
            atlas.BeginPicture();
            var generation = atlas.Generation;
            var regions = names.Select(Get).ToArray();
            if (atlas.Generation != generation)
                regions = [.. names.Select(Get)];
            Assert.Single(regions.Select(region => region.Page).Distinct());
            Assert.Empty(atlas.EndPicture());
            atlas.Upload(pages);
            // Proves that copied regions kept their pixels, not just their entries: the first
            // pixel of each must have the colour of its name.
            Assert.Equal(names.Select(ColorFor), regions.Select(region => pages[region.Page, region.UvMin * 64]));
        }

        // With its border a region takes 62 x 20 pixels. Three of them fill 60 of the 64 rows, and
        // a fourth would need 80.
        AtlasRegion Get(string name) => atlas.Get(name, 60, 18, (canvas, key) =>
        {
            painted.Add(key);
            canvas.Clear(ColorFor(key));
        });

        // The first three letters give distinct opaque colours, so "boar" and "bear" differ in
        // green. Names need at least three characters.
        static SKColor ColorFor(string name) => new((byte)name[0], (byte)name[1], (byte)name[2]);
    }

    [Fact]
    public void Atlas_copies_regions_that_another_atlas_has_painted()
    {
        var (source, atlas, pages) = (new Atlas(64), new Atlas(64), new Pages());
        source.Get("first", 9, 9, static (canvas, _) => canvas.Clear(SKColors.Blue));
        source.Get("red", 5, 5, static (canvas, _) => canvas.Clear(SKColors.Red));
        // The source has to finish its painting before its pixels are copied.
        Assert.Empty(source.EndPicture());
        atlas.CopyRegionsFrom(source);
        var known = atlas.Get("red", 5, 5, static (_, _) => Assert.Fail("painted twice"));
        var fresh = atlas.Get("green", 5, 5, static (canvas, _) => canvas.Clear(SKColors.Lime));
        Assert.Empty(atlas.EndPicture());
        atlas.Upload(pages);
        // Both colours are read after one upload, so copied pixels must reach the pages too, and
        // the new region must not land on them.
        Assert.Equal([SKColors.Red, SKColors.Lime], new[] { known, fresh }.Select(region => pages[region.Page, region.UvMin * 64]));
    }

    [Fact]
    public void New_regions_are_uploaded_once_premultiplied_and_with_clear_borders()
    {
        var atlas = new Atlas(64);
        var pages = new Pages();
        atlas.Get("half red", 2, 1, static (canvas, _) => canvas.Clear(new SKColor(255, 0, 0, 128)));
        atlas.Get("blue", 1, 1, static (canvas, _) => canvas.Clear(SKColors.Blue));
        Assert.Empty(atlas.EndPicture());
        atlas.Upload(pages);
        // The second call has nothing new to pass on, which is why a single upload is expected
        // below.
        atlas.Upload(pages);
        var pixels = Assert.Single(pages.Uploads);
        // Three rows of 64 pixels with 4 bytes each: the one painted row and a border row above
        // and below it.
        Assert.Equal(64 * 3 * 4, pixels.Length);
        var clear = 0u;
        // The bytes are in the order red, green, blue, alpha and are read as a little-endian
        // number. Red 255 at alpha 128 is premultiplied to 128, which gives 80 00 00 80.
        var red = 0x80000080u;
        var blue = 0xFFFF0000u;
        // Row 1 from its start: the first region takes four columns with its borders, the second
        // takes three.
        Assert.Equal([clear, red, red, clear, clear, blue, clear], MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(64 * 4, 7 * 4)).ToArray());
        Assert.All(pixels[..(7 * 4)], value => Assert.Equal(0, value));
    }

    [Fact]
    public void Regions_larger_than_a_page_are_scaled_down()
    {
        var atlas = new Atlas(64);
        var clipBounds = SKRect.Empty;
        // The region shrinks by 10 to 62 x 31, which fills the 64 pixel page together with its
        // borders. The canvas is scaled to match, so the painter still works in 620 x 310 units.
        var region = atlas.Get("large", 620, 310, (canvas, _) => clipBounds = canvas.LocalClipBounds);
        Assert.Empty(atlas.EndPicture());
        Assert.Equal(new Vector2(62, 31), (region.UvMax - region.UvMin) * 64);
        Assert.True(clipBounds.Width >= 620 && clipBounds.Height >= 310);
    }

    [Fact]
    public void Failing_region_is_reported_once_and_the_others_are_painted()
    {
        var atlas = new Atlas(64);
        var pages = new Pages();
        // Get returns a region even for the painter that throws; the exception comes out of
        // EndPicture. ToArray forces all requests to happen before that call.
        var regions = Enumerable.Range(0, 40).Select(number => atlas.Get(number, 4, 4, static (canvas, number) =>
        {
            if (number == 7)
                throw new InvalidDataException("damaged");
            // One is added so that region 0 gets red 1 and can be told from an unpainted region,
            // whose red is 0.
            canvas.Clear(new SKColor((byte)(number + 1), 0, 0));
        })).ToArray();
        Assert.IsType<InvalidDataException>(Assert.Single(atlas.EndPicture()));
        // Reported errors are cleared, so the next round starts without them.
        Assert.Empty(atlas.EndPicture());
        atlas.Upload(pages);
        Assert.All(regions.Index(), region => Assert.Equal(region.Index == 7 ? 0 : region.Index + 1, pages[region.Item.Page, region.Item.UvMin * 64].Red));
    }

    sealed class Pages : IAtlasPages
    {
        readonly Dictionary<(int Page, int X, int Y), SKColor> colors = [];

        public List<byte[]> Uploads { get; } = [];

        /// <summary>
        /// Throws for a pixel that was never uploaded, so reading a region before Upload fails the
        /// test.
        /// </summary>
        public SKColor this[int page, Vector2 point] => colors[(page, (int)point.X, (int)point.Y)];

        public void Upload(int page, int size, int firstRow, int rowCount, byte[] pixels)
        {
            // The buffer covers the whole page, but only the given rows are kept. The range makes
            // a copy, which later changes to the buffer don't reach.
            Uploads.Add(pixels[(firstRow * size * 4)..((firstRow + rowCount) * size * 4)]);
            // The index counts pixels across the page: with size 64, pixel 70 is x 6, y 1.
            for (var i = firstRow * size; i < (firstRow + rowCount) * size; i++)
                colors[(page, i % size, i / size)] = new SKColor(pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], pixels[i * 4 + 3]);
        }
    }
}
