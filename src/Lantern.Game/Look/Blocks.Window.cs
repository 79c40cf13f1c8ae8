using Lantern.Engine;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;
using Lantern.Engine.Widgets;

namespace Lantern.Game.Look;

public static partial class Blocks
{
    const float WindowWidth = 900, LargestWindowHeight = 1640;

    /// <summary>
    /// A framed window over a veil, its blocks in a column below the title. The cross hides the view that it belongs to;
    /// a window too high for the screen takes the room from the blocks that grow, such as a scrolling list.
    /// </summary>
    public static WindowFrame Window(string title, params Node[] blocks)
    {
        var titleLabel = Title(title);
        var content = Column(blocks).Spacing(Theme.LargeGap).GrowY();
        var head = Layer(titleLabel.Stretch(new Insets(Theme.TouchSize, 0))).Height(64);
        var frame = Column(head, content).On(Theme.Window).Padding(new Insets(40, 24, 40, 48)).Named("Frame");
        frame.Pin(0.5f, 0.5f).Width(WindowWidth).Node.Rect!.MaxHeight = LargestWindowHeight;
        var root = Layer(frame).On(Theme.Veil).Stretch().Named("Window").Node.AddComponent<WindowFrame>();
        var close = IconButton("cross", () => root.Node.GetComponentInParent<IClosable>()?.Hide()).Pin(1, 1, -12, -12);
        close.Node.SetParent(frame);
        root.Frame = frame.Node.Rect!;
        root.Content = content.Node.Rect!;
        root.Title = titleLabel;
        root.CloseButton = close;
        return root;
    }
}
