using System.Collections;

namespace Lantern.Rules.Data;

/// <summary>All entries of one kind in the order of the data files. They can also be found by index.</summary>
public sealed class TemplateList<T> : IEnumerable<T>, ITemplateList where T : DataAsset, new()
{
    readonly List<T> entries = [];
    readonly Dictionary<int, T> byIndex = [];

    /// <summary>The entry with the given index, or null.</summary>
    public T? this[int index] => byIndex.GetValueOrDefault(index);

    /// <summary>Adds the entry. Returns false if another entry has the same index.</summary>
    public bool Add(T entry)
    {
        if (!byIndex.TryAdd(entry.index.Value, entry))
            return false;
        entries.Add(entry);
        return true;
    }

    DataAsset ITemplateList.Create() => new T();

    DataAsset? ITemplateList.Add(DataAsset entry) => Add((T)entry) ? null : byIndex[entry.index.Value];

    public List<T>.Enumerator GetEnumerator() => entries.GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

/// <summary>Lets the loader fill a list without knowing the type of its entries.</summary>
interface ITemplateList
{
    DataAsset Create();

    /// <summary>Adds the entry and returns null, or returns the entry that already has its index.</summary>
    DataAsset? Add(DataAsset entry);
}
