using System.Numerics;
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.World;

/// <summary>A place of the world map.</summary>
public sealed class MapNodeTemplate : IndexTemplate
{
    public IntValue unlockLevel;
    [Short("area")] public MapAreaType mapAreaType;
    [Short("map")] public MapType mapType;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("position")] public Vector2 mapNodePosition;
    [Short("pvp")] public MapPVPType mapPvpType;
    [Short("treasure")] public MapTreasureTemplate? mapTreasureTemplate;
    public IntValue maxPlayer;
    [Short("back")] public MapNodeTemplate? backMapNode;
    public IntValue challengeValue;

    /// <summary>Below 0 on a node with treasure boxes.</summary>
    public IntValue challengeValueModify;
    [Short("expScale")] public FloatValue expAdditionScale;
    public IntValue attackPower;
    [Flat] public SpawnDetail spawnDetail = new();
    [Flat] public RodeNode rodeNode = new();
    [Short("adventure")] public AdventureTemplate? adventureTemplate;

    /// <summary>Where its road begins.</summary>
    public MapNodeTemplate GetRoot()
    {
        var node = this;
        while (node.rodeNode.parent is { } parent)
            node = parent;
        return node;
    }

    /// <summary>The highest rarity among the monsters of a node.</summary>
    public Rarity GetMapRarity(MapNodeTemplate mapNodeTemplate)
    {
        var highest = Rarity.Normal;
        foreach (var turn in mapNodeTemplate.spawnDetail.turnValues)
            foreach (var mob in turn.mobInfoValues)
                if (mob.monsterTemplate.rarity > highest)
                    highest = mob.monsterTemplate.rarity;
        return highest;
    }
}

/// <summary>Who may fight whom on a map node.</summary>
public enum MapPVPType
{
    Normal,
    Share,
    Guild,
}

/// <summary>A map node's place in the tree of roads. Only the parent is written; the rest follows from it.</summary>
public sealed class RodeNode
{
    [Short("road")] public MapNodeTemplate? parent;

    /// <summary>How many roads lie between the node and the beginning of its tree.</summary>
    public int weight { get; set; }
    public List<MapNodeTemplate> childMapNodeTemplates { get; } = [];
}
