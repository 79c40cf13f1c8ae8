/*
 * Builds small node trees in a headless scene and compares the sizes and positions that layouts
 * give them with numbers worked out by hand. A change to a tree shows in the results only after
 * the next Rebuild, so the tests call it before each round of checks. Positions count from the
 * centre of the parent with Y upwards, so the top of a canvas 300 high is at 150.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public class LayoutTests
{
    /// <summary>
    /// A null width or height leaves that side to the layout or the content, while 0 is a given
    /// size.
    /// </summary>
    static Rect Box(Node parent, float? width = null, float? height = null, float grow = 0)
    {
        var node = Node.WithRect("box");
        node.SetParent(parent);
        node.Rect!.Width = width;
        node.Rect.Height = height;
        node.Rect.Grow = new Vector2(grow, 0);
        return node.Rect;
    }

    static Node Canvas(HeadlessApp game, float width, float height)
    {
        var canvas = Node.WithRect("canvas");
        canvas.SetParent(game.Scene);
        canvas.Rect!.Resize(new Vector2(width, height));
        return canvas;
    }

    /// <summary>
    /// Three columns share 260 - 2 * 10 = 240, which makes 80 each. With FillsRows the four cells
    /// form two rows of two, and (260 - 10) / 2 = 125.
    /// </summary>
    [Theory]
    [InlineData(false, "80 80 80 80")]
    [InlineData(true, "125 125 125 125")]
    public void Grid_can_fill_all_its_rows(bool fillsRows, string widths)
    {
        using var game = new HeadlessApp();
        var canvas = Canvas(game, 260, 300);
        var grid = canvas.AddComponent<GridLayout>();
        (grid.Columns, grid.Spacing, grid.FillsRows) = (3, new Vector2(10), fillsRows);
        var cells = Enumerable.Range(0, 4).Select(_ => Box(canvas)).ToList();
        canvas.Rect!.Rebuild();
        Assert.Equal(widths, string.Join(' ', cells.Select(static cell => $"{cell.Size.X:0}")));
        Assert.Equal(2, cells.Select(static cell => cell.Node.LocalPosition.Y).Distinct().Count());
    }

    [Fact]
    public void Row_gives_spare_width_to_growing_children_and_column_fits_its_content()
    {
        using var game = new HeadlessApp();
        var canvas = Canvas(game, 400, 300);
        var column = canvas.AddComponent<StackLayout>();
        column.IsVertical = true;
        column.Padding = 10;
        column.Spacing = 5;
        var row = Node.WithRect("row");
        row.SetParent(canvas);
        row.AddComponent<StackLayout>().Spacing = 20;
        var left = Box(row, 60, 40);
        var right = Box(row, 0, 70, grow: 1);
        var below = Box(canvas, 100, 30);

        canvas.Rect!.Rebuild();
        // The padding leaves 400 - 2 * 10 = 380, and the tallest child gives the height 70, to
        // which the left box is stretched. The right box takes 380 - 60 - 20 = 300.
        Assert.Equal(new Vector2(380, 70), row.Rect!.Size);
        Assert.Equal(new Vector2(60, 70), left.Size);
        Assert.Equal(new Vector2(300, 70), right.Size);
        Assert.Equal(300 / 2 - 10 - 70 - 5 - 15, below.Node.LocalPosition.Y);

        left.Height = 90;
        canvas.Rect.Rebuild();
        Assert.Equal(90, row.Rect.Size.Y);
        Assert.Equal(300 / 2 - 10 - 90 - 5 - 15, below.Node.LocalPosition.Y);

        // An inactive child takes neither width nor spacing.
        left.Node.Active = false;
        canvas.Rect.Rebuild();
        Assert.Equal(380, right.Size.X);

        // Without a width of its own the box takes the 120 of its sprite, so 380 - 120 - 20 = 240
        // remain. A disabled image gives no width, but its active node still costs the spacing,
        // hence 360.
        var picture = Box(row).Node.AddComponent<Image>();
        picture.Sprite = new Sprite("", 120, 20, _ => { });
        canvas.Rect.Rebuild();
        Assert.Equal(240, right.Size.X);
        picture.Enabled = false;
        canvas.Rect.Rebuild();
        Assert.Equal(360, right.Size.X);
    }

    /// <summary>Long translations wrap instead of overflowing the row. Elements with a fixed width keep it.</summary>
    [Fact]
    public void Texts_shrink_and_wrap_in_a_row_that_is_too_narrow()
    {
        using var game = new HeadlessApp();
        var canvas = Canvas(game, 300, 400);
        Label name = Text("a long name of a thing"), price = Text("more than one word");
        var icon = Icon("", 60);
        var row = Row(icon, name, price).Spacing(10);
        canvas.AddComponent<StackLayout>().IsVertical = true;
        canvas.Add(row);
        canvas.Rect!.Rebuild();
        var (wide, narrow) = (name.Node.Rect!.Size, price.Node.Rect!.Size);
        Assert.Equal(60, icon.Node.Rect!.Size.X);
        // The labels share what the icon and both gaps leave, which is 220.
        Assert.Equal(300 - 60 - 2 * 10, wide.X + narrow.X, 0.01f);
        Assert.True(wide.X > narrow.X, "Who wants more keeps more.");
        Assert.True(row.Node.Rect!.Size.Y > 1.5f * name.FontSize, "They wrap.");
    }

    [Fact]
    public void Hidden_nodes_can_be_measured()
    {
        using var game = new HeadlessApp();
        var dialog = Node.WithRect("dialog");
        dialog.Rect!.AnchorMin = Vector2.Zero;
        dialog.Rect.AnchorMax = Vector2.One;
        dialog.Active = false;
        Canvas(game, 400, 300).Add(dialog);
        dialog.AddComponent<StackLayout>().IsVertical = true;
        var row = Box(dialog, height: 40);
        game.Frame();
        // The row has no width of its own, so the 400 must come from the layout of the stretched
        // dialog, although that is inactive.
        row.Rebuild();
        Assert.Equal(new Vector2(400, 40), row.Size);
    }

    [Fact]
    public void Rectangle_is_sized_and_placed_by_its_anchors()
    {
        using var game = new HeadlessApp();
        var canvas = Canvas(game, 1000, 500);
        var box = Box(canvas);
        box.AnchorMin = new Vector2(0, 1);
        box.AnchorMax = new Vector2(1, 1);
        box.Pivot = new Vector2(0.5f, 1);
        box.SizeDelta = new Vector2(-40, 80);
        box.Position = new Vector2(0, -16);
        canvas.Rect!.Rebuild();
        // The anchors span the full width, so 1000 - 40 = 960, but meet in Y, so the height is the
        // plain 80. The pivot is the top edge, 16 below the canvas top at 250, which gives 234.
        Assert.Equal(new Vector2(960, 80), box.Size);
        Assert.Equal(new Vector3(0, 234, 0), box.Node.LocalPosition);
        // The left edge is at -480, between the two points.
        Assert.True(box.Contains(new Vector2(-479, 155)));
        Assert.False(box.Contains(new Vector2(-481, 155)));
    }
}
