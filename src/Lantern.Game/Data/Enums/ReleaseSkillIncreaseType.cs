namespace Lantern.Game.Data.Enums;

/// <summary>What an advance step of a skill raises.</summary>
public enum ReleaseSkillIncreaseType
{
    Cost,
    CooldownScale,
    AttackScale,
    Attack,
    FixedDamage,
    DamageScale,
    DamageTimes,
}
