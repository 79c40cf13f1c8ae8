namespace Lantern.Game.Combat;

/// <summary>Damage or healing that is shown as one number. An attack or skill can cause several.</summary>
public readonly record struct HitEntry(int SkillIndex, DamageNumberColor Color, DamageType DamageType, int Damage, DamageTriggerType TriggerType);

/// <summary>Applies a hit when it is due, or shows the effect of a heal. Pass a static method: everything it needs is in the parameters.</summary>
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

/// <summary>How a hit turns out. The value deadly never occurs.</summary>
public enum DamageType
{
    Normal,
    Critical,
    Blocked,
    Miss,
    deadly,
}

/// <summary>The cause of a <see cref="HitEntry"/>. Damage with NoTrigger doesn't count as a hit, so it sets off no thorns.</summary>
public enum DamageTriggerType
{
    NoTrigger,
    NormalAttack,
    SkillAttack,
    Miss,
}
