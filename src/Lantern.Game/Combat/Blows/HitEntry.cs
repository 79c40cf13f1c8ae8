namespace Lantern.Game.Combat;

/// <summary>One number of a hit or a heal.</summary>
public readonly record struct HitEntry(int SkillIndex, DamageNumberColor Color, DamageType DamageType, int Damage, DamageTriggerType TriggerType);

/// <summary>Applies one entry when its turn has come. Make it a static method: it gets all that it needs.</summary>
public delegate void HitAction(CombatMod user, CombatMod target, GFXDetail? gfxDetail, HitEntry entry);

public enum DamageNumberColor
{
    White,
    Yellow,
    Gray,
    LTGray,
    Green,
    Blue,
    LTBlue,
    RedSmall,
    RedBig,
    Red,
    Orange,
}

public enum DamageType
{
    Normal,
    Critical,
    Blocked,
    Miss,
    deadly,
}

/// <summary>What caused an entry. What nothing triggered triggers nothing itself.</summary>
public enum DamageTriggerType
{
    NoTrigger,
    NormalAttack,
    SkillAttack,
    Miss,
}
