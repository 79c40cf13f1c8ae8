using Lantern.Engine.Timing;

namespace Lantern.Game.Social.Chat;

/// <summary>
/// A list of chat lines with the newest at the end. It scrolls to each new line, unless the player has scrolled up; when it is hidden, it
/// returns to the end. New lines are shown at most once per frame, and only while the list is visible.
/// </summary>
sealed class ChatLines : Component, IFrameStep
{
    const float Gap = 4, Nearly = 8;

    /// <summary>Number of new lines below the visible part of the list.</summary>
    public readonly Watched<int> unread = new(0);

    /// <summary>Raised when a tap on a line has opened something.</summary>
    public event Action? Opened;

    readonly List<ChatRow> rows = [];
    ScrollView view = null!;
    StackLayout column = null!;
    float seenRange;
    bool isReadingBack;
    IReadOnlyList<ChatLine>? news;

    public void Follow(WatchedList<ChatLine> lines) => lines.Bind(this, now => news = now);

    public void ScrollToEnd() => view.Offset = view.Range;

    public void Open(ChatLine line)
    {
        line.Open?.Invoke();
        Opened?.Invoke();
    }

    public void FrameStep()
    {
        if (news is { } lines)
            Show(lines);
        news = null;
    }

    protected override void Wake() => view.AddListener(KeepEnd);

    protected override void OnDisable() => ScrollToEnd();

    void Show(IReadOnlyList<ChatLine> lines)
    {
        var gone = GiveUpRows(lines);
        var came = lines.Count - rows.Count(static row => row.Line is not null);
        for (var i = 0; i < lines.Count; i++)
        {
            if (i == rows.Count)
                rows.Add(column.Node.Add<ChatRow>());
            rows[i].Show(lines[i]);
        }
        view.Node.Rect!.Rebuild();
        // The lines that the player is reading don't move.
        if (isReadingBack && gone > 0)
            view.Offset -= gone;
        KeepEnd(view.VerticalPosition);
        CountUnread(came);
    }

    /// <summary>Reuses the rows of the oldest lines, which have been removed, for new ones. Returns the height that the removed lines had.</summary>
    float GiveUpRows(IReadOnlyList<ChatLine> lines)
    {
        var gone = 0f;
        while (rows is [{ Line: { } oldest } row, ..] && !lines.Contains(oldest))
        {
            gone += row.Node.Rect!.Size.Y + Gap;
            row.Show(null);
            row.Node.MoveToFront();
            rows.RemoveAt(0);
            rows.Add(row);
        }
        return gone;
    }

    /// <summary>Scrolls to the end when a new line or another height of the list changes the range, unless the player has scrolled up.</summary>
    void KeepEnd(float _)
    {
        if (view.Range != seenRange)
        {
            seenRange = view.Range;
            if (!isReadingBack)
                ScrollToEnd();
        }
        isReadingBack = view.Offset < view.Range - Nearly;
        CountUnread();
    }

    /// <summary>Adds the new lines to the unread ones, and removes those that the player has scrolled to.</summary>
    void CountUnread(int came = 0)
    {
        var (below, hidden) = (view.Range - view.Offset, 0);
        for (var i = rows.Count - 1; i >= 0 && below > Nearly; i--)
            if (rows[i].Line is not null)
            {
                below -= rows[i].Node.Rect!.Size.Y + Gap;
                hidden++;
            }
        unread.Value = Math.Min(unread.Value + came, hidden);
    }

    protected override Node Build() => view = Scroll(column = Column().Spacing(Gap));
}

/// <summary>Row of one chat line, as high as its text.</summary>
sealed class ChatRow : Component
{
    Label txMsg = null!;
    Button button = null!;

    public ChatLine? Line { get; private set; }

    public void Show(ChatLine? line)
    {
        Line = line;
        Node.Active = line is not null;
        if (line is null)
            return;
        txMsg.Text = line.Text;
        txMsg.Gradient = line.Shine;
        txMsg.Color = line.Shine is null ? Theme.Paper : Color.White;
        button.Enabled = line.Open is not null;
    }

    protected override Node Build() => button = Press(Row(txMsg = Text().GrowX()), () => Node.GetComponentInParent<ChatLines>()!.Open(Line!));
}
