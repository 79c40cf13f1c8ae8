namespace Lantern.Rules.Data;

/// <summary>An entry of the authored data that others can name.</summary>
public abstract class DataAsset
{
    /// <summary>In Chinese.</summary>
    public string name = "";

    /// <summary>Names the entry to the server and in the client's records.</summary>
    public IntValue index;
}
