using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Shops;

public sealed class ArtifactTemplate : IndexTemplate
{
    [Short("row")] public List<ArtifactStateInfo> artifactInfos = [];

    /// <summary>Number of levels in all rows.</summary>
    public int LevelCount => artifactInfos.Sum(static row => row.artifactValues.Count);
}

/// <summary>One row of an artifact, with several levels. Its highest completed level can be worn as an honorific title.</summary>
public sealed class ArtifactStateInfo
{
    [Shown] public string name = "";

    /// <summary>Index of the row, from 1 on.</summary>
    [Short("row")] public IntValue rowIndex;
    [Short("huntPerLevel")] public IntValue hunterPointPerLevel;
    [Short("rarity")] public Rarity defaultRarity;

    /// <summary>Whether all levels have the default rarity. Otherwise the rarity rises with the level.</summary>
    public bool sameRarity;
    [Short("hide")] public bool hideInlist;
    [Short("level")] public List<ArtifactValue> artifactValues = [];

    public string GetName() => DisplayLanguage.GetWord(name);

    /// <summary>Returns the rarity of a level, which determines its colour. The first level is 1.</summary>
    public Rarity GetRarity(int level) => sameRarity ? defaultRarity : defaultRarity + level - 1;
}

/// <summary>One level of an artifact row.</summary>
public sealed class ArtifactValue
{
    /// <summary>Index of the item that represents the level. Loaded, but not used.</summary>
    [Short("item")] public IntValue itemIndex;
    [Short("stat")] public List<KeyValue<StateType, IntValue>> states = [];

    /// <summary>Items that the level requires. The value is their number, but for equipment the forge level of a single piece.</summary>
    [Short("needs")] public List<KeyValue<ItemTemplate, IntValue>> requireItems = [];
}
