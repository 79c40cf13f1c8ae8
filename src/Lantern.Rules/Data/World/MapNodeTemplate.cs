using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.World;

/// <summary>A place on the world map.</summary>
public sealed class MapNodeTemplate : IndexTemplate
{
    /// <summary>Index of 希初村, the village where new heroes start.</summary>
    public const int StartVillage = 56;

    /// <summary>Index of the item 挑战令, the challenge token. It also pays for arena fights.</summary>
    public const int ChallengeToken = 1316;

    /// <summary>Indexes of the items that contain soul stones, the smallest first.</summary>
    const int Bag = 442, Pouch = 574, Casket = 855;

    /// <summary>Minimum number of soul stones per monster for a pouch or a casket to drop.</summary>
    const int MinStonesForPouch = 75, MinStonesForCasket = 150;

    public IntValue unlockLevel;
    [Short("area")] public MapAreaType mapAreaType;
    [Short("map")] public MapType mapType;
    [Short("stage")] public MapModuleTemplate mapModuleTemplate = null!;
    [Short("position")] public Vector2 mapNodePosition;
    [Short("pvp")] public MapPVPType mapPvpType;
    [Short("treasure")] public MapTreasureTemplate? mapTreasureTemplate;

    /// <summary>Loaded, but not used.</summary>
    public IntValue maxPlayer;

    /// <summary>Where a role is sent when it runs out of challenge points. Null = the previous place on the road.</summary>
    [Short("back")] public MapNodeTemplate? backMapNode;

    /// <summary>Challenge points that a role needs to enter.</summary>
    public IntValue challengeValue;

    /// <summary>Change of the role's challenge points after each turn. Negative in places with treasure boxes.</summary>
    public IntValue challengeValueModify;

    /// <summary>Loaded, but not used.</summary>
    [Short("expScale")] public FloatValue expAdditionScale;

    /// <summary>Hunter value that a role needs to enter.</summary>
    public IntValue attackPower;
    [Flat] public SpawnDetail spawnDetail = new();
    [Flat] public RodeNode rodeNode = new();

    /// <summary>Loaded, but not used.</summary>
    [Short("adventure")] public AdventureTemplate? adventureTemplate;

    /// <summary>Returns the place where the road to this one begins.</summary>
    public MapNodeTemplate GetRoot()
    {
        var node = this;
        while (node.rodeNode.parent is { } parent)
            node = parent;
        return node;
    }

    /// <summary>Returns the places on the road from here to the target, without this one but with the target.</summary>
    public List<MapNodeTemplate> GetRoad(MapNodeTemplate target)
    {
        List<MapNodeTemplate> up = GetPathToRoot(), down = target.GetPathToRoot();
        var junction = up.First(down.Contains);
        return [.. up.TakeWhile(place => place != junction).Skip(1), .. junction == this ? [] : new[] { junction },
            .. down.TakeWhile(place => place != junction).Reverse()];
    }

    /// <summary>Whether no monsters appear in the place.</summary>
    public bool IsPeaceful => spawnDetail.turnValues.Count == 0;

    /// <summary>Whether monsters appear in the place and staying there costs no challenge points.</summary>
    public bool IsHuntingGround => !IsPeaceful && challengeValueModify.Value >= 0;

    /// <summary>The destinations that an NPC in the place takes parties to.</summary>
    public IReadOnlyList<TransInfo> Destinations => mapModuleTemplate.npcInfos.Find(static npc => npc.npcType == NpcType.TansNpc)?.transInfos ?? [];

    /// <summary>Returns the first requirement for travelling here that a role doesn't meet, or null.</summary>
    public UnmetRequirement? FindUnmetRequirement(MapNodeTemplate? from, int soulLevel, int challengePoints, int hunterValue) =>
        from?.GetRoot() != GetRoot() ? new("距离过远", 0)
        : soulLevel < unlockLevel.Value ? new("魂力", unlockLevel.Value)
        : challengePoints < challengeValue.Value ? new("挑战点", challengeValue.Value)
        : hunterValue < attackPower.Value ? new("狩猎值", attackPower.Value)
        : null;

    /// <summary>Returns the items that can drop in the place, the rarest first.</summary>
    public List<ItemTemplate> GetDrops()
    {
        var items = ItemsOf(spawnDetail.Drops).Concat(GetChallengeItems().Select(ScriptObjectManager.GetInstance().GetItemTemplate).OfType<ItemTemplate>());
        return [.. items.Distinct().OrderByDescending(static item => item.rarity)];
    }

    /// <summary>Returns the items that only the treasure boxes of the place contain.</summary>
    public List<ItemTemplate> GetTreasure() => mapTreasureTemplate is null ? []
        : [.. ItemsOf(mapTreasureTemplate.dropDetail.dropInfoValues).Append(ScriptObjectManager.GetInstance().GetItemTemplate(TreasureRules.MapFragment)!)
            .Except(GetDrops())];

    static IEnumerable<ItemTemplate> ItemsOf(IEnumerable<DropInfoValue> groups) =>
        groups.SelectMany(static group => group.dropInfoWeightValues).Select(static candidate => candidate.itemTemplate);

    /// <summary>Returns the indexes of the items that only drop where challenge points are earned: bags of soul stones and the challenge token.</summary>
    public List<int> GetChallengeItems()
    {
        if (challengeValueModify.Value <= 0)
            return [];
        var drops = spawnDetail.turnValues.SelectMany(static turn => turn.mobInfoValues).Select(static mob => mob.dropDetail).ToList();
        var maxBaseStones = drops.Max(static drop => drop.baseSpriteStone.Value);
        var maxStones = drops.Max(static drop => drop.baseSpriteStone.Value + drop.extraSpriteStone.Value);
        List<int> items = [];
        if (maxStones < MinStonesForPouch || maxBaseStones < MinStonesForPouch)
            items.Add(Bag);
        if (maxStones >= MinStonesForPouch && (maxStones < MinStonesForCasket || maxBaseStones < MinStonesForCasket))
            items.Add(Pouch);
        if (maxStones >= MinStonesForCasket)
            items.Add(Casket);
        items.Add(ChallengeToken);
        return items;
    }

    List<MapNodeTemplate> GetPathToRoot()
    {
        var path = new List<MapNodeTemplate> { this };
        while (path[^1].rodeNode.parent is { } parent)
            path.Add(parent);
        return path;
    }

    /// <summary>Returns the highest rarity among the monsters of a place.</summary>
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

/// <summary>A requirement that a role doesn't meet, and the value that would meet it; 0 if it has no value.</summary>
public readonly record struct UnmetRequirement(string Name, int Needed)
{
    public Phrase Text
    {
        get
        {
            if (Needed == 0)
                return Name;
            return $"{DisplayLanguage.GetWord(Name)}{DisplayLanguage.Colon}{Needed}";
        }
    }
}

/// <summary>Rule for fights between parties in a place. Rival parties only attack where it is <c>Share</c>.</summary>
public enum MapPVPType
{
    Normal,
    Share,
    Guild,
}

/// <summary>The neighbours of a place in the tree of roads. The data files contain only the parent. The rest is computed.</summary>
public sealed class RodeNode
{
    [Short("road")] public MapNodeTemplate? parent;

    /// <summary>Number of roads between the place and the root of the tree.</summary>
    public int weight { get; set; }
    public List<MapNodeTemplate> childMapNodeTemplates { get; } = [];
}
