using System.Collections;

namespace Lantern.Rules.Data;

/// <summary>All entries of one kind, in the order in which they were written, found by their number.</summary>
public sealed class TemplateList<T> : IEnumerable<T>, ITemplateList where T : DataAsset, new()
{
    readonly List<T> entries = [];
    readonly Dictionary<int, T> byIndex = [];

    /// <summary>The entry of that number; nothing for a number that no entry has.</summary>
    public T? this[int index] => byIndex.GetValueOrDefault(index);

    /// <summary>Adds the entry unless its number is taken.</summary>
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

/// <summary>A list of any kind, as the loader fills it.</summary>
interface ITemplateList
{
    DataAsset Create();

    /// <summary>Gives the entry that has the number already, if there is one.</summary>
    DataAsset? Add(DataAsset entry);
}
