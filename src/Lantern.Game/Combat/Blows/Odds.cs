namespace Lantern.Game.Combat;

/// <summary>
/// What decides a blow between two fighters, for normal attacks and skills alike. A skill that reaches several tests them all
/// against the guard of the one it was aimed at.
/// </summary>
readonly struct Odds
{
    const float LeastScale = 0.1f;
    const float HitFloor = 0.15f;
    const float LeastReduction = 0.15f;
    const float MostBlockChance = 0.85f;
    const int MostAccuracy = 80;

    readonly float scale;
    readonly float addition;
    readonly int critical;

    /// <summary>By how many levels the target is above the attacker.</summary>
    public readonly int LevelGap;

    /// <summary>Below 0 for who penetrates more than there is.</summary>
    public readonly int Defence;

    /// <summary>The share of the attack range that is sure.</summary>
    public readonly float Accuracy;
    public readonly float HitChance;
    public readonly float BlockChance;
    public readonly float BlockFactor;
    public readonly float CriticalFactor;
    public readonly float Increase;
    public readonly float Reduction;

    public Odds(CombatLogic logic, CombatMod attacker, CombatMod target, CombatMod guard)
    {
        scale = Math.Max(LeastScale, 1 + logic.DamageScale(attacker, guard)) * logic.PVPDamage();
        addition = logic.DamageAddition(attacker, guard);
        LevelGap = Math.Max(0, target.GetLevel() - attacker.GetLevel());
        Defence = target.GetCombatState(StateType.Defence) - attacker.GetCombatState(StateType.Penetrate) + 2 * LevelGap;
        var accuracy = Math.Max(0, attacker.GetCombatState(StateType.Accuracy)) - guard.GetCombatState(StateType.Agile) - 2 * LevelGap;
        Accuracy = Math.Min(MostAccuracy, accuracy) / 100f;
        var hitRate = attacker.GetCombatState(StateType.HitRate) / 100f;
        HitChance = Math.Max(HitFloor + Math.Min(0, hitRate), 1 + hitRate - guard.GetCombatState(StateType.Dodge) / 100f);
        var block = guard.GetCombatState(StateType.Block) - attacker.GetCombatState(StateType.IgnoreBlocking);
        BlockChance = Math.Min(MostBlockChance, block / 100f + 0.03f * LevelGap);
        BlockFactor = 1f / (guard.GetCombatState(StateType.BlockStrength) + 2);
        CriticalFactor = 2 + (attacker.GetCombatState(StateType.CriticalDamage) - guard.GetCombatState(StateType.CriticalResist)) / 100f;
        critical = attacker.GetCombatState(StateType.Critical) - target.GetCombatState(StateType.CriticalResist) - LevelGap;
        Increase = 1 + attacker.GetCombatState(StateType.DamageIncrease) / 100f;
        var reduced = target.GetCombatState(StateType.DamageReducePercent) - attacker.GetCombatState(StateType.IgnoreDamageReduce);
        Reduction = Math.Clamp(1 - reduced / 100f, LeastReduction, 1);
    }

    public static DamageType TypeOf(bool isBlocked, bool isCritical) =>
        isBlocked ? DamageType.Blocked : isCritical ? DamageType.Critical : DamageType.Normal;

    /// <summary>In percent, against this much defence.</summary>
    public int CriticalChance(int defence) => critical - defence / 12;

    /// <summary>What the battle makes of a blow. One that lands costs at least 1.</summary>
    public int Damage(float blow) => addition + scale * blow is > 1 and < float.PositiveInfinity and var damage ? (int)damage : 1;
}
