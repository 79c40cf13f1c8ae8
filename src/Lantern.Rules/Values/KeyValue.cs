namespace Lantern.Rules.Values;

/// <summary>One entry of a small map that keeps its order. Lists share their pairs: a changed value is changed for all that hold it.</summary>
public sealed class KeyValue<K, V>
{
    public K key = default!;
    public V value = default!;
}
