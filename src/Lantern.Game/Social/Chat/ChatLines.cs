using Lantern.Engine.Timing;

namespace Lantern.Game.Social.Chat;

/// <summary>
/// The lines of one list, the newest last and in sight, unless the player has scrolled back to read, which he does until he looks at
/// something else. A line that comes touches its own row alone, and none while the list is hidden. However many come at once, they are shown
/// once a frame.
/// </summary>
sealed class ChatLines : Component, IFrameStep
{
    const float Gap = 4, Nearly = 8;

    /// <summary>How many have come below what the player reads.</summary>
    public readonly Watched<int> unread = new(0);

    /// <summary>The player looks at what a line is about.</summary>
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
        // Where the player reads stays in place.
        if (isReadingBack && gone > 0)
            view.Offset -= gone;
        KeepEnd(view.VerticalPosition);
        CountUnread(came);
    }

    /// <summary>The rows of the oldest lines, which have gone, serve the newest. The answer is how high they were.</summary>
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

    /// <summary>When a line has come, or the box has become lower. Only the player himself leaves the end.</summary>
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

    /// <summary>What the player scrolls past is read.</summary>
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

/// <summary>As high as its text.</summary>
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
