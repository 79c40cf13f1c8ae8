using System.Numerics;

namespace Lantern.Game.Look;

/// <summary>
/// The blocks that views are built of, imported with "using static". Each method returns the component that the view works with, so that the view can
/// assign its fields within the layout. Texts are given in Chinese and shown in the display language.
/// </summary>
public static partial class Blocks
{
    /// <summary>Arranges blocks from left to right, each in its own width. A row that contains only buttons divides its width between them.</summary>
    public static StackLayout Row(params Node[] children)
    {
        var row = Stack("Row", isVertical: false, children);
        row.Align = Align.Center;
        if (children.Length > 0 && Array.TrueForAll(children, static child => child.GetComponent<Button>() is not null))
            foreach (var child in children)
                child.Rect!.Grow = child.Rect.Grow with { X = 1 };
        return row;
    }

    /// <summary>Arranges blocks from top to bottom, each as wide as the column.</summary>
    public static StackLayout Column(params Node[] children) => Stack("Column", isVertical: true, children);

    /// <summary>Arranges blocks in cells of one height that share the width evenly.</summary>
    public static GridLayout Grid(int columns, float cellHeight, params Node[] children)
    {
        var grid = Box("Grid", children).AddComponent<GridLayout>();
        grid.Columns = columns;
        grid.CellSize = new Vector2(0, cellHeight);
        grid.Spacing = new Vector2(Theme.SmallGap);
        return grid;
    }

    /// <summary>Arranges buttons like <see cref="Grid"/>, but spreads them evenly, so that none is left alone in the last row.</summary>
    public static GridLayout ButtonGrid(int columns, float height, params Node[] buttons)
    {
        var grid = Grid(columns, height, buttons);
        grid.FillsRows = true;
        return grid;
    }

    /// <summary>Puts blocks on top of each other or at the edges; see <see cref="Fluent.Pin"/> and <see cref="Fluent.Stretch"/>.</summary>
    public static Rect Layer(params Node[] children) => Box("Layer", children).Rect!;

    /// <summary>Fills the remaining space of a row or column.</summary>
    public static Rect Spacer()
    {
        var rect = Box("Spacer").Rect!;
        rect.Grow = Vector2.One;
        return rect;
    }

    /// <summary>Leaves a square of this size empty.</summary>
    public static Rect Spacer(float size) => Box("Spacer").Rect!.Size(size, size);

    public static Panel Divider()
    {
        var line = Box("Divider").AddComponent<Panel>();
        line.Style = new PanelStyle { Fill = Theme.Line };
        line.CatchesPointer = false;
        return line.Height(2);
    }

    /// <summary>A column with a background.</summary>
    public static StackLayout Card(params Node[] children) =>
        Column(children).Spacing(Theme.SmallGap).Padding(new Insets(Theme.Margin, Theme.Gap)).Background(Theme.Card);

    /// <summary>Makes a block scrollable. The scroll view is as high as its content if there is enough space. If not, it shows a part of the content.</summary>
    public static ScrollView Scroll(Node content)
    {
        var view = Box("Scroll", content).AddComponent<ScrollView>().Clipped();
        view.Content = content.Rect;
        var mark = Box("ScrollMark");
        mark.SetParent(view);
        mark.AddComponent<ScrollMark>().Init(view);
        return view.GrowY();
    }

    /// <summary>Keeps the scroll view from shrinking while it is open, so that rows that appear and disappear don't move the blocks around it.</summary>
    public static ScrollView NeverShrinks(this ScrollView view)
    {
        view.Node.AddComponent<KeptHeight>();
        return view;
    }

    /// <summary>Scrolls everything in this node to its top.</summary>
    public static void ScrollUp(this Node node)
    {
        if (node.GetComponent<ScrollView>() is { } view)
            view.VerticalPosition = 1;
        foreach (var child in node.Children)
            child.ScrollUp();
    }

    /// <summary>
    /// Scrolls a list to its top because the player has chosen what it shows, such as another page. The list is a sibling of the block with the choice,
    /// or of one of its parents.
    /// </summary>
    internal static void ScrollUpBeside(this Component choice)
    {
        var isFound = false;
        for (var parent = choice.Node.Parent; parent is not null && !isFound; parent = parent.Parent)
            foreach (var sibling in parent.Children)
                if (sibling.GetComponent<ScrollView>() is { IsShown: true } list)
                    (list.VerticalPosition, isFound) = (1, true);
    }

    static StackLayout Stack(string name, bool isVertical, Node[] children)
    {
        var stack = Box(name, children).AddComponent<StackLayout>();
        stack.IsVertical = isVertical;
        stack.Spacing = Theme.Gap;
        return stack;
    }

    static Node Box(string name, params ReadOnlySpan<Node> children)
    {
        var node = Node.WithRect(name);
        foreach (var child in children)
            child.SetParent(node);
        return node;
    }
}
