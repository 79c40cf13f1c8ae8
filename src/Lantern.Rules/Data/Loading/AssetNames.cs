namespace Lantern.Rules.Data.Loading;

/// <summary>Finds entries by name. Names are unique only within a kind: a skill and its buff may have the same name.</summary>
sealed class AssetNames
{
    readonly Dictionary<Type, Dictionary<string, DataAsset>> kinds = [];

    /// <summary>Adds the entry. Returns false if its kind already contains the name.</summary>
    public bool Add(DataAsset asset)
    {
        if (!kinds.TryGetValue(asset.GetType(), out var names))
            kinds.Add(asset.GetType(), names = []);
        return names.TryAdd(asset.name, asset);
    }

    /// <summary>Returns the entry of the given type or of a derived type: equipment is also found as an item.</summary>
    public DataAsset Get(Type type, string name)
    {
        foreach (var (kind, names) in kinds)
            if (type.IsAssignableFrom(kind) && names.TryGetValue(name, out var asset))
                return asset;
        throw new FormatException($"there is no {type.Name} '{name}'");
    }
}
