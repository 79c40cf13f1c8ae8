namespace Lantern.Rules.Values;

/// <summary>
/// A key with a value. Lists of pairs serve as small maps that keep their order. Lists can share pairs, so a changed value affects all of
/// them.
/// </summary>
public sealed class KeyValue<K, V>
{
    public K key = default!;
    public V value = default!;
}
