using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>An area on the stage in which a skill keeps acting.</summary>
public sealed class AoeDetail
{
    [Short("influence")] public TargetInfluenceType targetInfluenceType;

    /// <summary>Maximum distance of the centre from the target, in world units. The actual point is random; 0 = no offset.</summary>
    public float randomCenterRadius;

    /// <summary>
    /// Size of the area in world units. It reaches 0.58 of this value to each side and 0.41 up and down, because the ground is seen at an angle.
    /// </summary>
    [Short("radius")] public float targetArea;

    /// <summary>Lifetime in seconds.</summary>
    [Short("during")] public float duringTime;

    /// <summary>Maximum number of such areas per user. 0 = unlimited for the player's heroes, 1 for all other fighters.</summary>
    public int aoeMaxCount;

    /// <summary>Number of hits after which the area disappears; 0 = unlimited.</summary>
    [Short("hits")] public int effectCount;

    /// <summary>Seconds between two hits.</summary>
    [Short("every")] public float triggerFrequency;

    /// <summary>Whether the area hits random points inside it instead of the fighters it contains.</summary>
    [Short("random")] public bool isRandomTarget;

    /// <summary>Seconds between the warning and the hit.</summary>
    [Short("delay")] public float effectDelay;

    /// <summary>Drawn size of a hit. Delayed and random hits find targets within the square root of this value, in world units.</summary>
    [Short("hitRadius")] public float effectArea;

    /// <summary>Milliseconds before the area can hit the same fighter again; 0 = no limit.</summary>
    [Short("againAfter")] public IntValue effectFrequency;

    /// <summary>Maximum number of fighters or points per hit. 0 = all fighters inside, or one random point.</summary>
    [Short("targets")] public int targetNumber;
    [Short("look")] public EffectTemplate? aoeEffect;
    [Short("warning")] public EffectTemplate? areaEffect;
    [Short("defaultWarning")] public bool useDefaultEffect = true;
    [Short("hitLook")] public EffectTemplate? effectAnimationEffect;
    [Short("move")] public AoeMoveType aoeMoveType;
    [Short("direction")] public AoeStartDirection aoeStartDirection;

    /// <summary>World units per second.</summary>
    [Short("speed")] public float moveSpeed;

    /// <summary>Distance from the target at which a homing area stops, in world units. Only used if <see cref="followAngularVelocity"/> is 0.</summary>
    public float followDistance;

    /// <summary>Share of the angle to the target by which a homing area rotates per second; 0 = it faces the target at once.</summary>
    [Short("turn")] public float followAngularVelocity;
    [Short("skill")] public List<AoeSkillInfo> triggerSkillInfos = [];
    [Short("buff")] public List<AoeBuffInfo> triggerBuffInfos = [];

    /// <summary>Loaded, but has no effect: areas don't dispel buffs.</summary>
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];
}

/// <summary>
/// Direction in which an area travels. Target: towards its creator's target. MoveDirection: the one in which its creator walks. EffectPosition:
/// from the centre of the area to the target of the skill. CloseTarget: homing. Reverse means the opposite direction.
/// </summary>
public enum AoeMoveType
{
    NoMove,
    Target,
    ReverseTarget,
    MoveDirection,
    EffectPosition,
    EffectPositionReverse,
    CloseTarget,
}

public enum AoeStartDirection
{
    Default,
    Random,
}

public sealed class AoeSkillInfo
{
    [Short("name")] public SkillTemplate skillTemplate = null!;

    /// <summary>Level of the skill; 0 = the level of the skill that created the area.</summary>
    public int level;

    /// <summary>Chance from 0 to 1.</summary>
    [Short("chance")] public float effectChance = 1;

    /// <summary>Whether the hits count for combo points, thorns and charges.</summary>
    [Short("trigger")] public bool isTrigger;
    [Short("sound"), Sound] public string? effectAudioClip;
}

public sealed class AoeBuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;

    /// <summary>Level of the buff; 0 = the level of the skill that created the area.</summary>
    public int level;
    public int stack = 1;

    /// <summary>Duration in seconds.</summary>
    public float during;

    /// <summary>Loaded, but has no effect.</summary>
    public bool duringChanged;

    /// <summary>Chance from 0 to 1.</summary>
    [Short("chance")] public float effectChance = 1;
    [Short("sound"), Sound] public string? effectAudioClip;
}
