namespace Lantern.Game.Foundation.Values;

/// <summary>The current page of a list that the server sends page by page. Page numbers start at 1.</summary>
public sealed class PagedList<T>(WatchedList<T> items)
{
    public readonly WatchedList<T> items = items;
    public readonly Watched<(int Page, int Last)> paging = new((1, 1));

    public void Reset(IEnumerable<T> newItems, int page, int lastPage)
    {
        paging.Value = (page, Math.Max(page, lastPage));
        items.Reset(newItems);
    }

    /// <summary>Goes back to page 1 and forgets the items, for a view that opens again.</summary>
    public void Restart()
    {
        paging.Value = (1, paging.Value.Last);
        items.Forget();
    }
}
