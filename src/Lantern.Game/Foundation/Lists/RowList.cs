namespace Lantern.Game.Foundation.Lists;

/// <summary>What <see cref="Look.Blocks"/> call Rows: items in, rows out. It is told its items, or follows what a manager holds.</summary>
public abstract class RowList<T, V> : Component, IWritten where V : ListRow<T>, new()
{
    readonly List<V> rows = [];
    List<T> items = [];
    Func<IEnumerable<T>>? source;
    WatchedList<T>? followed;
    bool isBehind;

    protected RowList() => Template = new(rows.Add);

    protected Template<V> Template { get; }

    /// <summary>Every row there is, shown or not, in the order in which they were made.</summary>
    protected IReadOnlyList<V> Rows => rows;

    /// <summary>Nobody has said yet what the list is to show.</summary>
    protected bool IsWaiting => followed is { IsKnown: false };

    /// <summary>However many of them change, the list looks at them once, when it needs them.</summary>
    protected List<T> Items
    {
        get
        {
            if (isBehind && source is not null)
                items = [.. source()];
            isBehind = false;
            return items;
        }
    }

    /// <summary>Shows these items. Every row is filled.</summary>
    public virtual void Show(IEnumerable<T> items)
    {
        this.items = [.. items];
        (source, followed) = (null, null);
        Refresh();
    }

    /// <summary>Shows what a manager holds, as long as the list is there; sorted, or only some of it, when <paramref name="arrange"/> says so.</summary>
    public RowList<T, V> Shows(WatchedList<T> items, Func<IEnumerable<T>, IEnumerable<T>>? arrange = null)
    {
        (source, followed) = (arrange is null ? () => items : () => arrange(items), items);
        items.Bind(this, _ => Follow());
        Node.Attach(new Link(items, MarkStale));
        return this;
    }

    /// <summary>Fills every row again, for what they show beside their items.</summary>
    public void Refresh()
    {
        foreach (var row in rows)
            row.IsStale = true;
        Follow();
    }

    /// <summary>The item has changed in itself: its row alone is filled again.</summary>
    public void Refresh(T item)
    {
        MarkStale(item);
        Follow();
    }

    void ITranslated.Translate() => Refresh();

    /// <summary>Brings the rows in line with the items, soon.</summary>
    protected abstract void Update();

    void MarkStale(T item)
    {
        foreach (var row in rows)
            row.IsStale |= ReferenceEquals(row.Item, item);
    }

    void Follow()
    {
        isBehind = true;
        Update();
    }

    /// <summary>A hidden row, too, has to know that it is out of date.</summary>
    sealed class Link(WatchedList<T> items, Action<T> itemChanged) : Component
    {
        protected override void Wake() => items.AddItemListener(itemChanged);

        protected override void OnDestroy() => items.RemoveItemListener(itemChanged);
    }
}
