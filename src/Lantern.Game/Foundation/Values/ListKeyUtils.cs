/*
 * Finds, sets and removes pairs through one linear search from the front, Find, which compares the
 * numbers inside the keys.
 */
using System.Diagnostics.CodeAnalysis;

namespace Lantern.Game.Foundation.Values;

/// <summary>Uses a list of pairs as a map. If several pairs have the same key, only the first one is used.</summary>
public static class ListKeyUtils
{
    /// <summary>
    /// A missing key gives default, so with int values it looks like a stored 0; TryGetListValue
    /// tells them apart.
    /// </summary>
    public static V? GetListValue<V>(IReadOnlyList<KeyValue<LongValue, V>> list, LongValue key) =>
        TryGetListValue(list, key, out var value) ? value : default;

    public static bool TryGetListValue<V>(IReadOnlyList<KeyValue<LongValue, V>> list, LongValue key, [MaybeNullWhen(false)] out V outValue)
    {
        var index = Find(list, key);
        outValue = index < 0 ? default : list[index].value;
        return index >= 0;
    }

    public static void SetListValue<V>(List<KeyValue<LongValue, V>> list, LongValue key, V value)
    {
        var index = Find(list, key);
        // An existing pair object is changed in place and keeps its position.
        if (index < 0)
            list.Add(new KeyValue<LongValue, V> { key = key, value = value });
        else
            list[index].value = value;
    }

    /// <summary>
    /// With keys 5, 7, 5, removing 5 leaves 7, 5, and a lookup then finds the later pair.
    /// </summary>
    public static void RemoveListValue<V>(List<KeyValue<LongValue, V>> list, LongValue key)
    {
        var index = Find(list, key);
        if (index >= 0)
            list.RemoveAt(index);
    }

    static int Find<V>(IReadOnlyList<KeyValue<LongValue, V>> list, LongValue key)
    {
        for (var i = 0; i < list.Count; i++)
            if (list[i].key.Value == key.Value)
                return i;
        return -1;
    }
}
