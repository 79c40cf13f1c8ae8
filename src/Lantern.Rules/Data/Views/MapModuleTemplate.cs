using System.Numerics;
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Views;

/// <summary>The stage of a place: scenery, light and positions. All positions are in world units, with 0 0 in the middle.</summary>
public sealed class MapModuleTemplate : DataAsset
{
    /// <summary>Silhouettes on the horizon, from left to right.</summary>
    [Picture] public string[] scenery = [];

    /// <summary>Smaller silhouettes on more distant hills.</summary>
    [Picture, Short("far")] public string[] farScenery = [];

    /// <summary>Things on the ground. They don't block fighters.</summary>
    [Picture, Short("floor")] public string[] floorScenery = [];

    /// <summary>Things that hang from the ceiling. Only enclosed stages have them; other stages have a sky with a lantern.</summary>
    [Picture] public string[] roof = [];

    public AirType air;
    public Color sky = Color.FromHex("E8963C");
    public Color ground = Color.FromHex("8A4F32");
    [Short("music"), Sound] public string backGround = "battle";

    /// <summary>Where waves of monsters appear.</summary>
    [Short("mobsAt")] public Vector2[] spawnPoints = [new(2.5f, 0.5f), new(3, 2.2f), new(3, -1.2f)];

    /// <summary>Points near which heroes appear in a village. One is chosen at random.</summary>
    [Short("partyAt")] public Vector2[] villageHeroSpawnPoints = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];
    [Short("heroAt")] public Vector2 heroSpawnPoint = new(-4, 0);
    public Vector2 leftTop = new(-7, 4);
    public Vector2 rightBottom = new(7, -5);

    /// <summary>Obstacles that fighters walk around.</summary>
    [Short("obstacle")] public List<ObstacleInfo> tileBodyColliders = [];

    /// <summary>Blocked squares with a side of one world unit, each given by its lower left corner.</summary>
    [Short("blocked")] public Vector2[] fullTileColliders = [];

    [Short("npc")] public List<NpcInfo> npcInfos = [];

    [Short("night")] public bool needTurnOnCombatLight;

    /// <summary>Ambient light at night. Fully transparent = default light.</summary>
    [Short("light")] public Color lightColor;
    public float lightIntensity = 1;

    /// <summary>Number of this variant of the stage; 0 = the original.</summary>
    public int number { get; private set; }

    /// <summary>Creates a variant of the stage for another place. Obstacles are moved, and every second variant is mirrored.</summary>
    public MapModuleTemplate CreateVariant(int newNumber)
    {
        var xFactor = newNumber % 2 == 0 ? 1 : -1;
        var variant = (MapModuleTemplate)MemberwiseClone();
        variant.number = newNumber;
        variant.spawnPoints = [.. spawnPoints.Select(point => point with { X = point.X * xFactor })];
        variant.heroSpawnPoint = heroSpawnPoint with { X = heroSpawnPoint.X * xFactor };
        variant.tileBodyColliders =
            [.. tileBodyColliders.Select((obstacle, index) => obstacle.MovedTo(new(xFactor * (obstacle.position.X + Shift(index)), obstacle.position.Y)))];
        return variant;

        // Up to 2 world units to either side. The golden ratio (0.618) makes the shift differ between variants.
        float Shift(int index) => 4 * ((newNumber * 0.618f + index * 0.5f) % 1 - 0.5f);
    }
}

/// <summary>Particles in the air above a stage.</summary>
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

/// <summary>A round obstacle on a stage, such as a rock, a well or a tree.</summary>
public sealed class ObstacleInfo
{
    [Picture] public string icon = "";
    public Vector2 position;
    [Short("radius")] public float bodyRadius = 0.4f;

    /// <summary>Radius of the obstacle's light at night; 0 = no light.</summary>
    [Short("light")] public float lightRadius;

    public ObstacleInfo MovedTo(Vector2 newPosition) => new() { icon = icon, position = newPosition, bodyRadius = bodyRadius, lightRadius = lightRadius };
}

/// <summary>An NPC on a stage. It trades with heroes nearby or takes parties to other places.</summary>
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

/// <summary>A destination that an NPC takes parties to, and the price in souls.</summary>
public sealed class TransInfo
{
    public MapNodeTemplate target = null!;
    public int cost;
}
