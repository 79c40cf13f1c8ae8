using Lantern.Engine.Drawing;
using Lantern.Engine.Timing;
using Lantern.Game.Social.Chat;

namespace Lantern.Game.Hud;

/// <summary>
/// The chat: tabs for the kinds of messages, and a text field. It needs the whole width of its panel and a height of at least 300 canvas units. The emoji
/// menu opens below the chat and covers what is there.
/// </summary>
public sealed class ChatBox : Component, IFrameStep
{
    readonly ChatManager chat = ChatManager.GetInstance();
    readonly List<ChatLines> tabContents = [];
    Rect linesArea = null!;
    float heightAboveLines;
    TextField inputChat = null!;
    Button btEmoji = null!;
    Image emojiIcon = null!;
    Popup emojiMenu = null!;
    GridLayout emojiButtons = null!;

    /// <summary>Whether to focus the text field as soon as the player can write again. A press elsewhere in the meantime cancels that.</summary>
    bool resumesWriting;

    /// <summary>Whether a view that the player has opened covers the chat.</summary>
    bool isCovered;

    /// <summary>Whether the player has opened a view from a chat line. Lasts until the first press after all views are closed.</summary>
    bool hasOpenedViewFromLine;

    protected override void Wake()
    {
        (inputChat.HasSprites, inputChat.CharacterLimit) = (true, ChatText.MaxLength);
        inputChat.AddListener(text => chat.draft.Value = text);
        inputChat.Submitted += _ => Send();
        chat.draft.Bind(this, ShowDraft);
        chat.pauseSecondsLeft.Bind(this, ShowPause);
        chat.ChannelChosen += ResumeWriting;
        emojiMenu.isOpen.BindAlways(this, ShowEmojiIcon);
    }

    public void FrameStep()
    {
        if (App.Input.WasPressed)
            resumesWriting = !inputChat.Interactable && App.Pointer.FindAt(App.Input.Pointer) == inputChat.Node;
        CheckViews();
        KeepLinesInPlace();
    }

    protected override void OnDisable() => emojiMenu.Close();

    protected override void OnDestroy()
    {
        emojiMenu.Node.Destroy();
        chat.ChannelChosen -= ResumeWriting;
    }

    /// <summary>Scrolls to the newest lines when all views are closed again. If the player opened them from a chat line, the scroll position stays.</summary>
    void CheckViews()
    {
        var wasCovered = isCovered;
        isCovered = PanelManager.GetInstance().FindTop() is not null;
        hasOpenedViewFromLine &= wasCovered || isCovered || !App.Input.WasPressed;
        if (wasCovered && !isCovered && !hasOpenedViewFromLine)
            ShowNewest();
    }

    /// <summary>
    /// Keeps the lines where they are on the screen when a row above them appears or disappears. This must happen before the next drawing, or else they would
    /// jump for a frame.
    /// </summary>
    void KeepLinesInPlace()
    {
        linesArea.Rebuild();
        var height = Node.Rect!.Max.Y - linesArea.Node.LocalPosition.Y - linesArea.Max.Y;
        if (height == heightAboveLines)
            return;
        tabContents.Find(static lines => lines.IsShown)?.ScrollBy(height - heightAboveLines);
        heightAboveLines = height;
    }

    void Send()
    {
        chat.Send();
        resumesWriting = chat.pauseSecondsLeft.Value > 0;
        ShowNewest();
    }

    void ShowNewest()
    {
        foreach (var lines in tabContents)
            lines.ScrollToEnd();
    }

    void ShowDraft(string draft)
    {
        if (inputChat.Text != draft)
            inputChat.SetTextWithoutNotify(draft);
    }

    void ShowPause(float secondsLeft)
    {
        inputChat.Interactable = btEmoji.Interactable = secondsLeft == 0;
        inputChat.Placeholder.Text = secondsLeft == 0 ? Word("请输入...") : $"{Word("输入冷却中...")}{Space}({secondsLeft:0}s)";
        if (resumesWriting)
            ResumeWriting();
    }

    void ResumeWriting()
    {
        resumesWriting = chat.pauseSecondsLeft.Value > 0;
        if (!resumesWriting && App.Pointer.Focus is null && PanelManager.GetInstance().FindTop() is null)
            inputChat.Focus();
    }

    void ShowEmojiIcon(bool isOpen) => (emojiIcon.Sprite, emojiIcon.Color) = isOpen ? (Icons.Get("cross"), Theme.Paper) : (Emoji.All[0].Sprite, Color.White);

    Node EmojiButton((int Number, Sprite Sprite) entry)
    {
        var icon = Icon("", 68, Color.White);
        icon.Sprite = entry.Sprite;
        return Button(icon, () => InsertEmoji(entry.Number));
    }

    void InsertEmoji(int number)
    {
        emojiMenu.Close();
        inputChat.Focus();
        inputChat.Type($"<sprite={number}>");
    }

    void OpenEmoji()
    {
        emojiButtons.Width(Node.Rect!.Size.X + Theme.SmallGap);
        emojiMenu.OpenBelow(this, Theme.Gap - Theme.SmallGap);
    }

    Toggle Tab(string name, WatchedList<ChatLine> source)
    {
        var lines = Node.Create<ChatLines>().Stretch().Hidden();
        lines.BindTo(source);
        lines.Opened += () => hasOpenedViewFromLine = true;
        tabContents.Add(lines);
        var tab = Blocks.Tab(name, isOn => lines.Node.Active = isOn).GrowX();
        tab.Node.Add(UnreadBadge(lines));
        return tab;
    }

    /// <summary>Creates the badge with the number of unread lines. While it is visible, a tap anywhere on the tab scrolls to the newest line.</summary>
    static Button UnreadBadge(ChatLines lines) =>
        Pressable(Layer(Badge(Text("", 22).Shows(lines.unread, static number => $"{number}")).Pin(1, 1, 14, 12)), lines.ScrollToEnd)
            .Stretch().ShownWhile(lines.unread, static number => number > 0);

    protected override Node Build()
    {
        // The padding covers marks that stick out of the buttons below.
        emojiMenu = Popup.Of(emojiButtons = Grid(6, 112, [.. Emoji.All.Select(EmojiButton)])
            .Padding(new Insets(0, Theme.SmallGap, Theme.SmallGap, 0)).Background(Theme.Page));
        var all = Tab("全部", chat.all);
        var box = Column(
            Tabs(all, Tab("聊天", chat.players), Tab("系统", chat.system), Tab("队伍", chat.team), Tab("公会", chat.guild)),
            // These two rows appear and disappear. Here, that moves neither the tabs nor the text field.
            Node.Create<QuietRow>(),
            Node.Create<BackgroundActivities>(),
            linesArea = Layer([.. tabContents]).GrowY(),
            Row(Node.Create<ChannelButton>(), inputChat = TextField().GrowX(), btEmoji = RoundButton(emojiIcon = Icon("", 48), OpenEmoji)))
            .Spacing(Theme.SmallGap).Padding(12).Background(Theme.Panel).Named(nameof(ChatBox));
        all.IsOn = true;
        return box;
    }

    static Button RoundButton(Image icon, Action open) =>
        Pressable(Layer(icon.Pin(0.5f, 0.5f)).Background(Theme.Button with { Radius = 999 }).Size(72, 72), open);
}
