using System.Collections;

namespace Lantern.Game.Foundation.Values;

/// <summary>
/// A list that a manager holds and that views show row by row: <c>Rows&lt;Item, ItemRow&gt;(112, "…").Shows(bag)</c>. A change of
/// one item touches one row. For one that has changed in itself, and not been replaced, call <see cref="Tell"/>.
/// </summary>
public sealed class WatchedList<T> : IReadOnlyList<T>
{
    readonly List<T> items = [];
    event Action? Changed;
    event Action<T>? ItemChanged;

    public int Count => items.Count;

    public T this[int index]
    {
        get => items[index];
        set
        {
            items[index] = value;
            App.Current.Notify(Changed);
        }
    }

    public void Reset(IEnumerable<T> newItems)
    {
        items.Clear();
        items.AddRange(newItems);
        App.Current.Notify(Changed);
    }

    public void Add(T item)
    {
        items.Add(item);
        App.Current.Notify(Changed);
    }

    public void Remove(T item)
    {
        if (items.Remove(item))
            App.Current.Notify(Changed);
    }

    public void Tell(T item) => App.Current.Notify(ItemChanged, item);

    /// <summary>Each change of the list, and each item that has changed in itself.</summary>
    public void AddListener(Action changed, Action<T> itemChanged)
    {
        Changed += changed;
        ItemChanged += itemChanged;
    }

    public void RemoveListener(Action changed, Action<T> itemChanged)
    {
        Changed -= changed;
        ItemChanged -= itemChanged;
    }

    public IEnumerator<T> GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
