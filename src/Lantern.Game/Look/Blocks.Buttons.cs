namespace Lantern.Game.Look;

public static partial class Blocks
{
    /// <summary>In seconds. What has just been brought can't be risked or thrown away sooner.</summary>
    public const float TimeToRead = 0.5f;

    /// <summary>In seconds. So long a server far away may take: what costs something isn't asked for again before.</summary>
    public const float TimeToAnswer = 3;

    public static Button Button(string source, Action? onClick = null) => Button(Text(source), onClick);

    /// <summary>With any content; a text alone becomes the caption.</summary>
    public static Button Button(Node content, Action? onClick = null) => Press(content, onClick, Theme.Button, Theme.Paper);

    /// <summary>The main button: one a window.</summary>
    public static Button PrimaryButton(string source, Action? onClick = null) => PrimaryButton(Text(source), onClick);

    /// <summary>The main button: one a window.</summary>
    public static Button PrimaryButton(Node content, Action? onClick = null) => Press(content, onClick, Theme.PrimaryButton, Theme.Ink);

    /// <summary>A small round button that is as easy to hit as the others.</summary>
    public static Button IconButton(string icon, Action? onClick = null) => IconButton(Icon(icon, 38, Theme.Paper), onClick);

    /// <summary>A small round button that is as easy to hit as the others.</summary>
    public static Button IconButton(Image icon, Action? onClick = null)
    {
        var disc = Layer(icon.Pin(0.5f, 0.5f)).On(Theme.Button with { Radius = 999 }).Size(60, 60).Pin(0.5f, 0.5f);
        return Press(Layer(disc).Size(Theme.TouchSize, Theme.TouchSize).Named("IconButton"), onClick);
    }

    /// <summary>Golden words that can be pressed, for what few players need.</summary>
    public static Button Link(string source, Action? onClick = null) =>
        Press(Row(Text(source, Theme.BodyText, Theme.Gold).OneLine()).Height(Theme.TouchSize).Named("Link"), onClick);

    /// <summary>An icon with its name below, for menus.</summary>
    public static Button Tile(string icon, string source, Action? onClick = null) => Tile(Icon(icon, 60), Text(source), onClick);

    public static Button Tile(Image icon, Label name, Action? onClick = null) => Button(
        Column(icon, name.Centered().OneLine()).Spacing(2).Aligned(Align.Center, Align.Center).Padding(new Insets(Theme.SmallGap, 4)), onClick);

    /// <summary>Something that is on just now, on the edge of the stage: a round sign with a time or a number at its foot.</summary>
    public static Button StageSign(string icon, Color color, Label text, Action open)
    {
        text.Bold().Centered().OneLine().Outlined();
        text.FontSize = Theme.SmallText;
        var disc = Layer(Icon(icon, 44, color).Pin(0.5f, 0.5f))
            .On(Theme.Glass with { Border = color, BorderWidth = 3, Radius = 999 }).Size(72, 72).Pin(0.5f, 1);
        return Press(Layer(disc, text.Pin(0.5f, 0)).Size(Theme.TouchSize, Theme.TouchSize).Named("StageSign"), open);
    }

    /// <summary>Takes something away: its sign is red.</summary>
    public static Button Harsh(this Button tile)
    {
        tile.Node.GetComponentInChildren<Image>()!.Color = Theme.Cinnabar;
        return tile;
    }

    /// <summary>Such as a cross: one tap too many may close the next window, and hits nothing else that lies behind.</summary>
    public static Button LeadsOut(this Button button)
    {
        button.IsWayOut = true;
        return button;
    }

    /// <summary>
    /// Nobody can tap it until the server has <see cref="Answered"/>, or has had time to; <see cref="Control.Interactable"/> may change meanwhile.
    /// </summary>
    public static void Rest(this Control button, float seconds = TimeToAnswer)
    {
        button.IsResting = true;
        Later(seconds, () => button.IsResting = false, button);
    }

    /// <summary>For what a second tap would ask the server for again: it rests after each.</summary>
    public static Button Once(this Button button)
    {
        button.AddListener(() => button.Rest());
        return button;
    }

    /// <summary>The server has answered: it rests no longer. The next tap asks for something else, such as the next level or the way back.</summary>
    public static void Answered(this Control button)
    {
        if (!button.IsResting)
            return;
        button.IsResting = false;
        button.Renew();
    }

    /// <summary>Goes on clicking by itself while it is held: one more, one less.</summary>
    public static Button Repeating(this Button button)
    {
        const float Pace = 0.06f;
        button.AddListener(Tap);
        return button.AfterPatience(Repeat);

        void Repeat()
        {
            if (!button.IsPressed || !button.Interactable)
                return;
            App.Current.Pointer.SpendPress();
            button.Click();
            Later(Pace, Repeat, button);
        }
    }

    /// <summary>Does this when it is held for a while, and then no click.</summary>
    public static Button Held(this Button button, Action onHeld) => button.AfterPatience(() =>
    {
        App.Current.Pointer.DropPress();
        onHeld();
    });

    static Button AfterPatience(this Button button, Action onHeld)
    {
        const float Patience = 0.4f;
        button.StateChanged += () =>
        {
            if (button.IsPressed)
                Later(Patience, () => { if (button.IsPressed) onHeld(); }, button);
        };
        return button;
    }

    static Button Press(Node content, Action? onClick, PanelStyle ground, Color ink)
    {
        var frame = Row(content.Rect!.GrowX()).Aligned(Align.Center, Align.Center).On(ground).Named("Button");
        if (content.GetComponent<Label>() is { } caption)
        {
            caption.Bold().Centered().OneLine().Color = ink;
            caption.FontSize = Theme.ButtonText;
            frame.Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize);
        }
        return Press(frame, onClick);
    }

    /// <summary>Makes a button of any block, without a ground of its own.</summary>
    public static Button Press(Node node, Action? onClick)
    {
        var button = node.AddComponent<Button>();
        node.AddComponent<PressFace>().Follow(button);
        if (onClick is not null)
            button.AddListener(onClick);
        return button;
    }
}
