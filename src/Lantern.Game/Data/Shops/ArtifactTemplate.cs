using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class ArtifactTemplate : IndexTemplate
{
    [Short("row")] public List<ArtifactStateInfo> artifactInfos = [];
}

/// <summary>One row of an artifact.</summary>
public sealed class ArtifactStateInfo
{
    [Shown] public string name = "";

    /// <summary>Counted from 1: its place among the rows.</summary>
    [Short("row")] public IntValue rowIndex;
    [Short("huntPerLevel")] public IntValue hunterPointPerLevel;
    [Short("rarity")] public Rarity defaultRarity;

    /// <summary>Every level has that rarity; else it rises with the level.</summary>
    public bool sameRarity;
    [Short("hide")] public bool hideInlist;
    [Short("level")] public List<ArtifactValue> artifactValues = [];

    public string GetName() => DisplayLanguage.GetWord(name);
}

/// <summary>One level of an artifact row.</summary>
public sealed class ArtifactValue
{
    [Short("item")] public IntValue itemIndex;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];
    [Short("needs")] public List<KeyValue<ItemTemplate, IntValue>> requireItems = [];
}
