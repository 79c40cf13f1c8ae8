namespace Lantern.Rules.Data.Loading;

/// <summary>Finds entries by name. Kinds have their names apart: a skill and its buff may be called the same.</summary>
sealed class AssetNames
{
    readonly Dictionary<Type, Dictionary<string, DataAsset>> kinds = [];

    /// <summary>False when the kind has that name already.</summary>
    public bool Add(DataAsset asset)
    {
        if (!kinds.TryGetValue(asset.GetType(), out var names))
            kinds.Add(asset.GetType(), names = []);
        return names.TryAdd(asset.name, asset);
    }

    /// <summary>The entry of that type or of one that extends it: equipment is found among the items too.</summary>
    public DataAsset Find(Type type, string name)
    {
        foreach (var (kind, names) in kinds)
            if (type.IsAssignableFrom(kind) && names.TryGetValue(name, out var asset))
                return asset;
        throw new FormatException($"there is no {type.Name} '{name}'");
    }
}
