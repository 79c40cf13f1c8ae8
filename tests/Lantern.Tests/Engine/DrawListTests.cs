/*
 * Checks what DrawList produces from a scene: order, clipping, vertices and its version number.
 * Tests build a small scene of plates, and Draw runs a frame, updates the list and reads each
 * plate's number back from the red value of its quad. A plate missing from the result was
 * therefore not drawn at all. The scene, the canvas and the list live for one test, so later steps
 * of a test build on what the earlier ones left behind.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public sealed class DrawListTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly DrawList list = new(new Atlas());
    readonly Node canvas;

    public DrawListTests() => canvas = game.Scene.Add<Canvas>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void World_is_drawn_behind_the_canvas_and_sorted_by_32_bit_order_numbers()
    {
        AddCamera();
        Show(canvas, 1);
        var covered = Show(canvas, 2);
        Show(canvas, 3);
        Show(game.Scene, 4).Order = int.MaxValue;
        Show(game.Scene, 5).Order = 70000;
        Show(game.Scene, 6).Order = int.MinValue;
        Show(game.Scene, 7).Order = 70000;
        // Order numbers sort the world first: the smallest value, then the two at 70000 in scene
        // order, then the largest. 70000 doesn't fit in 16 bits, so a shortened sort key would
        // show up here. The canvas follows in child order.
        Assert.Equal([6, 5, 7, 4, 1, 2, 3], Draw());

        covered.Node.MoveToFront();
        Assert.Equal([6, 5, 7, 4, 1, 3, 2], Draw());
    }

    [Fact]
    public void World_layers_are_only_drawn_where_a_camera_shows_them()
    {
        Show(game.Scene, 1);
        var map = new Node("Map");
        map.Attach(new WorldLayer { Number = 1 });
        game.Scene.Add(map);
        Show(map, 2);
        Show(canvas, 3);
        // Without a camera nothing of the world appears, while the canvas needs none.
        Assert.Equal([3], Draw());

        AddCamera();
        // This camera shows layer 0 only, so plate 2 under the layer 1 node stays hidden.
        Assert.Equal([1, 3], Draw());

        var window = Node.WithRect("Window");
        canvas.Add(window);
        window.AddComponent<WorldView>().Camera = AddCamera(layer: 1);
        Show(canvas, 4);
        // A WorldView draws its camera's layer at its own place among the canvas children, here
        // between plates 3 and 4.
        Assert.Equal([1, 3, 2, 4], Draw());
    }

    [Fact]
    public void Graphics_outside_their_clip_are_not_drawn()
    {
        var frame = AddRect(canvas, new Vector2(0, 0), new Vector2(200, 100));
        frame.AddComponent<ClipToRect>();
        var inner = AddRect(frame, new Vector2(90, 0), new Vector2(100, 100));
        inner.AddComponent<ClipToRect>();
        Show(AddRect(inner, new Vector2(0, 0), new Vector2(50, 50)), 1);
        var outside = AddRect(inner, new Vector2(0, 500), new Vector2(50, 50));
        Show(outside, 2);
        Show(canvas, 3);
        Assert.Equal([1, 3], Draw());
        // Nested clips intersect. The frame covers x 440 to 640 and the inner rectangle 580 to
        // 680, which leaves 580 to 640. Plate 3 has no clip and gets the whole screen.
        Assert.Equal([new PixelRect(580, 910, 640, 1010), new PixelRect(0, 0, 1080, 1920)], list.Batches.Select(batch => batch.Clip));

        outside.Rect!.Position = Vector2.Zero;
        Assert.Equal([1, 2, 3], Draw());
    }

    [Fact]
    public void Mesh_is_refilled_on_a_change_of_size_but_not_of_position()
    {
        var plate = Show(canvas, 1);
        Show(canvas, 2);
        Draw();

        // The centre is at 540, so the exact place would be 640.4. The vertex lands on the whole
        // pixel 640, and the move needs no new Fill.
        plate.Node.LocalPosition = new Vector3(100.4f, 0, 0);
        list.Update(game.App);
        Assert.Equal(640, list.Vertices[0].Position.X);
        Assert.Equal(1, plate.FillCount);

        plate.Node.Rect!.SizeDelta = new Vector2(20, 20);
        Draw();
        Assert.Equal(2, plate.FillCount);

        // Fill ignores Color here, so the missing quad shows that the list skips a graphic with
        // alpha 0.
        plate.Color = plate.Color.WithAlpha(0);
        Assert.Equal([2], Draw());
        plate.Enabled = false;
        plate.Color = Color.White;
        Assert.Equal([2], Draw());
    }

    [Fact]
    public void Version_changes_exactly_when_something_visible_changes()
    {
        var camera = AddCamera();
        var frame = AddRect(canvas, new Vector2(0, 0), new Vector2(200, 100));
        frame.AddComponent<ClipToRect>();
        var plate = Show(AddRect(frame, Vector2.Zero, new Vector2(50, 50)), 1);
        var worldPlate = Show(game.Scene, 2);
        // The first update always counts as a change because the list was empty. The second one,
        // with nothing touched, must not.
        Assert.True(ChangesVersion(() => { }));
        Assert.False(ChangesVersion(() => { }));

        Assert.True(ChangesVersion(() => worldPlate.Node.LocalPosition += Vector3.UnitX));
        Assert.True(ChangesVersion(() => camera.Node.LocalPosition += Vector3.UnitX));
        Assert.True(ChangesVersion(() => frame.Rect!.SizeDelta = new Vector2(100, 100)));
        Assert.True(ChangesVersion(() => plate.Color = Color.Black));
        Assert.True(ChangesVersion(() => worldPlate.Order = 1));
        Assert.True(ChangesVersion(() => plate.Node.Active = false));
        // The plate was hidden in the step before, so moving it changes nothing on screen.
        Assert.False(ChangesVersion(() => plate.Node.LocalPosition += Vector3.UnitX));
    }

    [Fact]
    public void Vertices_stay_correct_when_other_graphics_are_shown_or_hidden()
    {
        var first = Show(canvas, 1);
        var laterPlates = new[] { Show(canvas, 2), Show(canvas, 3) };
        laterPlates[0].Node.Rect!.Position = new Vector2(100, 0);
        Draw();
        var before = Corners(1);

        // Hiding the first plate moves the quad of plate 2 from index 1 to index 0. Its vertices
        // must move along unchanged.
        first.Node.Active = false;
        Assert.Equal([2, 3], Draw());
        Assert.Equal(before, Corners(0));
        laterPlates[0].Node.Active = false;
        Draw();
        // Shown again and moved within the same frame: the old vertices must not be reused, so x
        // grows by 100.
        first.Node.Active = laterPlates[0].Node.Active = true;
        laterPlates[0].Node.Rect!.Position = new Vector2(200, 0);
        Assert.Equal([1, 2, 3], Draw());
        Assert.Equal(before[0].Position.X + 100, Corners(1)[0].Position.X);

        // A quad has four consecutive vertices. The range copies them, so the earlier state can be
        // compared after later updates.
        Vertex[] Corners(int quad) => list.Vertices[(quad * 4)..(quad * 4 + 4)];
    }

    /// <summary>
    /// With borders "gone" takes 22 rows and each region of the pair 30. 82 rows exceed the page of
    /// 64, so the atlas starts over at "second" and the coordinates just stored for "first" are
    /// outdated. Filling once more needs 60 rows and fits.
    /// </summary>
    [Fact]
    public void Mesh_is_refilled_if_the_atlas_starts_over_meanwhile()
    {
        var atlas = new Atlas(64, maxPages: 1);
        atlas.Get("gone", 60, 20, static (_, _) => { });
        canvas.Add<RegionPair>();
        var picture = new DrawList(atlas);
        game.Frame();
        picture.Update(game.App);
        Assert.Equal(1, atlas.Generation);
        // Vertex 0 is the lower left corner. Texture rows run downwards, so it carries the larger
        // V.
        Assert.Equal(atlas.Get("first", 60, 28, static (_, _) => { }).UvMax.Y, picture.Vertices[0].Uv.Y);
    }

    [Fact]
    public void Sprite_is_coloured_by_the_global_light_and_the_tint_of_its_parent()
    {
        AddCamera();
        var light = game.Scene.AddComponent<GlobalLight>();
        light.Color = new Color(1, 0.5f, 0);
        var figure = new Node("Actor");
        game.Scene.Add(figure);
        var body = new Node("Body");
        figure.Add(body);
        body.AddComponent<SpriteView>().Sprite = new Sprite("dot", 10, 10, static _ => { });
        Draw();
        // Packed as alpha, blue, green, red from the highest byte down: the light's green of 0.5
        // becomes 80 and its blue becomes 00.
        Assert.Equal(0xFF0080FFu, list.Vertices[0].Color);

        figure.Pose = Pose.Rest with { Tint = new Color(1, 1, 1, 0.5f) };
        Draw();
        // An alpha of 0.5 on the parent halves all channels, since colours are premultiplied: red
        // FF to 80, green 80 to 40.
        Assert.Equal(0x80004080u, list.Vertices[0].Color);
    }

    Camera AddCamera(int layer = 0)
    {
        var camera = new Camera { Layer = layer };
        var node = new Node("Camera");
        node.Attach(camera);
        game.Scene.Add(node);
        return camera;
    }

    static Node AddRect(Node parent, Vector2 position, Vector2 size)
    {
        var node = Node.WithRect("Frame");
        node.Rect!.Position = position;
        node.Rect.SizeDelta = size;
        parent.Add(node);
        return node;
    }

    /// <summary>
    /// Under a parent with a rectangle, such as the canvas, the plate gets a 10 x 10 rectangle.
    /// Anywhere else it becomes a plain world node.
    /// </summary>
    static Plate Show(Node parent, int number)
    {
        var node = parent.Rect is null ? new Node("Plate") : AddRect(parent, Vector2.Zero, new Vector2(10, 10));
        parent.Add(node);
        var plate = node.AddComponent<Plate>();
        plate.Number = number;
        return plate;
    }

    /// <summary>
    /// Includes a whole frame and update, so the version is compared only after the change has
    /// reached the list.
    /// </summary>
    bool ChangesVersion(Action change)
    {
        var before = list.Version;
        change();
        Draw();
        return list.Version != before;
    }

    /// <summary>Runs a frame and returns the numbers of the drawn plates, from back to front.</summary>
    List<int> Draw()
    {
        game.Frame();
        list.Update(game.App);
        // Only the first QuadCount quads count. Red is the lowest byte, so Number / 255 comes back
        // as the number.
        return [.. Enumerable.Range(0, list.QuadCount).Select(quad => (int)(list.Vertices[quad * 4].Color & 255))];
    }

    /// <summary>Draws two atlas regions that fit on one page only if nothing else is on it.</summary>
    sealed class RegionPair : Graphic
    {
        protected override void Fill(Mesh mesh, Atlas atlas)
        {
            mesh.Add(Vector2.Zero, Vector2.One, atlas.Get("first", 60, 28, static (_, _) => { }), Color);
            mesh.Add(Vector2.Zero, Vector2.One, atlas.Get("second", 60, 28, static (_, _) => { }), Color);
        }
    }

    /// <summary>Draws a quad whose red value is its number.</summary>
    sealed class Plate : Graphic
    {
        /// <summary>
        /// Must stay within 0 to 255 to survive the trip through a colour byte.
        /// </summary>
        public int Number { get; set; }
        public int FillCount { get; private set; }

        protected override void Fill(Mesh mesh, Atlas atlas)
        {
            FillCount++;
            mesh.Add(Vector2.Zero, Vector2.One, atlas.Solid, new Color(Number / 255f, 0, 0));
        }
    }
}
