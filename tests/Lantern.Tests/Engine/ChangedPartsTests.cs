/*
 * Checks which pixel rectangles PaintedPicture wants painted again after a change. Each test shows
 * plates on a canvas, changes one and calls Changes, which runs a frame, updates the draw list and
 * then compares it with what was painted last. That order matters, since PaintedPicture sees the
 * scene only through the list. The shared state lasts for one test, and the first call to Changes
 * reports the whole screen.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public sealed class ChangedPartsTests : IDisposable
{
    const int Width = 1080, Height = 1920;

    readonly HeadlessApp game = new();
    readonly DrawList list = new(new PagedAtlas());
    readonly PaintedPicture painted;
    readonly Node canvas;

    public ChangedPartsTests()
    {
        painted = new PaintedPicture(list);
        canvas = game.Scene.Add<Canvas>();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Only_what_differs_is_painted_again_at_its_old_and_its_new_place()
    {
        var lantern = Show(new Vector2(-300, 600), new Vector2(60, 60));
        Show(new Vector2(300, -600), new Vector2(60, 60));
        Assert.Equal([new PixelRect(0, 0, Width, Height)], Changes());
        Assert.Empty(Changes());

        // A refill that yields the same quads is no visible change.
        lantern.Redraw();
        Assert.Empty(Changes());

        // Taken before the move, because PlaceOf reads the current position.
        var before = PlaceOf(lantern);
        lantern.Node.Rect!.Position = new Vector2(-300, -600);
        var changes = Changes();
        Assert.Contains(changes, part => part.Holds(before));
        Assert.Contains(changes, part => part.Holds(PlaceOf(lantern)));
        // Two places of 60 x 60 are 7200 pixels, well below the limit of 41472, so painting the
        // whole screen would fail.
        Assert.True(changes.Sum(static part => part.Area) < Width * Height / 50);
    }

    [Fact]
    public void What_lies_behind_an_opaque_plate_needs_no_painting_until_the_plate_goes()
    {
        var lantern = Show(Vector2.Zero, new Vector2(60, 60));
        var plate = Show(Vector2.Zero, new Vector2(600, 600));
        Changes();

        // The later plate lies in front and reaches 300 to each side, so the lantern stays covered
        // at 10 to 70.
        lantern.Node.Rect!.Position = new Vector2(40, 0);
        Assert.Empty(Changes());

        plate.Color = Color.White.WithAlpha(0.5f);
        Assert.Contains(Changes(), part => part.Holds(PlaceOf(plate)));
        lantern.Node.Rect!.Position = Vector2.Zero;
        Assert.NotEmpty(Changes());

        plate.Node.Active = false;
        Assert.Contains(Changes(), part => part.Holds(PlaceOf(plate)));
    }

    List<PixelRect> Changes()
    {
        game.Frame();
        list.Update(game.App);
        return [.. painted.Update(Width, Height)];
    }

    Plate Show(Vector2 place, Vector2 size)
    {
        var node = Node.WithRect("Plate");
        (node.Rect!.SizeDelta, node.Rect.Position) = (size, place);
        canvas.Add(node);
        var plate = node.AddComponent<Plate>();
        plate.Size = size;
        return plate;
    }

    /// <summary>
    /// Positions count from the screen centre with y upwards, while pixels count from the top left.
    /// A plate of 60 at (-300, 600) covers x 210 to 270 and y 330 to 390.
    /// </summary>
    static PixelRect PlaceOf(Plate plate)
    {
        var (middle, reach) = (plate.Node.Rect!.Position, plate.Size / 2);
        return new((int)(Width / 2 + middle.X - reach.X), (int)(Height / 2 - middle.Y - reach.Y), (int)(Width / 2 + middle.X + reach.X), (int)(Height / 2 - middle.Y + reach.Y));
    }

    sealed class Plate : Graphic
    {
        public Vector2 Size { get; set; }

        protected override void Fill(Mesh mesh, Atlas atlas) => mesh.Add(-Size / 2, Size / 2, atlas.Solid, Color);
    }
}
