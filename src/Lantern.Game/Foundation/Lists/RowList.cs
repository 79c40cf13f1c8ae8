namespace Lantern.Game.Foundation.Lists;

/// <summary>
/// A list with one row per item, created with <c>Blocks.Rows</c>. <see cref="Show"/> sets the items, <see cref="Shows"/> binds them to the list of a
/// manager.
/// </summary>
public abstract class RowList<T, V> : Component, ILevelDependentText where V : ListRow<T>, new()
{
    readonly List<V> rows = [];
    List<T> items = [];
    Func<IEnumerable<T>>? source;
    WatchedList<T>? watched;
    bool isStale;

    protected RowList() => Template = new(rows.Add);

    protected ViewTemplate<V> Template { get; }

    /// <summary>All existing rows, shown or hidden, in the order of their creation.</summary>
    protected IReadOnlyList<V> Rows => rows;

    /// <summary>Whether the items of the bound list aren't known yet.</summary>
    protected bool IsWaiting => watched is { IsKnown: false };

    /// <summary>The items to show. After a change, they are read from the bound list again when they are next used.</summary>
    protected List<T> Items
    {
        get
        {
            if (isStale && source is not null)
                items = [.. source()];
            isStale = false;
            return items;
        }
    }

    /// <summary>Shows these items and fills every row again.</summary>
    public virtual void Show(IEnumerable<T> items)
    {
        this.items = [.. items];
        (source, watched) = (null, null);
        Refresh();
    }

    /// <summary>Shows the items of a manager's list, also after each change. <paramref name="arrange"/> can sort and filter them.</summary>
    public RowList<T, V> Shows(WatchedList<T> items, Func<IEnumerable<T>, IEnumerable<T>>? arrange = null)
    {
        (source, watched) = (arrange is null ? () => items : () => arrange(items), items);
        items.Bind(this, _ => UpdateItems());
        Node.Attach(new ItemListener(items, MarkStale));
        return this;
    }

    /// <summary>Fills every row again, for rows that also show something other than their item.</summary>
    public void Refresh()
    {
        foreach (var row in rows)
            row.IsStale = true;
        UpdateItems();
    }

    /// <summary>Fills the row of this item again, after the item was changed in place.</summary>
    public void Refresh(T item)
    {
        MarkStale(item);
        UpdateItems();
    }

    void ITranslated.Translate() => Refresh();

    /// <summary>Schedules an update of the rows to the current items.</summary>
    protected abstract void Update();

    void MarkStale(T item)
    {
        foreach (var row in rows)
            row.IsStale |= ReferenceEquals(row.Item, item);
    }

    void UpdateItems()
    {
        isStale = true;
        Update();
    }

    /// <summary>Marks the row of a changed item as stale, also while the list is hidden.</summary>
    sealed class ItemListener(WatchedList<T> items, Action<T> listener) : Component
    {
        protected override void Wake() => items.AddItemListener(listener);

        protected override void OnDestroy() => items.RemoveItemListener(listener);
    }
}
