namespace Lantern.Game.Combat;

/// <summary>A blow, told to those who listen to a fighter. Each fighter reuses its records: copy what you keep.</summary>
public sealed class UiDamageDetail
{
    /// <summary>The actor of the fighter that is listened to.</summary>
    public CombatModule mineCombatModule = null!;

    /// <summary>The other one.</summary>
    public CombatMod targetCombatMod = null!;

    /// <summary>0: a normal attack.</summary>
    public int skillIndex;

    /// <summary>Before shields take their part.</summary>
    public long damageValue;

    /// <summary>1 for an attack or a skill, 0 for what nothing triggered.</summary>
    public int triggerTimes;
}

/// <summary>A buff that keeps its holder from attacking or from using skills.</summary>
public sealed class UiControlDetail
{
    public CombatMod mineCombatMod = null!;
    public CombatMod targetCombatMod = null!;
    public BuffTemplate buffTemplate = null!;
}

/// <summary>What a skill or a buff restores: points, or percent for the percent types.</summary>
public readonly record struct HealDetail(int skillIndex, SkillHealType skillHealType, int value);
