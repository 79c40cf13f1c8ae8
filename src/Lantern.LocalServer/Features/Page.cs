namespace Lantern.LocalServer.Features;

/// <summary>Splits long lists into pages.</summary>
static class Page
{
    /// <summary>Returns one page, its index and the last index. Indices start at 0. An index that is too large gives the last page.</summary>
    public static (IEnumerable<T> Shown, int Index, int Last) Of<T>(IReadOnlyCollection<T> all, int index, int size)
    {
        var last = Math.Max(0, (all.Count - 1) / size);
        index = Math.Clamp(index, 0, last);
        return (all.Skip(index * size).Take(size), index, last);
    }
}
