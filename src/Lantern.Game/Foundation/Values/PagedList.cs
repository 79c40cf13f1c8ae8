namespace Lantern.Game.Foundation.Values;

/// <summary>The one page that is known of a list which the server hands out page by page. Here the first has number 1.</summary>
public sealed class PagedList<T>(WatchedList<T> items)
{
    public readonly WatchedList<T> items = items;
    public readonly Watched<(int Page, int Last)> place = new((1, 1));

    public void Reset(IEnumerable<T> shown, int page, int last)
    {
        place.Value = (page, Math.Max(page, last));
        items.Reset(shown);
    }

    /// <summary>For a view that opens anew: neither the page of last time nor what was on it.</summary>
    public void Restart()
    {
        place.Value = (1, place.Value.Last);
        items.Forget();
    }
}
