using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

/// <summary>A place of the world map.</summary>
public sealed class MapNodeTemplate : IndexTemplate
{
    /// <summary>希初村, where all heroes begin.</summary>
    public const int First = 56;

    /// <summary>挑战令, which also pays for fights of honour.</summary>
    public const int ChallengeToken = 1316;

    /// <summary>Soul stones to be found, the least first.</summary>
    const int Bag = 442, Pouch = 574, Casket = 855;

    /// <summary>From so many soul stones a monster on, that is what they are found in.</summary>
    const int ForPouch = 75, ForCasket = 150;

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

    /// <summary>All places on the way to another one, which comes last: up to where the roads part, then down again.</summary>
    public List<MapNodeTemplate> GetRoad(MapNodeTemplate target)
    {
        List<MapNodeTemplate> up = GetWayToRoot(), down = target.GetWayToRoot();
        var parting = up.First(down.Contains);
        return [.. up.TakeWhile(place => place != parting).Skip(1), .. parting == this ? [] : new[] { parting },
            .. down.TakeWhile(place => place != parting).Reverse()];
    }

    /// <summary>No monsters come here.</summary>
    public bool IsPeaceful => spawnDetail.turnValues.Count == 0;

    /// <summary>Monsters come here, and nobody pays for being here.</summary>
    public bool IsHuntingGround => !IsPeaceful && challengeValueModify.Value >= 0;

    /// <summary>Where somebody here takes travellers along to.</summary>
    public IReadOnlyList<TransInfo> Rides => mapModuleTemplate.npcInfos.Find(static npc => npc.npcType == NpcType.TansNpc)?.transInfos ?? [];

    /// <summary>What keeps a role from coming here from another place, or nothing.</summary>
    public Obstacle? GetObstacle(MapNodeTemplate? from, int soulLevel, int challengePoints, int power) =>
        from?.GetRoot() != GetRoot() ? new("距离过远", 0)
        : soulLevel < unlockLevel.Value ? new("魂力", unlockLevel.Value)
        : challengePoints < challengeValue.Value ? new("挑战点", challengeValue.Value)
        : power < attackPower.Value ? new("狩猎值", attackPower.Value)
        : null;

    /// <summary>What the monsters leave here, the rarest first.</summary>
    public List<ItemTemplate> GetDrops()
    {
        var left = ItemsOf(spawnDetail.Drops).Concat(GetChallengeItems().Select(ScriptObjectManager.GetInstance().GetItemTemplate).OfType<ItemTemplate>());
        return [.. left.Distinct().OrderByDescending(static item => item.rarity)];
    }

    /// <summary>What only the boxes hold that fill up here.</summary>
    public List<ItemTemplate> GetTreasure() => mapTreasureTemplate is null ? []
        : [.. ItemsOf(mapTreasureTemplate.dropDetail.dropInfoValues).Append(ScriptObjectManager.GetInstance().GetItemTemplate(TreasureRules.MapPiece)!)
            .Except(GetDrops())];

    static IEnumerable<ItemTemplate> ItemsOf(IEnumerable<DropInfoValue> groups) =>
        groups.SelectMany(static group => group.dropInfoWeightValues).Select(static candidate => candidate.itemTemplate);

    /// <summary>The soul stones in bags and the token that are found only where challenge points are earned.</summary>
    public List<int> GetChallengeItems()
    {
        if (challengeValueModify.Value <= 0)
            return [];
        var drops = spawnDetail.turnValues.SelectMany(static turn => turn.mobInfoValues).Select(static mob => mob.dropDetail).ToList();
        var least = drops.Max(static drop => drop.baseSpriteStone.Value);
        var most = drops.Max(static drop => drop.baseSpriteStone.Value + drop.extraSpriteStone.Value);
        List<int> items = [];
        if (most < ForPouch || least < ForPouch)
            items.Add(Bag);
        if (most >= ForPouch && (most < ForCasket || least < ForCasket))
            items.Add(Pouch);
        if (most >= ForCasket)
            items.Add(Casket);
        items.Add(ChallengeToken);
        return items;
    }

    List<MapNodeTemplate> GetWayToRoot()
    {
        var way = new List<MapNodeTemplate> { this };
        while (way[^1].rodeNode.parent is { } parent)
            way.Add(parent);
        return way;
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

/// <summary>What a place asks for, and how much of it.</summary>
public readonly record struct Obstacle(string What, int Needed)
{
    public Phrase Text
    {
        get
        {
            if (Needed == 0)
                return What;
            return $"{DisplayLanguage.GetWord(What)}{DisplayLanguage.Colon}{Needed}";
        }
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
