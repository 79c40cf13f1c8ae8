using Lantern.Engine.Animation;

namespace Lantern.Game.Look;

/// <summary>The root of a <see cref="Blocks.Window"/>: the veil over what lies behind, and the frame in its middle.</summary>
public sealed class WindowRoot : Component
{
    static readonly int closingFrame = App.NewSlot();

    Button? surroundings;

    /// <summary>The window itself, without the veil.</summary>
    public Rect Frame { get; internal set; } = null!;

    /// <summary>The column with the view's own blocks.</summary>
    public Rect Content { get; internal set; } = null!;

    public Label Title { get; internal set; } = null!;
    public Button CloseButton { get; internal set; } = null!;

    /// <summary>Returns the title and the close button, so that the view can assign its fields within the layout.</summary>
    public WindowRoot With(out Label title, out Button closeButton)
    {
        title = Title;
        closeButton = CloseButton;
        return this;
    }

    /// <summary>Shows another block instead of the title.</summary>
    public WindowRoot WithHeader(Component header)
    {
        Title.Node.Active = false;
        var titleArea = Title.Node.Parent!.Rect!;
        header.Node.SetParent(titleArea);
        header.Stretch(new Insets(0, 0, Theme.TouchSize, 0));
        titleArea.Height = header.Node.Rect!.Height;
        return this;
    }

    /// <summary>Adds an icon for what the window is about, on the left of the title.</summary>
    public WindowRoot WithIcon(out ItemSlot icon)
    {
        icon = Blocks.ItemSlot(64);
        icon.Pin(0, 0.5f).Node.SetParent(Title.Node.Parent!);
        return this;
    }

    public WindowRoot WithoutCloseButton()
    {
        CloseButton.Node.Active = false;
        return this;
    }

    /// <summary>Also closes the view when the player taps beside the window.</summary>
    public WindowRoot ClosesByTapBeside()
    {
        surroundings = Blocks.Layer().Stretch().Node.AddComponent<Button>().ClosesView();
        surroundings.AddListener(CloseButton.Click);
        surroundings.Node.SetParent(Node);
        surroundings.Node.MoveToBack();
        return this;
    }

    /// <summary>Sets the width, in canvas units.</summary>
    public WindowRoot WithWidth(float width)
    {
        Frame.Width = width;
        return this;
    }

    /// <summary>Fades in the veil, unless the window replaces one that has just closed: what lies behind them would light up for a moment.</summary>
    protected override void OnEnable()
    {
        Frame.PlayOpening();
        surroundings?.WaitForAnswer(Blocks.TimeToRead);
        var veil = GetComponent<Panel>()!;
        if (App.Slot(closingFrame) is not int frame || frame != App.Clock.FrameCount)
            this.Tween(0.18f, t => veil.Color = Color.White.WithAlpha(t));
    }

    protected override void OnDisable() => App.Slot(closingFrame) = App.Clock.FrameCount;
}
