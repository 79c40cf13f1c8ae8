namespace Lantern.Rules.Data;

/// <summary>Base of all entries of the data files that other entries can refer to by name.</summary>
public abstract class DataAsset
{
    /// <summary>Chinese name, unique among the entries of its kind.</summary>
    public string name = "";

    /// <summary>Number that identifies the entry in messages and saved games. Unique among the entries of its kind.</summary>
    public IntValue index;
}
