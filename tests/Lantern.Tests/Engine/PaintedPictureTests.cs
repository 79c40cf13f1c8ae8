/*
 * Checks that repainting only the areas reported by PaintedPicture gives the same pixels as
 * painting everything. Update runs a frame, refreshes the draw list and returns the areas to
 * repaint, in that order. The random test then plays the renderer: it keeps one picture up to date
 * from those areas, with a cached picture of the lowest graphics as a shortcut, and compares it
 * with a full painting after every frame. Pixels is a simple software painter whose values reveal
 * a missing, extra or misordered layer.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public sealed class PaintedPictureTests : HeadlessApp
{
    const int Size = 256;
    static readonly PixelRect fullArea = new(0, 0, Size, Size);

    readonly DrawList list = new(new Atlas(1024));
    readonly PaintedPicture painted;
    readonly Canvas canvas;

    public PaintedPictureTests()
    {
        // The screen is as large as the test pictures, so pixel areas from the painted picture can
        // be used directly as indices into them.
        App.Screen.Resize(Size, Size);
        canvas = Scene.Add<Canvas>();
        painted = new PaintedPicture(list);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Repainting_only_changed_parts_gives_the_same_picture_as_a_full_repaint(int seed)
    {
        const int Frames = 400, Panels = 24, Sprites = 6;
        // A fixed seed repeats the same changes in every run, so a failing frame number can be
        // reproduced.
        var random = new Random(seed);
        var camera = Scene.Add<Camera>();
        var clipPanel = AddPanel(Color.White, new Vector2(0.6f), 0);
        clipPanel.Node.AddComponent<ClipToRect>();
        var sprites = Enumerable.Range(0, Sprites).Select(_ => Scene.Add<SpriteView>()).ToArray();
        foreach (var sprite in sprites)
            sprite.Sprite = new Sprite("dot", 200, 200, static _ => { });
        var panels = Enumerable.Range(0, Panels).Select(_ => AddPanel(Color.White, Vector2.One, 0)).ToArray();
        // The first eight panels are cut off at the edges of the clip panel, so moving that one
        // changes them as well. The last panel stays outside it.
        foreach (var panel in panels[..8])
            panel.Node.SetParent(clipPanel.Node);

        var (picture, scenery, sceneryCount) = (new Pixels(), new Pixels(), 0);
        var smallChanges = 0;
        for (var frameNumber = 0; frameNumber < Frames; frameNumber++)
        {
            // In half of the frames only the last panel changes, so that the others become part of the cached scenery.
            Change(frameNumber % 100 < 50 ? panels[random.Next(Panels)] : panels[^1]);
            if (random.Next(40) == 0)
                camera.Node.LocalPosition += new Vector3(random.Next(-2, 3), 0, 0);
            if (random.Next(40) == 0)
                clipPanel.Node.Rect!.Position = RandomPoint();
            if (random.Next(20) == 0)
                sprites[random.Next(Sprites)].Node.LocalPosition = new Vector3(random.Next(-9, 9), random.Next(-9, 9), 0);
            var parts = Update();
            // Like the renderer, which does nothing in frames without a visible change.
            if (parts.Length > 0)
                RefreshScenery();
            foreach (var part in parts)
            {
                // Graphics are counted from the back, and those below the cover can't be seen in
                // this part. If the cover is among the cached ones, the cache is copied and only
                // the graphics above it are painted. Otherwise painting starts at the cover and
                // the cache isn't needed.
                var first = painted.FindCover(part);
                if (first < sceneryCount)
                    picture.Copy(scenery, part);
                picture.Paint(list, painted.BatchesIn(part, Math.Max(first, sceneryCount)), part);
            }
            // A frame counts as small if its parts add up to less than half of the picture, 32768
            // of 65536 pixels.
            smallChanges += parts.Sum(static part => part.Area) < fullArea.Area / 2 ? 1 : 0;
            var whole = new Pixels();
            whole.Paint(list, list.Batches, fullArea);
            Assert.True(whole.Equals(picture), $"Frame {frameNumber} differs.");
        }
        // Without this check the test would also pass if every frame were repainted in full.
        Assert.True(smallChanges > Frames / 4, $"Only {smallChanges} frames were spared anything.");

        // The scenery holds the lowest sceneryCount graphics. If fewer than that are unchanged, it
        // is outdated and starts again from blank. Only then are the graphics up to
        // StillGraphicCount added on top, so those already in it aren't painted twice.
        void RefreshScenery()
        {
            if (sceneryCount > painted.UnchangedGraphicCount)
                (scenery, sceneryCount) = (new Pixels(), 0);
            if (sceneryCount < painted.StillGraphicCount)
                scenery.Paint(list, painted.BatchesIn(fullArea, sceneryCount, painted.StillGraphicCount), fullArea);
            sceneryCount = Math.Max(sceneryCount, painted.StillGraphicCount);
        }

        // Numbers 4 and 5 both lead to the default case, so a third of the changes move and resize
        // the panel.
        void Change(Panel panel)
        {
            switch (random.Next(6))
            {
                case 0:
                    panel.Node.Active = !panel.Node.Active;
                    break;
                case 1:
                    panel.Node.MoveToFront();
                    break;
                case 2:
                    panel.Color = new Color(random.NextSingle(), 0.5f, 1, random.Next(3) == 0 ? 0.5f : 1);
                    break;
                case 3:
                    panel.Style = panel.Style with { Radius = random.Next(2) * 90 };
                    break;
                default:
                    // Each side gets 10% to 90% of the canvas, since RandomPoint adds up to 40% in
                    // either direction to the half. Panels can therefore reach beyond the canvas.
                    panel.Node.Rect!.SizeDelta = RandomPoint() + canvas.Node.Rect!.Size / 2;
                    panel.Node.Rect.Position = RandomPoint();
                    break;
            }
        }

        Vector2 RandomPoint() => (new Vector2(random.NextSingle(), random.NextSingle()) - new Vector2(0.5f)) * canvas.Node.Rect!.Size * 0.8f;
    }

    [Fact]
    public void Unchanged_and_covered_parts_are_not_repainted()
    {
        var hidden = AddPanel(Color.Black, new Vector2(0.2f), 0);
        var cover = AddPanel(Color.White, new Vector2(0.5f), 0);
        var front = AddPanel(Color.Black, new Vector2(0.1f), 0);
        Assert.Equal([fullArea], Update());

        // A redraw that yields the same graphic is no change, and neither is a new colour entirely
        // behind the opaque cover.
        hidden.Redraw();
        Assert.Empty(Update());
        hidden.Color = Color.White;
        Assert.Empty(Update());
        front.Color = Color.White;
        var part = Assert.Single(Update());
        // The front panel covers a tenth of each side, about 26 * 26 = 676 pixels, and the limit
        // is 65536 / 20 = 3276. The cover has index 1 because only the hidden panel is below it.
        Assert.InRange(part.Area, 1, fullArea.Area / 20);
        Assert.Equal(1, painted.FindCover(part));

        // The cover becomes transparent here, so changes behind it are visible.
        cover.Color = Color.White.WithAlpha(0.5f);
        // This result is dropped so that the next one contains only the change of the hidden
        // panel.
        Update();
        hidden.Color = Color.Black;
        Assert.Single(Update());
        hidden.Node.Active = false;
        Assert.Single(Update());
    }

    Panel AddPanel(Color color, Vector2 sizeShare, float radius)
    {
        var node = Node.WithRect("Panel");
        canvas.Node.Add(node);
        // The frame runs before the canvas size is read, as the panel gets a share of it.
        Frame();
        node.Rect!.SizeDelta = canvas.Node.Rect!.Size * sizeShare;
        var panel = node.AddComponent<Panel>();
        panel.Style = new PanelStyle { Fill = Color.White, Radius = radius };
        panel.Color = color;
        return panel;
    }

    PixelRect[] Update()
    {
        Frame();
        list.Update(App);
        // The areas are copied into an array, so the result stays as it is when painted is used
        // again.
        return [.. painted.Update(Size, Size)];
    }

    /// <summary>A test picture. Pixels that aren't plain and opaque get a value that depends on what was painted below them.</summary>
    sealed class Pixels
    {
        readonly uint[] pixels = new uint[Size * Size];

        /// <summary>
        /// Batches and their quads are painted in list order, since later ones lie on top. A quad
        /// is four consecutive vertices.
        /// </summary>
        public void Paint(DrawList list, ReadOnlyList<DrawBatch> batches, PixelRect part)
        {
            foreach (var batch in batches)
                for (var quad = batch.FirstQuad; quad < batch.FirstQuad + batch.QuadCount; quad++)
                    Paint(list.Vertices.AsSpan(quad * 4, 4), batch.ToScreen, batch.Clip.Intersect(part));
        }

        public void Copy(Pixels from, PixelRect part)
        {
            for (var y = part.Top; y < part.Bottom; y++)
                from.pixels.AsSpan(y * Size + part.Left, part.Width).CopyTo(pixels.AsSpan(y * Size + part.Left));
        }

        public bool Equals(Pixels other) => pixels.AsSpan().SequenceEqual(other.pixels);

        /// <summary>
        /// Corners 0 and 2 are opposite ones. Min and Max put them in order, as the transform may
        /// flip an axis.
        /// </summary>
        void Paint(ReadOnlySpan<Vertex> corners, Matrix3x2 toScreen, PixelRect clip)
        {
            var a = Vector2.Transform(new Vector2(corners[0].Position.X, corners[0].Position.Y), toScreen);
            var b = Vector2.Transform(new Vector2(corners[2].Position.X, corners[2].Position.Y), toScreen);
            var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
            var area = new PixelRect((int)MathF.Round(min.X), (int)MathF.Round(min.Y), (int)MathF.Round(max.X), (int)MathF.Round(max.Y)).Intersect(clip);
            var color = corners[0].Color;
            // Equal texture coordinates at opposite corners mean a plain colour, and the top byte
            // of the colour is its alpha.
            var isOpaque = corners[0].Uv == corners[2].Uv && color >> 24 == 255;
            // Mixing depends on the order: on an empty pixel, colour 1 and then 2 give 1 * 31 + 2
            // = 33, but 2 and then 1 give 63.
            for (var y = area.Top; y < area.Bottom; y++)
                for (var x = area.Left; x < area.Right; x++)
                    pixels[y * Size + x] = isOpaque ? color : pixels[y * Size + x] * 31 + color;
        }
    }
}
