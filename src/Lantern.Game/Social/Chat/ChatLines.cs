using Lantern.Engine.Timing;

namespace Lantern.Game.Social.Chat;

/// <summary>
/// A list of chat lines with the newest at the end. It scrolls to each new line, unless the player has scrolled up; when it is hidden, it
/// returns to the end. New lines are shown at most once per frame, and only while the list is visible.
/// </summary>
sealed class ChatLines : Component, IFrameStep
{
    const float Gap = 4, Tolerance = 8;

    /// <summary>Number of new lines below the visible part of the list.</summary>
    public readonly Watched<int> unread = new(0);

    /// <summary>Raised when a tap on a line has opened something.</summary>
    public event Action? Opened;

    readonly List<ChatRow> rows = [];
    ScrollView view = null!;
    StackLayout column = null!;
    float previousRange;
    bool isScrolledUp;
    IReadOnlyList<ChatLine>? changedLines;

    public void BindTo(WatchedList<ChatLine> lines) => lines.Bind(this, newLines => changedLines = newLines);

    public void ScrollToEnd() => view.Offset = view.Range;

    public void ScrollBy(float distance) => view.Offset += distance;

    public void Open(ChatLine line)
    {
        line.Open?.Invoke();
        Opened?.Invoke();
    }

    public void FrameStep()
    {
        if (changedLines is { } lines)
            Show(lines);
        changedLines = null;
    }

    protected override void Wake() => view.AddListener(StayAtEnd);

    protected override void OnDisable() => ScrollToEnd();

    void Show(IReadOnlyList<ChatLine> lines)
    {
        var removedHeight = ReuseRows(lines);
        var addedLines = lines.Count - rows.Count(static row => row.Line is not null);
        for (var i = 0; i < lines.Count; i++)
        {
            if (i == rows.Count)
                rows.Add(column.Node.Add<ChatRow>());
            rows[i].Show(lines[i]);
        }
        view.Node.Rect!.Rebuild();
        // The lines that the player is reading don't move.
        if (isScrolledUp && removedHeight > 0)
            view.Offset -= removedHeight;
        StayAtEnd(view.VerticalPosition);
        CountUnread(addedLines);
    }

    /// <summary>Reuses the rows of the oldest lines, which have been removed, for new ones. Returns the height that the removed lines had.</summary>
    float ReuseRows(IReadOnlyList<ChatLine> lines)
    {
        var removedHeight = 0f;
        while (rows is [{ Line: { } oldest } row, ..] && !lines.Contains(oldest))
        {
            removedHeight += row.Node.Rect!.Size.Y + Gap;
            row.Show(null);
            row.Node.MoveToFront();
            rows.RemoveAt(0);
            rows.Add(row);
        }
        return removedHeight;
    }

    /// <summary>Scrolls to the end when a new line or another height of the list changes the range, unless the player has scrolled up.</summary>
    void StayAtEnd(float _)
    {
        if (view.Range != previousRange)
        {
            previousRange = view.Range;
            if (!isScrolledUp)
                ScrollToEnd();
        }
        isScrolledUp = view.Offset < view.Range - Tolerance;
        CountUnread();
    }

    /// <summary>Adds the new lines to the unread ones, and removes those that the player has scrolled to.</summary>
    void CountUnread(int addedLines = 0)
    {
        var (heightBelow, hiddenLines) = (view.Range - view.Offset, 0);
        for (var i = rows.Count - 1; i >= 0 && heightBelow > Tolerance; i--)
            if (rows[i].Line is not null)
            {
                heightBelow -= rows[i].Node.Rect!.Size.Y + Gap;
                hiddenLines++;
            }
        unread.Value = Math.Min(unread.Value + addedLines, hiddenLines);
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
        txMsg.Gradient = line.Gradient;
        txMsg.Color = line.Gradient is null ? Theme.Paper : Color.White;
        button.Enabled = line.Open is not null;
    }

    protected override Node Build() => button = Pressable(Row(txMsg = Text().GrowX()), () => Node.GetComponentInParent<ChatLines>()!.Open(Line!));
}
