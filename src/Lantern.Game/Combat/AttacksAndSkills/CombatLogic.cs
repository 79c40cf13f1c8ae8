using System.Runtime.InteropServices;

namespace Lantern.Game.Combat;

/// <summary>Calculates attacks, and applies damage and heals.</summary>
public sealed partial class CombatLogic : Singleton<CombatLogic>
{
    /// <summary>Factor for all damage in fights against players.</summary>
    const float PlayerFightDamageFactor = 0.05f;
    const float PlayerFightHealFactor = 0.25f;

    readonly List<HitEntry> hits = [];

    /// <summary>Returns the bonus to all damage in the current kind of battle: 0.2 is 20 % more.</summary>
    public float DamageScale(CombatMod attacker, CombatMod target)
    {
        var battleType = GetCurrentBattleType();
        var percentBonus = battleType == BattleType.PVP
            ? attacker.GetCombatState(StateType.PVPDamagePercent) - target.GetCombatState(StateType.PVPDamageReducePercent)
            : attacker.GetCombatState(StateType.PVEDamagePercent) - target.GetCombatState(StateType.PVEDamageReducePercent);
        return percentBonus / 100f + attacker.GetCombatState(battleType switch
        {
            BattleType.PVP => StateType.PVPFinalDamagePercent,
            BattleType.WorldBoss => StateType.BossDamage,
            BattleType.Dungeon => StateType.DungeonDamage,
            _ => StateType.NormanMobDamage,
        }) / 100f;
    }

    /// <summary>Returns the bonus to all damage in points. Against world bosses and in dungeons, the stats for fights against players are used.</summary>
    public int DamageAddition(CombatMod attacker, CombatMod target) => GetCurrentBattleType() == BattleType.PVE
        ? attacker.GetCombatState(StateType.PVEDamage) - target.GetCombatState(StateType.PVEDamageReduce)
        : attacker.GetCombatState(StateType.PVPDamage) - target.GetCombatState(StateType.PVPDamageReduce);

    public float PVPDamage() => GetCurrentBattleType() == BattleType.PVP ? PlayerFightDamageFactor : 1;

    public float PVPHeals(CombatMod healer, CombatMod target) => IsHero(healer) && IsHero(target) && HasWeakHeals() ? PlayerFightHealFactor : 1;

    /// <summary>Strikes the target once, and once more per point of <c>NormalAttackTimes</c>. Each strike can miss, be blocked or be critical.</summary>
    public void NormalAttack(CombatMod attacker, CombatMod? target)
    {
        if (target is null || target.IsDead())
            return;
        var odds = new Odds(this, attacker, target, target);
        var defence = Math.Max(0, odds.Defence);
        var criticalChance = odds.CriticalChance(defence);
        var flatDamage = attacker.GetCombatState(StateType.Damage) - Math.Max(0, target.GetCombatState(StateType.DamageReduce));
        var (min, max) = attacker.GetNormalAttack();
        var minAttack = min + odds.Accuracy * (max - min);
        var random = attacker.Fight.Random;
        hits.Clear();
        for (var i = attacker.GetCombatState(StateType.NormalAttackTimes); i >= 0; i--)
        {
            if (odds.HitChance <= random.Value)
            {
                hits.Add(CreateHit(target, 0, DamageType.Miss, 0, DamageTriggerType.Miss));
                continue;
            }
            var isBlocked = odds.BlockChance > random.Value;
            var attack = Math.Max(attacker.GetCombatState(StateType.Penetrate), random.Range(minAttack, max) - defence / 2);
            var isCritical = criticalChance > random.Range(0, 100);
            var factor = odds.IncreaseFactor * (isBlocked ? odds.BlockFactor : 1) * (isCritical ? odds.CriticalFactor : 1);
            var damage = odds.Damage(flatDamage + odds.ReductionFactor * factor * attack);
            hits.Add(CreateHit(target, 0, Odds.TypeOf(isBlocked, isCritical), damage, DamageTriggerType.NormalAttack));
        }
        GetDamage(attacker, target, CollectionsMarshal.AsSpan(hits), null);
    }

    static bool IsHero(CombatMod fighter) => fighter.GetTag() is CombatTag.PlayerHero or CombatTag.EnemyHero;
}
