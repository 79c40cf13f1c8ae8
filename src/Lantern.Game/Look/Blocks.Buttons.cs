namespace Lantern.Game.Look;

public static partial class Blocks
{
    /// <summary>Seconds for which buttons stay disabled after something new appears, so that an accidental tap doesn't close it unread.</summary>
    public const float TimeToRead = 0.5f;

    /// <summary>Seconds in which even a distant server should answer. Until then, a costly request can't be repeated.</summary>
    public const float TimeToAnswer = 3;

    /// <summary>Width of the invisible border around the disc of an <see cref="IconButton(Image, Action?)"/>.</summary>
    public const float IconButtonInset = (Theme.TouchSize - DiscSize) / 2;

    const float DiscSize = 60;

    public static Button Button(string source, Action? onClick = null) => Button(Text(source), onClick);

    /// <summary>A button with any content. A label becomes its caption.</summary>
    public static Button Button(Node content, Action? onClick = null) => Pressable(content, onClick, Theme.Button, Theme.Paper);

    /// <summary>The main button, one per window.</summary>
    public static Button PrimaryButton(string source, Action? onClick = null) => PrimaryButton(Text(source), onClick);

    /// <summary>The main button, one per window.</summary>
    public static Button PrimaryButton(Node content, Action? onClick = null) => Pressable(content, onClick, Theme.PrimaryButton, Theme.Ink);

    /// <summary>A small round button. Its touch area is as large as that of other buttons.</summary>
    public static Button IconButton(string icon, Action? onClick = null) => IconButton(Icon(icon, 38, Theme.Paper), onClick);

    /// <summary>A small round button. Its touch area is as large as that of other buttons.</summary>
    public static Button IconButton(Image icon, Action? onClick = null)
    {
        var disc = Layer(icon.Pin(0.5f, 0.5f)).Background(Theme.Button with { Radius = 999 }).Size(DiscSize, DiscSize).Pin(0.5f, 0.5f);
        return Pressable(Layer(disc).Size(Theme.TouchSize, Theme.TouchSize).Named("IconButton"), onClick);
    }

    /// <summary>Golden text that can be pressed, for rarely used functions.</summary>
    public static Button Link(string source, Action? onClick = null) =>
        Pressable(Row(Text(source, Theme.BodyText, Theme.Gold).OneLine()).Height(Theme.TouchSize).Named("Link"), onClick);

    /// <summary>A menu button: an icon with its name below.</summary>
    public static Button Tile(string icon, string source, Action? onClick = null) => Tile(Icon(icon, 52), Text(source), onClick);

    public static Button Tile(Image icon, Label name, Action? onClick = null) => Button(
        Column(icon, name.Centered().OneLine()).Spacing(2).Aligned(Align.Center, Align.Center).Padding(Theme.SmallGap), onClick);

    /// <summary>A round button on the edge of the stage for a current event, with a time or a number on its lower edge.</summary>
    public static Button StageButton(string icon, Color color, Label text, Action open)
    {
        text.Bold().Centered().OneLine().Outlined();
        text.FontSize = Theme.SmallText;
        var disc = Layer(Icon(icon, 44, color).Pin(0.5f, 0.5f))
            .Background(Theme.Glass with { Border = color, BorderWidth = 3, Radius = 999 }).Size(72, 72).Pin(0.5f, 1);
        return Pressable(Layer(disc, text.Pin(0.5f, 0)).Size(Theme.TouchSize, Theme.TouchSize).Named("StageButton"), open);
    }

    /// <summary>Colours the icon red, for a button that removes something.</summary>
    public static Button Destructive(this Button tile)
    {
        tile.Node.GetComponentInChildren<Image>()!.Color = Theme.Cinnabar;
        return tile;
    }

    /// <summary>
    /// Marks a button that closes its view. A quick second tap may also close the view behind it, but presses nothing else there.
    /// </summary>
    public static Button ClosesView(this Button button)
    {
        button.IsCloseButton = true;
        return button;
    }

    /// <summary>
    /// Disables the control until <see cref="StopWaitingForAnswer"/> is called or the time is over, even if <see cref="Control.Interactable"/> is set meanwhile.
    /// </summary>
    public static void WaitForAnswer(this Control button, float seconds = TimeToAnswer)
    {
        button.IsWaitingForAnswer = true;
        Later(seconds, () => button.IsWaitingForAnswer = false, button);
    }

    /// <summary>Disables the button for a while after each tap, so that a second tap doesn't repeat the request.</summary>
    public static Button PausesAfterTap(this Button button)
    {
        button.AddListener(() => button.WaitForAnswer());
        return button;
    }

    /// <summary>
    /// Enables the button again after the server's answer. The second of two quick taps is still ignored, because the button may now do something else.
    /// </summary>
    public static void StopWaitingForAnswer(this Control button)
    {
        if (!button.IsWaitingForAnswer)
            return;
        button.IsWaitingForAnswer = false;
        button.IgnoreSecondTap();
    }

    /// <summary>Repeats the click while the button is held, for buttons that count up or down.</summary>
    public static Button Repeating(this Button button)
    {
        const float Interval = 0.06f;
        button.AddListener(PlayTapSound);
        return button.WhenHeld(Repeat);

        void Repeat()
        {
            if (!button.IsPressed || !button.Interactable)
                return;
            // Releasing the button must not click once more.
            App.Current.Pointer.SuppressClick();
            button.Click();
            Later(Interval, Repeat, button);
        }
    }

    /// <summary>Runs an action instead of a click when the button is held for a while.</summary>
    public static Button OnLongPress(this Button button, Action onHeld) => button.WhenHeld(() =>
    {
        App.Current.Pointer.CancelPress();
        onHeld();
    });

    static Button WhenHeld(this Button button, Action onHeld)
    {
        const float HoldTime = 0.4f;
        button.StateChanged += () =>
        {
            if (button.IsPressed)
                Later(HoldTime, () => { if (button.IsPressed) onHeld(); }, button);
        };
        return button;
    }

    static Button Pressable(Node content, Action? onClick, PanelStyle background, Color textColor)
    {
        var frame = Row(content.Rect!.GrowX()).Aligned(Align.Center, Align.Center).Background(background).Named("Button");
        if (content.GetComponent<Label>() is { } caption)
        {
            caption.Bold().Centered().OneLine().Color = textColor;
            caption.FontSize = Theme.ButtonText;
            frame.Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize);
        }
        return Pressable(frame, onClick);
    }

    /// <summary>Makes any block a button, without adding a background.</summary>
    public static Button Pressable(Node node, Action? onClick)
    {
        var button = node.AddComponent<Button>();
        node.AddComponent<PressEffect>().Init(button);
        if (onClick is not null)
            button.AddListener(onClick);
        return button;
    }
}
