using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

public sealed class ArtifactTemplate : IndexTemplate
{
    [Short("row")] public List<ArtifactStateInfo> artifactInfos = [];

    /// <summary>Of all its rows.</summary>
    public int LevelCount => artifactInfos.Sum(static row => row.artifactValues.Count);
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

    /// <summary>Its colour at a level, counted from 1.</summary>
    public Rarity GetRarity(int level) => sameRarity ? defaultRarity : defaultRarity + level - 1;
}

/// <summary>One level of an artifact row.</summary>
public sealed class ArtifactValue
{
    [Short("item")] public IntValue itemIndex;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];
    [Short("needs")] public List<KeyValue<ItemTemplate, IntValue>> requireItems = [];
}
