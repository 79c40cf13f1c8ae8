using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Lists;

/// <summary>
/// The content of a scroll view as a grid of rows, of which only those in the window exist, however long the list is: rows
/// that scroll out come back in at the other end. Its <see cref="IBaseListAdapter"/> sits on the same object.
/// </summary>
public sealed class RecyclerView : LayoutGroup
{
    /// <summary>A list whose data changes all the time is filled at most so often.</summary>
    const float RefreshPause = 0.05f;

    readonly Dictionary<int, Row> showItem = [];
    readonly List<Row> cache = [];
    Vector2 cellSize = new(0, 100);
    Vector2 spacing;
    int fixedColumnCount = 1;
    IBaseListAdapter? adapter;
    ScrollView? scrollRect;
    int currentTopIndex;
    int linesShown;
    bool isStale = true;
    bool isPausing;
    bool isAskedAgain;

    /// <summary>A width of 0 shares the room out evenly.</summary>
    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }
    public int FixedColumnCount { get => fixedColumnCount; set => Set(ref fixedColumnCount, Math.Max(1, value)); }

    /// <summary>Stands in the place of the rows while there are none.</summary>
    public Rect? Empty { get; set; }

    float LineHeight => CellSize.Y + Spacing.Y;
    int LinesInWindow => (int)((scrollRect?.Node.Rect!.Size.Y ?? 0) / LineHeight) + 2;
    int ItemCount => (adapter ??= GetComponent<IBaseListAdapter>())?.GetItemCount() ?? 0;

    /// <summary>Fills the rows anew, now or after a short pause. A hidden list does so when it is shown.</summary>
    public void NotifyDataChanged()
    {
        if (isPausing)
        {
            isAskedAgain = true;
            return;
        }
        ForceNotifyDataChanged();
        if (IsShown)
            StartRoutine(Pause());
    }

    /// <summary>Fills the rows anew, without a pause.</summary>
    public void ForceNotifyDataChanged()
    {
        isStale = true;
        Node.Rect!.Invalidate();
    }

    /// <summary>Gives up the row of a position: what is there next gets a row of its own.</summary>
    public void RemoveView(int position)
    {
        if (!showItem.Remove(position, out var row))
            return;
        row.View.Node.Active = false;
        cache.Add(row);
    }

    public override Vector2 Measure(float maxWidth)
    {
        var lines = (ItemCount + FixedColumnCount - 1) / FixedColumnCount;
        return new Vector2(maxWidth, Padding.Vertical + (lines == 0 && Empty is not null ? Empty.Measure(maxWidth).Y : lines * LineHeight));
    }

    protected override void Arrange(Rect rect)
    {
        var isRefill = isStale;
        isStale = false;
        // After the list has become shorter the window may stand beyond its end.
        if (isRefill && scrollRect is not null && scrollRect.Offset > scrollRect.Range)
            scrollRect.Offset = scrollRect.Range;
        currentTopIndex = FindTopIndex();
        linesShown = LinesInWindow;
        var end = Math.Min(ItemCount, currentTopIndex + linesShown * FixedColumnCount);
        GiveUpRows(end, isRefill);
        for (var position = currentTopIndex; position < end; position++)
            Show(position, rect, isRefill);
        foreach (var row in cache)
            row.View.Node.Active = false;
        if (Empty is not null)
            ShowEmpty(Empty, rect);
        // A row that was filled may have changed the data in its turn.
        if (!isStale || !IsShown)
            return;
        isAskedAgain = true;
        if (!isPausing)
            StartRoutine(Pause());
    }

    /// <summary>The clocks of its rows have stood still meanwhile.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        isStale = true;
        scrollRect = Node.GetComponentInParent<ScrollView>();
        scrollRect?.AddListener(Follow);
    }

    protected override void OnDisable()
    {
        scrollRect?.RemoveListener(Follow);
        isStale |= isAskedAgain;
        isPausing = isAskedAgain = false;
    }

    IEnumerator<Wait> Pause()
    {
        isPausing = true;
        yield return Wait.RealSeconds(RefreshPause);
        isPausing = false;
        if (!isAskedAgain)
            yield break;
        isAskedAgain = false;
        NotifyDataChanged();
    }

    void Follow(float verticalPosition)
    {
        if (FindTopIndex() != currentTopIndex || LinesInWindow != linesShown)
            Node.Rect!.Invalidate();
    }

    void ShowEmpty(Rect empty, Rect rect)
    {
        empty.Node.Active = ItemCount == 0;
        empty.Place(new Vector2(Padding.Left, Padding.Top), new Vector2(rect.Size.X - Padding.Horizontal, empty.Measure(rect.Size.X).Y));
    }

    int FindTopIndex()
    {
        var offset = Math.Clamp(scrollRect?.Offset ?? 0, 0, scrollRect?.Range ?? 0);
        return FixedColumnCount * Math.Max(0, (int)((offset - Padding.Top) / LineHeight));
    }

    void GiveUpRows(int end, bool isRefill)
    {
        foreach (var (position, row) in showItem)
            if (position < currentTopIndex || position >= end || isRefill && row.Template != adapter!.GetRowTemplate(position))
            {
                showItem.Remove(position);
                cache.Add(row);
            }
    }

    void Show(int position, Rect rect, bool isRefill)
    {
        var isKept = showItem.TryGetValue(position, out var row);
        if (!isKept)
            showItem[position] = row = TakeRow(adapter!.GetRowTemplate(position));
        if (!isKept || isRefill)
            Fill(row, position);
        var width = CellSize.X > 0 ? CellSize.X : (rect.Size.X - Padding.Horizontal - Spacing.X * (FixedColumnCount - 1)) / FixedColumnCount;
        var (line, column) = Math.DivRem(position, FixedColumnCount);
        var corner = new Vector2(Padding.Left + column * (width + Spacing.X), Padding.Top + line * LineHeight);
        row.View.Node.Rect!.Place(corner, CellSize with { X = width });
    }

    Row TakeRow(Template template)
    {
        for (var i = cache.Count - 1; i >= 0; i--)
        {
            var row = cache[i];
            if (row.Template != template)
                continue;
            cache.RemoveAt(i);
            row.View.Node.Active = true;
            return row;
        }
        return new Row(template, template.Create(Node));
    }

    /// <summary>One row that can't be filled leaves the others as they should be.</summary>
    void Fill(Row row, int position)
    {
        try
        {
            adapter!.GetItemView(position, row.View);
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    readonly record struct Row(Template Template, Component View);
}
