namespace Lantern.Game.Foundation.Lists;

/// <summary>One row of a <see cref="RowList{T, V}"/>. <see cref="Component.Build"/> creates its layout, <see cref="Show"/> fills it with an item.</summary>
public abstract class ListRow<T> : Component
{
    internal bool IsStale = true;

    /// <summary>The item that the row shows. It changes when the list reuses the row for another item.</summary>
    public T Item { get; private set; } = default!;

    internal void Fill(T item)
    {
        if (!IsStale && ReferenceEquals(item, Item))
            return;
        Item = item;
        IsStale = false;
        Show(item);
    }

    /// <summary>Marks the row to be filled again, because its countdowns stop while it is hidden.</summary>
    protected override void OnDisable() => IsStale = true;

    protected abstract void Show(T item);
}
