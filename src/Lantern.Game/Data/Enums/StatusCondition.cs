namespace Lantern.Game.Data.Enums;

/// <summary>What a buff does to its holder besides changing stats.</summary>
public enum StatusCondition
{
    None,
    MoveLimit,
    AttackLimit,
    SkillLimit,
    PotionLimit,
    Burn,
    Wet,
    Freezing,
    Shackles,
    Electric,
    Morass,
    Poison,
    Scared,
    Blind,
    Bleeding,
    ArmorBreaking,
    LostResistance,
    Immortal,
    LifeSaving,
    IgnoreThreat,
    CantBlock,
    CantDoge,
}
