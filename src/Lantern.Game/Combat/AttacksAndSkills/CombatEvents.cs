namespace Lantern.Game.Combat;

/// <summary>Describes dealt damage for the listeners of a fighter. The object is reused, so copy the values that you keep.</summary>
public sealed class UiDamageDetail
{
    /// <summary>Actor of the fighter that the listener belongs to.</summary>
    public CombatModule mineCombatModule = null!;

    /// <summary>The other fighter.</summary>
    public CombatMod targetCombatMod = null!;

    /// <summary>0 = normal attack.</summary>
    public int skillIndex;

    /// <summary>Damage before shields.</summary>
    public long damageValue;

    /// <summary>1 for a hit, 0 for damage that doesn't count as one, such as thorns.</summary>
    public int triggerTimes;
}

/// <summary>Describes a buff that keeps its holder from attacking or from using skills.</summary>
public sealed class UiControlDetail
{
    /// <summary>The fighter that gave the buff.</summary>
    public CombatMod mineCombatMod = null!;

    /// <summary>The fighter that has the buff.</summary>
    public CombatMod targetCombatMod = null!;

    public BuffTemplate buffTemplate = null!;
}

/// <summary>A heal by a skill or buff, in points, or in percent for the percent types.</summary>
public readonly record struct HealDetail(int skillIndex, SkillHealType skillHealType, int value);
