namespace Lantern.Game.Combat;

/// <summary>
/// The values that decide a hit between two fighters, for normal attacks and skills alike. If a skill has several targets, the dodge and block of its main
/// target count for all of them, unless the skill is aimed at its user.
/// </summary>
readonly struct Odds
{
    const float MinDamageFactor = 0.1f;
    const float MinHitChance = 0.15f;
    const float MinReductionFactor = 0.15f;
    const float MaxBlockChance = 0.85f;
    const int MaxAccuracy = 80;

    readonly float damageFactor;
    readonly float damageBonus;
    readonly int criticalPercent;

    /// <summary>Number of levels that the target is above the attacker; 0 if it is below.</summary>
    public readonly int LevelGap;

    /// <summary>Negative if the attacker penetrates more defence than the target has.</summary>
    public readonly int Defence;

    /// <summary>Lowest attack value that can be drawn: 0 = the minimum attack, 1 = the maximum. At most 0.8; can be negative.</summary>
    public readonly float Accuracy;
    public readonly float HitChance;
    public readonly float BlockChance;
    public readonly float BlockFactor;
    public readonly float CriticalFactor;
    public readonly float IncreaseFactor;
    public readonly float ReductionFactor;

    public Odds(CombatLogic logic, CombatMod attacker, CombatMod target, CombatMod mainTarget)
    {
        damageFactor = Math.Max(MinDamageFactor, 1 + logic.DamageScale(attacker, mainTarget)) * logic.PVPDamage();
        damageBonus = logic.DamageAddition(attacker, mainTarget);
        LevelGap = Math.Max(0, target.GetLevel() - attacker.GetLevel());
        Defence = target.GetCombatState(StateType.Defence) - attacker.GetCombatState(StateType.Penetrate) + 2 * LevelGap;
        var accuracy = Math.Max(0, attacker.GetCombatState(StateType.Accuracy)) - mainTarget.GetCombatState(StateType.Agile) - 2 * LevelGap;
        Accuracy = Math.Min(MaxAccuracy, accuracy) / 100f;
        var hitRate = attacker.GetCombatState(StateType.HitRate) / 100f;
        HitChance = Math.Max(MinHitChance + Math.Min(0, hitRate), 1 + hitRate - mainTarget.GetCombatState(StateType.Dodge) / 100f);
        var blockPercent = mainTarget.GetCombatState(StateType.Block) - attacker.GetCombatState(StateType.IgnoreBlocking);
        BlockChance = Math.Min(MaxBlockChance, blockPercent / 100f + 0.03f * LevelGap);
        BlockFactor = 1f / (mainTarget.GetCombatState(StateType.BlockStrength) + 2);
        CriticalFactor = 2 + (attacker.GetCombatState(StateType.CriticalDamage) - mainTarget.GetCombatState(StateType.CriticalResist)) / 100f;
        criticalPercent = attacker.GetCombatState(StateType.Critical) - target.GetCombatState(StateType.CriticalResist) - LevelGap;
        IncreaseFactor = 1 + attacker.GetCombatState(StateType.DamageIncrease) / 100f;
        var reductionPercent = target.GetCombatState(StateType.DamageReducePercent) - attacker.GetCombatState(StateType.IgnoreDamageReduce);
        ReductionFactor = Math.Clamp(1 - reductionPercent / 100f, MinReductionFactor, 1);
    }

    public static DamageType TypeOf(bool isBlocked, bool isCritical) =>
        isBlocked ? DamageType.Blocked : isCritical ? DamageType.Critical : DamageType.Normal;

    /// <summary>Returns the chance of a critical hit against this defence, in percent.</summary>
    public int CriticalChance(int defence) => criticalPercent - defence / 12;

    /// <summary>Applies the modifiers of the current battle to a hit. It deals at least 1 damage.</summary>
    public int Damage(float hitDamage) => damageBonus + damageFactor * hitDamage is > 1 and < float.PositiveInfinity and var damage ? (int)damage : 1;
}
