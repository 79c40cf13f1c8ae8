namespace Lantern.Game.Foundation.Lists;

/// <summary>A list of any length, made by <see cref="Look.Blocks.Rows{T, V}"/>: items in, rows out.</summary>
public sealed class RowList<T, V> : BaseListAdapter<T, V>, ITranslated where V : ListRow<T>, new()
{
    readonly List<V> rows = [];
    readonly Template<V> template;
    Func<IEnumerable<T>>? source;
    bool isBehind;

    public RowList() => template = new(rows.Add);

    /// <summary>Shows these items. Every row is filled.</summary>
    public void Show(IEnumerable<T> items)
    {
        datas = [.. items];
        Refresh();
    }

    /// <summary>Shows what a manager holds, as long as the list is there; sorted, or only some of it, when <paramref name="arrange"/> says so.</summary>
    public RowList<T, V> Shows(WatchedList<T> items, Func<IEnumerable<T>, IEnumerable<T>>? arrange = null)
    {
        source = arrange is null ? () => items : () => arrange(items);
        Node.Attach(new Link(items, Follow, Refresh));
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
        foreach (var row in rows)
            row.IsStale |= ReferenceEquals(row.Item, item);
        Follow();
    }

    public override int GetItemCount()
    {
        if (isBehind && source is not null)
            datas = [.. source()];
        isBehind = false;
        return datas.Count;
    }

    public override Template GetRowTemplate(int position) => template;

    void ITranslated.Translate() => Refresh();

    protected override void InitItemView(T data, int position, V view) => view.Fill(data);

    /// <summary>However many items change, the list looks at them once, when it is next laid out.</summary>
    void Follow()
    {
        isBehind = true;
        NotifyDataChanged();
    }

    sealed class Link(WatchedList<T> items, Action changed, Action<T> itemChanged) : Component
    {
        protected override void Wake()
        {
            items.AddListener(changed, itemChanged);
            changed();
        }

        protected override void OnDestroy() => items.RemoveListener(changed, itemChanged);
    }
}
