using System.Numerics;

namespace Lantern.Game.Combat;

public sealed partial class CombatMod
{
    /// <summary>Vertical distance between two numbers, in world units.</summary>
    const float NumberSpacing = 0.45f;

    readonly List<SkillShield> skillShields = [];
    bool lockHp;
    NumberPile hitNumbers;
    NumberPile nonHitNumbers;

    /// <summary>Locks or unlocks the health. While it is locked, hits are still reported to listeners, but cost neither shields nor health.</summary>
    public void SetLockHp(bool value) => lockHp = value;

    public bool IsHpLocked => lockHp;

    /// <summary>Applies damage. <paramref name="triggerTimes"/> is 0 for damage that doesn't count as a hit, such as thorns, otherwise 1.</summary>
    public void OnGetDamage(CombatMod attacker, int skillIndex, int damage, int triggerTimes)
    {
        if (damage < 1 || isKilled || hasLeft)
            return;
        fight.AddToHash(CombatEvent.Damage, this, skillIndex, damage);
        NotifyDamage(GetDamage, detailForTarget, this, attacker, skillIndex, damage, triggerTimes);
        NotifyDamage(attacker.MakeDamage, detailForAttacker, attacker, this, skillIndex, damage, triggerTimes);
        attacker.OnCombatAction(this, ChargeType.AnyDamageMake, damage);
        OnCombatAction(attacker, ChargeType.AnyDamageTake, damage);
        // The events above may have set off charges that killed this fighter.
        if (isKilled || hasLeft)
            return;
        if (!lockHp && CostShield(damage) is > 0 and var rest)
            ModifyState(SkillCostType.HP, -rest);
        if (tempState.hp <= 0 && GetCombatState(StateType.MaxHp) > 0)
            Die(attacker);
    }

    public void OnGetHeal(ReadOnlySpan<HealDetail> heals)
    {
        foreach (var heal in heals)
        {
            fight.AddToHash(CombatEvent.Heal, this, heal.skillIndex, heal.value);
            if (heal.skillHealType == SkillHealType.Shield)
                RefreshShield(heal);
            else
                ModifyState((SkillCostType)heal.skillHealType, heal.value);
        }
    }

    /// <summary>Changes health, mana or combo points; costs are negative. Percent types refer to the maximum or to the current value.</summary>
    public void ModifyState(SkillCostType costType, int value)
    {
        switch (costType)
        {
            case SkillCostType.HP or SkillCostType.HPMaxPercent or SkillCostType.HPCurrentPercent:
                tempState.hp = ValueAfter(tempState.hp, StateType.MaxHp, costType, value);
                break;
            case SkillCostType.MP or SkillCostType.MPMaxPercent or SkillCostType.MPCurrentPercent:
                tempState.mp = ValueAfter(tempState.mp, StateType.MaxMp, costType, value);
                break;
            case SkillCostType.CP or SkillCostType.CPMaxPercent or SkillCostType.CPCurrentPercent:
                tempState.cp = ValueAfter(tempState.cp, StateType.MaxCp, costType, value);
                break;
        }
        NotifyStateChanged();
    }

    /// <summary>Sets the health to a value from the server.</summary>
    public void ModifyHp(int value)
    {
        tempState.hp = Math.Max(0, Math.Min(GetCombatState(StateType.MaxHp), value));
        NotifyStateChanged();
    }

    public int GetCurrentShield()
    {
        var sum = 0L;
        foreach (var shield in skillShields)
            sum += shield.shieldValue;
        return (int)Math.Min(sum, int.MaxValue);
    }

    /// <summary>Subtracts the damage from the shields, the newest first. Returns the damage that is left.</summary>
    public int CostShield(int damage)
    {
        for (var i = skillShields.Count - 1; i >= 0 && damage > 0; i--)
        {
            var shield = skillShields[i];
            var absorbed = Math.Min(damage, shield.shieldValue);
            damage -= absorbed;
            if (shield.shieldValue > absorbed)
                skillShields[i] = shield with { shieldValue = shield.shieldValue - absorbed };
            else
                skillShields.RemoveAt(i);
        }
        return Math.Max(0, damage);
    }

    /// <summary>Returns where numbers start to rise. The numbers of heals and of damage that doesn't count as a hit start further to the right.</summary>
    public Vector2 GetDamagePosition(DamageTriggerType triggerType, int numberCount)
    {
        var position = GetPosition() + GetHitOffset();
        return triggerType == DamageTriggerType.NoTrigger
            ? position + new Vector2(1, (nonHitNumbers.Add(fight.Now, numberCount) + 1) * NumberSpacing)
            : position + new Vector2(0, hitNumbers.Add(fight.Now, numberCount) * NumberSpacing);
    }

    /// <summary>Returns the offset from the feet to the point where hits land.</summary>
    internal Vector2 GetHitOffset() => combatModule?.beHitEffectPosition ?? Vector2.Zero;

    /// <summary>Gives this fighter combo points for its hit: 1 for a normal hit, 2 for a critical one, otherwise none.</summary>
    internal void OnHitTarget(DamageType damageType, bool countsAsHit)
    {
        if (countsAsHit && damageType is DamageType.Normal or DamageType.Critical)
            ModifyState(SkillCostType.CP, damageType == DamageType.Critical ? 2 : 1);
    }

    /// <summary>Adds a shield. Each skill has at most one: using the skill again keeps the larger value.</summary>
    void RefreshShield(HealDetail heal)
    {
        if (heal.value < 1)
            return;
        var newShield = new SkillShield(heal.skillIndex, heal.value);
        for (var i = 0; i < skillShields.Count; i++)
            if (skillShields[i].skillIndex == heal.skillIndex)
            {
                if (skillShields[i].shieldValue < heal.value)
                    skillShields[i] = newShield;
                return;
            }
        skillShields.Add(newShield);
    }

    int ValueAfter(int current, StateType maximum, SkillCostType costType, int value)
    {
        var maxValue = GetCombatState(maximum);
        // SkillCostType lists points first, then percentages of the maximum, then those of the current value.
        var change = costType switch
        {
            <= SkillCostType.CP => value,
            <= SkillCostType.CPMaxPercent => (long)(value / 100f * maxValue),
            _ => (long)(value / 100f * current),
        };
        return (int)Math.Max(0, Math.Min(maxValue, current + change));
    }

    void Die(CombatMod attacker)
    {
        isKilled = true;
        fight.AddToHash(CombatEvent.Dead, this);
        OnCombatAction(attacker, ChargeType.OnKilled, 1);
        Destroy();
        attacker.OnCombatAction(this, ChargeType.Kill, 1);
    }

    readonly record struct SkillShield(int skillIndex, int shieldValue);
}
