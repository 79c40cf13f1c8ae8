namespace Lantern.Game.Look;

public static partial class Blocks
{
    const float WindowWidth = 900;

    /// <summary>
    /// A framed window over a veil, with its blocks in a column below the title. The close button hides its view. If the window is too high for the
    /// screen, blocks with <see cref="Fluent.GrowY"/>, such as a scrolling list, shrink.
    /// </summary>
    public static WindowRoot Window(string title, params Node[] blocks)
    {
        var window = Frame(title, blocks, Theme.Veil);
        window.Frame.Background(Theme.Window).Pin(0.5f, 0.5f).Width(WindowWidth);
        UiRoot.GetInstance().height.Bind(window, height => window.Frame.MaxHeight = height - 2 * Theme.Margin);
        window.Frame.Node.GetComponent<StackLayout>()!.Padding(new Insets(40, 24, 40, 48));
        return window;
    }

    /// <summary>Like <see cref="Window"/>, but fills the screen.</summary>
    public static WindowRoot Page(string title, params Node[] blocks)
    {
        var page = Frame(title, blocks, Theme.Page);
        page.Frame.Stretch().Node.GetComponent<StackLayout>()!.Padding(new Insets(Theme.Margin));
        return page;
    }

    static WindowRoot Frame(string title, Node[] blocks, PanelStyle background)
    {
        var titleLabel = Title(title);
        var header = Layer(titleLabel.Stretch(new Insets(Theme.TouchSize, 0))).Height(64);
        var content = Column(blocks).Spacing(Theme.LargeGap).GrowY();
        var frame = Column(header, content).Named("Frame");
        var root = Layer(frame).Background(background).Stretch().Named("Window").Node.AddComponent<WindowRoot>();
        var close = IconButton("cross", () => root.Node.GetComponentInParent<IClosable>()?.Hide()).ClosesView().Pin(1, 1, -12, -12);
        close.Node.SetParent(frame);
        root.Frame = frame.Node.Rect!;
        root.Content = content.Node.Rect!;
        root.Title = titleLabel;
        root.CloseButton = close;
        return root;
    }
}
