using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>The stage of a place: its scenery, its light and where everyone stands. In world units, the middle at 0 0.</summary>
public sealed class MapModuleTemplate : DataAsset
{
    /// <summary>Silhouettes on the horizon, from left to right.</summary>
    [Picture] public string[] scenery = [];

    /// <summary>Smaller ones on the hills behind.</summary>
    [Picture, Short("far")] public string[] farScenery = [];

    /// <summary>What grows or lies on the ground, and is in nobody's way.</summary>
    [Picture, Short("floor")] public string[] floorScenery = [];

    /// <summary>What hangs from the roof. Only closed places have one: no lantern lights their sky.</summary>
    [Picture] public string[] roof = [];

    public AirType air;
    public Color sky = Color.FromHex("E8963C");
    public Color ground = Color.FromHex("8A4F32");
    [Short("music"), Sound] public string backGround = "battle";

    /// <summary>Where waves of monsters appear.</summary>
    [Short("mobsAt")] public Vector2[] spawnPoints = [new(2.5f, 0.5f), new(3, 2.2f), new(3, -1.2f)];

    /// <summary>Where a party stands when no fight is on.</summary>
    [Short("partyAt")] public Vector2[] villageHeroSpawnPoints = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];
    [Short("heroAt")] public Vector2 heroSpawnPoint = new(-4, 0);
    public Vector2 leftTop = new(-7, 4);
    public Vector2 rightBottom = new(7, -5);

    /// <summary>What fighters have to walk around.</summary>
    [Short("obstacle")] public List<ObstacleInfo> tileBodyColliders = [];

    /// <summary>Unit squares that nobody enters, each named by its lower left corner.</summary>
    [Short("blocked")] public Vector2[] fullTileColliders = [];

    [Short("npc")] public List<NpcInfo> npcInfos = [];

    [Short("night")] public bool needTurnOnCombatLight;

    /// <summary>The light of the whole stage at night; fully transparent: as everywhere.</summary>
    [Short("light")] public Color lightColor;
    public float lightIntensity = 1;

    /// <summary>Which of those that were made from the same one; by it they differ. 0 is the first.</summary>
    public int number { get; private set; }

    /// <summary>Another place of the same land: everything stands elsewhere, and in every second one left is right.</summary>
    public MapModuleTemplate Vary(int newNumber)
    {
        var side = newNumber % 2 == 0 ? 1 : -1;
        var other = (MapModuleTemplate)MemberwiseClone();
        other.number = newNumber;
        other.spawnPoints = [.. spawnPoints.Select(point => point with { X = point.X * side })];
        other.heroSpawnPoint = heroSpawnPoint with { X = heroSpawnPoint.X * side };
        other.tileBodyColliders =
            [.. tileBodyColliders.Select((obstacle, index) => obstacle.At(new(side * (obstacle.position.X + Shift(index)), obstacle.position.Y)))];
        return other;

        float Shift(int index) => 4 * ((newNumber * 0.618f + index * 0.5f) % 1 - 0.5f);
    }
}

/// <summary>What is in the air over a stage.</summary>
public enum AirType
{
    Clear,
    Fireflies,
    Leaves,
    Mist,
    Dust,
    Lanterns,
    Snow,
    Embers,
}

/// <summary>Something round that stands on a stage: a rock, a well, a tree.</summary>
public sealed class ObstacleInfo
{
    [Picture] public string icon = "";
    public Vector2 position;
    [Short("radius")] public float bodyRadius = 0.4f;

    /// <summary>How far it shines at night.</summary>
    [Short("light")] public float lightRadius;

    public ObstacleInfo At(Vector2 place) => new() { icon = icon, position = place, bodyRadius = bodyRadius, lightRadius = lightRadius };
}

/// <summary>Someone on a stage who trades with a hero that comes near, or takes parties elsewhere.</summary>
public sealed class NpcInfo
{
    [Short("name"), Shown] public string npcName = "";
    [Short("type")] public NpcType npcType;
    [Picture] public string icon = "";
    public Vector2 position;
    [Short("radius")] public float areaRadius = 1;
    [Short("shop")] public ShopTemplate? shopTemplate;
    [Short("to")] public List<TransInfo> transInfos = [];
}

public enum NpcType
{
    ShopNpc,
    JobSkillNpc,
    TansNpc,
}

/// <summary>A place that parties are taken to, and what that costs.</summary>
public sealed class TransInfo
{
    public MapNodeTemplate target = null!;
    public int cost;
}
