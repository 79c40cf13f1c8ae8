using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Skills;

/// <summary>An area that a skill leaves on the battlefield.</summary>
public sealed class AoeDetail
{
    [Short("influence")] public TargetInfluenceType targetInfluenceType;
    public float randomCenterRadius;
    [Short("radius")] public float targetArea;
    [Short("during")] public float duringTime;
    public int aoeMaxCount;
    [Short("hits")] public int effectCount;
    [Short("every")] public float triggerFrequency;
    [Short("random")] public bool isRandomTarget;
    [Short("delay")] public float effectDelay;
    [Short("hitRadius")] public float effectArea;

    /// <summary>Milliseconds until it may hit the same fighter again.</summary>
    [Short("againAfter")] public IntValue effectFrequency;
    [Short("targets")] public int targetNumber;
    [Short("look")] public EffectTemplate? aoeEffect;
    [Short("warning")] public EffectTemplate? areaEffect;
    [Short("defaultWarning")] public bool useDefaultEffect = true;
    [Short("hitLook")] public EffectTemplate? effectAnimationEffect;
    [Short("move")] public AoeMoveType aoeMoveType;
    [Short("direction")] public AoeStartDirection aoeStartDirection;
    [Short("speed")] public float moveSpeed;
    public float followDistance;
    [Short("turn")] public float followAngularVelocity;
    [Short("skill")] public List<AoeSkillInfo> triggerSkillInfos = [];
    [Short("buff")] public List<AoeBuffInfo> triggerBuffInfos = [];
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];
}

/// <summary>How an area travels.</summary>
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

    /// <summary>0: the level of the skill that made the area.</summary>
    public int level;
    [Short("chance")] public float effectChance = 1;
    [Short("trigger")] public bool isTrigger;
    [Short("sound"), Sound] public string? effectAudioClip;
}

public sealed class AoeBuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;

    /// <summary>0: the level of the skill that made the area.</summary>
    public int level;
    public int stack = 1;
    public float during;
    public bool duringChanged;
    [Short("chance")] public float effectChance = 1;
    [Short("sound"), Sound] public string? effectAudioClip;
}
