using System.Numerics;

namespace Lantern.Game.Look;

/// <summary>
/// What views are built of, imported with "using static". Each block returns the component that the view works with, so
/// that its fields are assigned where the layout is written. Texts are Chinese and shown in the display language.
/// </summary>
public static partial class Blocks
{
    /// <summary>From left to right, each as wide as it likes. A row of nothing but buttons shares its width among them.</summary>
    public static StackLayout Row(params Node[] children)
    {
        var row = Stack("Row", isVertical: false, children);
        row.Align = Align.Center;
        if (children.Length > 0 && Array.TrueForAll(children, static child => child.GetComponent<Button>() is not null))
            foreach (var child in children)
                child.Rect!.Grow = child.Rect.Grow with { X = 1 };
        return row;
    }

    /// <summary>From top to bottom, each as wide as the column.</summary>
    public static StackLayout Column(params Node[] children) => Stack("Column", isVertical: true, children);

    /// <summary>Cells of one height that share the width.</summary>
    public static GridLayout Grid(int columns, float cellHeight, params Node[] children)
    {
        var grid = Box("Grid", children).AddComponent<GridLayout>();
        grid.Columns = columns;
        grid.CellSize = new Vector2(0, cellHeight);
        grid.Spacing = new Vector2(Theme.SmallGap);
        return grid;
    }

    /// <summary>Children that lie over each other or hang on its edges; see <see cref="Fluent.Pin"/> and <see cref="Fluent.Stretch"/>.</summary>
    public static Rect Layer(params Node[] children) => Box("Layer", children).Rect!;

    /// <summary>Takes the room that is left.</summary>
    public static Rect Spacer()
    {
        var rect = Box("Spacer").Rect!;
        rect.Grow = Vector2.One;
        return rect;
    }

    /// <summary>An empty place of this size.</summary>
    public static Rect Spacer(float size) => Box("Spacer").Rect!.Size(size, size);

    public static Panel Divider()
    {
        var line = Box("Divider").AddComponent<Panel>();
        line.Style = new PanelStyle { Fill = Theme.Line };
        line.CatchesPointer = false;
        return line.Height(2);
    }

    /// <summary>A column on a ground of its own.</summary>
    public static StackLayout Card(params Node[] children) =>
        Column(children).Spacing(Theme.SmallGap).Padding(new Insets(Theme.Margin, Theme.Gap)).On(Theme.Card);

    /// <summary>As high as its content while there is room for that, else a window onto it.</summary>
    public static ScrollView Scroll(Node content)
    {
        var view = Box("Scroll", content).AddComponent<ScrollView>().Clipped();
        view.Content = content.Rect;
        var mark = Box("ScrollMark");
        mark.SetParent(view);
        mark.AddComponent<ScrollMark>().Follow(view);
        return view.GrowY();
    }

    /// <summary>What comes and goes in it from second to second moves nothing around it: it grows, and shrinks no more until it is closed.</summary>
    public static ScrollView KeepsRoom(this ScrollView view)
    {
        view.Node.AddComponent<KeptRoom>();
        return view;
    }

    /// <summary>All that scrolls in there goes back to its top.</summary>
    public static void ScrollUp(this Node place)
    {
        if (place.GetComponent<ScrollView>() is { } view)
            view.VerticalPosition = 1;
        foreach (var child in place.Children)
            child.ScrollUp();
    }

    /// <summary>
    /// The player has chosen what the list shows, such as another page: that is read from its top. The list stands beside the block with which
    /// he chooses, or beside the row which that is in.
    /// </summary>
    internal static void ScrollUpBeside(this Component choice)
    {
        var isFound = false;
        for (var place = choice.Node.Parent; place is not null && !isFound; place = place.Parent)
            foreach (var part in place.Children)
                if (part.GetComponent<ScrollView>() is { IsShown: true } list)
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
