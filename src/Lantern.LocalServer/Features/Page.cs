namespace Lantern.LocalServer.Features;

/// <summary>One page of a long list. Whoever turns too far gets the last one.</summary>
static class Page
{
    /// <summary>Counted from 0, with the last page's number.</summary>
    public static (IEnumerable<T> Shown, int Index, int Last) Of<T>(IReadOnlyCollection<T> all, int index, int size)
    {
        var last = Math.Max(0, (all.Count - 1) / size);
        index = Math.Clamp(index, 0, last);
        return (all.Skip(index * size).Take(size), index, last);
    }
}
