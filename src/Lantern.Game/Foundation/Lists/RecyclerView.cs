using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Lists;

/// <summary>
/// The content of a scroll view: one small view per item, called a row, arranged in one or more columns. Only the visible rows exist; those that scroll out
/// are reused. The <see cref="IBaseListAdapter"/> on the same node fills the rows.
/// </summary>
public sealed class RecyclerView : LayoutGroup
{
    /// <summary>Minimum time between two refills of a list whose data changes all the time, in seconds.</summary>
    const float RefreshPause = 0.05f;

    readonly Dictionary<int, Row> shownRows = [];
    readonly List<Row> unusedRows = [];
    Vector2 cellSize = new(0, 100);
    Vector2 spacing;
    int fixedColumnCount = 1;
    IBaseListAdapter? adapter;
    ScrollView? scrollView;
    int currentTopIndex;
    int linesShown;
    float height;
    bool isStale = true;
    bool isPausing;
    bool isRefillPending;

    /// <summary>Size of one row, in canvas units. A width of 0 divides the available width evenly between the columns.</summary>
    public Vector2 CellSize { get => cellSize; set => Set(ref cellSize, value); }

    public Vector2 Spacing { get => spacing; set => Set(ref spacing, value); }
    public int FixedColumnCount { get => fixedColumnCount; set => Set(ref fixedColumnCount, Math.Max(1, value)); }

    /// <summary>Shown while there are no items.</summary>
    public Rect? Placeholder { get; set; }

    /// <summary>Whether other items have been requested. Until they arrive, the list keeps its height, so that its window doesn't shrink meanwhile.</summary>
    public bool IsWaiting { get; set; }

    float LineHeight => CellSize.Y + Spacing.Y;
    int LinesInView => (int)((scrollView?.Node.Rect!.Size.Y ?? 0) / LineHeight) + 2;
    int ItemCount => (adapter ??= GetComponent<IBaseListAdapter>())?.GetItemCount() ?? 0;

    /// <summary>Fills all visible rows again, at most once per <see cref="RefreshPause"/>. A hidden list is filled when it is shown.</summary>
    public void NotifyDataChanged()
    {
        if (isPausing)
        {
            isRefillPending = true;
            return;
        }
        ForceNotifyDataChanged();
        if (IsShown)
            StartRoutine(Pause());
    }

    /// <summary>Fills all visible rows again, even if they have just been filled.</summary>
    public void ForceNotifyDataChanged()
    {
        isStale = true;
        Node.Rect!.Invalidate();
    }

    /// <summary>Hides the row with this index and keeps it for reuse.</summary>
    public void RemoveView(int position)
    {
        if (!shownRows.Remove(position, out var row))
            return;
        row.View.Node.Active = false;
        unusedRows.Add(row);
    }

    public override Vector2 Measure(float maxWidth)
    {
        var lines = (ItemCount + FixedColumnCount - 1) / FixedColumnCount;
        var needed = Padding.Vertical + (lines == 0 && Placeholder is not null ? Placeholder.Measure(maxWidth).Y : lines * LineHeight);
        height = IsWaiting ? Math.Max(height, needed) : needed;
        return new Vector2(maxWidth, height);
    }

    protected override void Arrange(Rect rect)
    {
        var isRefill = isStale;
        isStale = false;
        // If the list has become shorter, the scroll position may lie beyond its end. Other items are read from the first one on.
        var maxOffset = IsWaiting ? 0 : scrollView?.Range ?? 0;
        if (isRefill && scrollView?.Offset > maxOffset)
            scrollView.Offset = maxOffset;
        currentTopIndex = FindTopIndex();
        linesShown = LinesInView;
        var end = Math.Min(ItemCount, currentTopIndex + linesShown * FixedColumnCount);
        ReleaseRows(end, isRefill);
        for (var index = currentTopIndex; index < end; index++)
            Show(index, rect, isRefill);
        foreach (var row in unusedRows)
            row.View.Node.Active = false;
        if (Placeholder is not null)
            ArrangePlaceholder(Placeholder, rect);
        // Filling a row may have changed the data again.
        if (!isStale || !IsShown)
            return;
        isRefillPending = true;
        if (!isPausing)
            StartRoutine(Pause());
    }

    /// <summary>Marks all rows to be filled again, because their countdowns stopped while the list was hidden.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        isStale = true;
        scrollView = Node.GetComponentInParent<ScrollView>();
        scrollView?.AddListener(OnScroll);
    }

    protected override void OnDisable()
    {
        scrollView?.RemoveListener(OnScroll);
        isStale |= isRefillPending;
        isPausing = isRefillPending = false;
    }

    IEnumerator<Wait> Pause()
    {
        isPausing = true;
        yield return Wait.RealSeconds(RefreshPause);
        isPausing = false;
        if (!isRefillPending)
            yield break;
        isRefillPending = false;
        NotifyDataChanged();
    }

    void OnScroll(float verticalPosition)
    {
        if (FindTopIndex() != currentTopIndex || LinesInView != linesShown)
            Node.Rect!.Invalidate();
    }

    void ArrangePlaceholder(Rect placeholder, Rect rect)
    {
        placeholder.Node.Active = ItemCount == 0;
        placeholder.SetBounds(new Vector2(Padding.Left, Padding.Top), new Vector2(rect.Size.X - Padding.Horizontal, placeholder.Measure(rect.Size.X).Y));
    }

    int FindTopIndex()
    {
        var offset = Math.Clamp(scrollView?.Offset ?? 0, 0, scrollView?.Range ?? 0);
        return FixedColumnCount * Math.Max(0, (int)((offset - Padding.Top) / LineHeight));
    }

    void ReleaseRows(int end, bool isRefill)
    {
        foreach (var (index, row) in shownRows)
            if (index < currentTopIndex || index >= end || isRefill && row.Template != adapter!.GetRowTemplate(index))
            {
                shownRows.Remove(index);
                unusedRows.Add(row);
            }
    }

    void Show(int index, Rect rect, bool isRefill)
    {
        var isKept = shownRows.TryGetValue(index, out var row);
        if (!isKept)
            shownRows[index] = row = TakeRow(adapter!.GetRowTemplate(index));
        if (!isKept || isRefill)
            Fill(row, index);
        var width = CellSize.X > 0 ? CellSize.X : (rect.Size.X - Padding.Horizontal - Spacing.X * (FixedColumnCount - 1)) / FixedColumnCount;
        var (line, column) = Math.DivRem(index, FixedColumnCount);
        var corner = new Vector2(Padding.Left + column * (width + Spacing.X), Padding.Top + line * LineHeight);
        row.View.Node.Rect!.SetBounds(corner, CellSize with { X = width });
    }

    Row TakeRow(ViewTemplate template)
    {
        for (var i = unusedRows.Count - 1; i >= 0; i--)
        {
            var row = unusedRows[i];
            if (row.Template != template)
                continue;
            unusedRows.RemoveAt(i);
            row.View.Node.Active = true;
            return row;
        }
        return new Row(template, template.Create(Node));
    }

    /// <summary>Fills one row. An exception is reported and doesn't affect the other rows.</summary>
    void Fill(Row row, int index)
    {
        try
        {
            adapter!.GetItemView(index, row.View);
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    readonly record struct Row(ViewTemplate Template, Component View);
}
