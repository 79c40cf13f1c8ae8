namespace Lantern.Game.Foundation.Lists;

/// <summary>
/// One row of a <see cref="RowList{T, V}"/>: <see cref="Component.Build"/> says what it looks like, <see cref="Show"/> what it shows of its
/// item.
/// </summary>
public abstract class ListRow<T> : Component
{
    internal bool IsStale = true;

    /// <summary>What it shows now; another one as soon as the list is scrolled.</summary>
    public T Item { get; private set; } = default!;

    internal void Fill(T item)
    {
        if (!IsStale && ReferenceEquals(item, Item))
            return;
        Item = item;
        IsStale = false;
        Show(item);
    }

    /// <summary>Its clocks have stopped when it comes back.</summary>
    protected override void OnDisable() => IsStale = true;

    protected abstract void Show(T item);
}
