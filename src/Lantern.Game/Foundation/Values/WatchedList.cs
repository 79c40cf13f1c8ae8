using System.Collections;

namespace Lantern.Game.Foundation.Values;

/// <summary>
/// A list that a manager holds and that views show row by row: <c>Rows&lt;Item, ItemRow&gt;(112, "…").Shows(bag)</c>. A change of
/// one item touches one row. For one that has changed in itself, and not been replaced, call <see cref="Tell(T)"/>.
///
/// As long as nobody has said what is in it, the rows say that they wait. One that the game fills by itself begins with what it
/// has: <c>new([])</c>.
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
            Tell();
        }
    }

    /// <summary>The new items may be chosen from the old ones.</summary>
    public void Reset(IEnumerable<T> newItems)
    {
        T[] all = [.. newItems];
        items.Clear();
        items.AddRange(all);
        IsKnown = true;
        Tell();
    }

    /// <summary>What was known holds no more.</summary>
    public void Forget()
    {
        items.Clear();
        IsKnown = false;
        Tell();
    }

    /// <summary>Where there are as many as there may be, the first one goes.</summary>
    public void Add(T item, int most = int.MaxValue)
    {
        if (items.Count >= most)
            items.RemoveAt(0);
        items.Add(item);
        Tell();
    }

    public void Remove(T item)
    {
        if (items.Remove(item))
            Tell();
    }

    public void Tell(T item)
    {
        App.Current.Notify(ItemChanged, item);
        Tell();
    }

    /// <summary>Going through it allocates nothing.</summary>
    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    internal void AddItemListener(Action<T> listener) => ItemChanged += listener;

    internal void RemoveItemListener(Action<T> listener) => ItemChanged -= listener;

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
