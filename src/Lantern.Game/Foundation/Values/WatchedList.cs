using System.Collections;

namespace Lantern.Game.Foundation.Values;

/// <summary>
/// A list in a manager that views show row by row: <c>Rows&lt;Item, ItemRow&gt;(112, "…").Shows(bag)</c>. After
/// changing an item in place, call <see cref="NotifyChanged(T)"/>, which updates only its row.
///
/// Until the items are set, row lists bound to this list show a swaying lantern. A list that the client itself fills starts as known:
/// <c>new([])</c>.
/// </summary>
public sealed class WatchedList<T> : Watched<IReadOnlyList<T>>, IReadOnlyList<T>
{
    readonly List<T> items = [];
    event Action<T>? ItemChanged;

    public WatchedList() : base(null!)
    {
        base.Value = this;
        IsKnown = false;
    }

    public WatchedList(IEnumerable<T> items) : this()
    {
        this.items.AddRange(items);
        IsKnown = true;
    }

    public new IReadOnlyList<T> Value => this;
    public int Count => items.Count;

    public T this[int index]
    {
        get => items[index];
        set
        {
            items[index] = value;
            NotifyChanged();
        }
    }

    /// <summary>Replaces all items. The new ones may be a query on the old ones.</summary>
    public void Reset(IEnumerable<T> newItems)
    {
        T[] all = [.. newItems];
        items.Clear();
        items.AddRange(all);
        IsKnown = true;
        NotifyChanged();
    }

    /// <summary>Removes all items and marks the list as unknown.</summary>
    public void Forget()
    {
        items.Clear();
        IsKnown = false;
        NotifyChanged();
    }

    /// <summary>Adds an item. If the list already has <paramref name="max"/> items, the first one is removed.</summary>
    public void Add(T item, int max = int.MaxValue)
    {
        if (items.Count >= max)
            items.RemoveAt(0);
        items.Add(item);
        NotifyChanged();
    }

    public void Remove(T item)
    {
        if (items.Remove(item))
            NotifyChanged();
    }

    public void NotifyChanged(T item)
    {
        App.Current.Notify(ItemChanged, item);
        NotifyChanged();
    }

    /// <summary>Returns a struct, so that a foreach loop allocates nothing.</summary>
    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    internal void AddItemListener(Action<T> listener) => ItemChanged += listener;

    internal void RemoveItemListener(Action<T> listener) => ItemChanged -= listener;

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
