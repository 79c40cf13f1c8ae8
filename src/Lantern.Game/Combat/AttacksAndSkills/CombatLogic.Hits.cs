using System.Runtime.InteropServices;

namespace Lantern.Game.Combat;

public sealed partial class CombatLogic
{
    /// <summary>Skill index under which the damage of thorns is reported.</summary>
    const int ThornsSkill = 992;

    /// <summary>Seconds for which a hit stops its target from moving, by <see cref="DamageType"/>. This never affects heroes on the player's side.</summary>
    static readonly float[] holdSecondsByType = [0.1f, 0.2f, 0.05f, 0, 0.3f];

    /// <summary>Applies hits one after another, the first at once.</summary>
    public void GetDamage(CombatMod attacker, CombatMod target, ReadOnlySpan<HitEntry> entries, GFXDetail? gfxDetail)
    {
        if (entries.Length == 0)
            return;
        var position = target.GetDamagePosition(entries[^1].TriggerType, entries.Length);
        DamageBubbleManager.GetInstance().CreateDamageBubble(attacker, target, gfxDetail, entries, position, Land);
    }

    /// <summary>Applies all heals at once, then shows their numbers one after another.</summary>
    public void GetHeals(CombatMod healer, CombatMod target, ReadOnlySpan<HealDetail> heals, GFXDetail? gfxDetail)
    {
        target.OnGetHeal(heals);
        hits.Clear();
        foreach (var heal in heals)
            hits.Add(new(heal.skillIndex, ColorOf(heal.skillHealType), DamageType.Normal, ShownAmount(target, heal), DamageTriggerType.NoTrigger));
        var position = target.GetDamagePosition(DamageTriggerType.NoTrigger, hits.Count);
        DamageBubbleManager.GetInstance().CreateDamageBubble(healer, target, gfxDetail, CollectionsMarshal.AsSpan(hits), position, ShowHeal);
    }

    /// <summary>
    /// Creates a hit with the colour of its number: red on heroes of the player's side; on other fighters white or yellow, or grey if the damage
    /// doesn't count as a hit.
    /// </summary>
    internal static HitEntry CreateHit(CombatMod target, int skillIndex, DamageType damageType, int damage, DamageTriggerType triggerType)
    {
        var isCritical = damageType == DamageType.Critical;
        var color = target.GetTag() == CombatTag.PlayerHero ? isCritical ? DamageNumberColor.RedBig : DamageNumberColor.RedSmall
            : triggerType != DamageTriggerType.NoTrigger ? isCritical ? DamageNumberColor.Yellow : DamageNumberColor.White
            : isCritical ? DamageNumberColor.LTGray : DamageNumberColor.Gray;
        return new HitEntry(skillIndex, color, damageType, damage, triggerType);
    }

    /// <summary>
    /// Applies a hit. Even if it kills the target, the target's thorns and the attacker's charges react to it. A hit on a dead target is only shown.
    /// </summary>
    static void Land(CombatMod attacker, CombatMod target, GFXDetail? gfxDetail, HitEntry hit)
    {
        ShowHit(attacker, target, gfxDetail, hit.DamageType);
        if (target.IsDead())
            return;
        var countsAsHit = hit.TriggerType != DamageTriggerType.NoTrigger;
        attacker.OnHitTarget(hit.DamageType, countsAsHit);
        target.OnGetDamage(attacker, hit.SkillIndex, hit.Damage, countsAsHit ? 1 : 0);
        if (countsAsHit)
            ApplyThorns(attacker, target);
        if (!target.HasLeft)
            target.GetCombatModule().OnGetDamageAnimation();
        if (!countsAsHit)
            return;
        if (!target.HasLeft && target.GetTag() != CombatTag.PlayerHero && holdSecondsByType[(int)hit.DamageType] is > 0 and var holdSeconds)
            target.GetCombatModule().GetMovementModule().Hold(holdSeconds);
        RaiseDamageTypeEvents(attacker, target, hit.DamageType);
        RaiseHitEvents(attacker, target, hit);
    }

    /// <summary>Deals the damage of the target's thorns to the attacker, even after a miss, but never in answer to other thorns.</summary>
    static void ApplyThorns(CombatMod attacker, CombatMod target)
    {
        var thorns = target.GetCombatState(StateType.Thorns);
        if (thorns > 0)
            GetInstance().GetDamage(target, attacker, [CreateHit(attacker, ThornsSkill, DamageType.Normal, thorns, DamageTriggerType.NoTrigger)], null);
    }

    static void RaiseDamageTypeEvents(CombatMod attacker, CombatMod target, DamageType damageType)
    {
        switch (damageType)
        {
            case DamageType.Critical:
                RaiseEvents(attacker, ChargeType.Critical, target, ChargeType.UnderCritical);
                break;
            case DamageType.Blocked:
                RaiseEvents(attacker, ChargeType.HitBlock, target, ChargeType.Block);
                break;
            case DamageType.Miss:
                RaiseEvents(attacker, ChargeType.HitDoge, target, ChargeType.Doge);
                break;
        }
    }

    static void RaiseHitEvents(CombatMod attacker, CombatMod target, HitEntry hit)
    {
        if (hit.TriggerType is not (DamageTriggerType.NormalAttack or DamageTriggerType.SkillAttack))
            return;
        var isSkill = hit.TriggerType == DamageTriggerType.SkillAttack;
        attacker.OnCombatAction(target, ChargeType.AttackHitCount, 1);
        attacker.OnCombatAction(target, isSkill ? ChargeType.SkillHitCount : ChargeType.NormalAttackHitCount, 1);
        target.OnCombatAction(attacker, ChargeType.UnderAttackHitCount, 1);
        target.OnCombatAction(attacker, isSkill ? ChargeType.UnderSkillHitCount : ChargeType.UnderNormalAttackHitCount, 1);
        if (hit.Damage > 0)
            RaiseEvents(attacker, ChargeType.DamageMake, target, ChargeType.DamageTake, hit.Damage);
    }

    static void RaiseEvents(CombatMod attacker, ChargeType attackerEvent, CombatMod target, ChargeType targetEvent, int value = 1)
    {
        attacker.OnCombatAction(target, attackerEvent, value);
        target.OnCombatAction(attacker, targetEvent, value);
    }

    static DamageNumberColor ColorOf(SkillHealType healType) => healType switch
    {
        SkillHealType.HP or SkillHealType.HPMaxPercent or SkillHealType.HPCurrentPercent => DamageNumberColor.Green,
        SkillHealType.Shield => DamageNumberColor.LTBlue,
        _ => DamageNumberColor.Blue,
    };

    /// <summary>Returns the number to show for a heal. Percentages of the current value refer to the value after the heal.</summary>
    static int ShownAmount(CombatMod target, HealDetail heal)
    {
        var state = target.GetTempCombatState();
        var whole = heal.skillHealType switch
        {
            SkillHealType.HPMaxPercent => target.GetCombatState(StateType.MaxHp),
            SkillHealType.MPMaxPercent => target.GetCombatState(StateType.MaxMp),
            SkillHealType.BPMaxPercent => target.GetCombatState(StateType.MaxCp),
            SkillHealType.HPCurrentPercent => state.hp,
            SkillHealType.MPCurrentPercent => state.mp,
            SkillHealType.BPCurrentPercent => state.cp,
            _ => 100,
        };
        return CombatMod.Bounded((long)whole * heal.value / 100);
    }
}
