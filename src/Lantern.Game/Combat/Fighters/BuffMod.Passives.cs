namespace Lantern.Game.Combat;

public sealed partial class BuffMod
{
    /// <summary>Skill index under which the heal after a rise of maximum health is reported.</summary>
    const int GrowthSkill = 84;

    readonly HashSet<int> immuneTo = [];
    int[]? passiveState;

    /// <summary>One bit per <see cref="StatusCondition"/>.</summary>
    uint statusConditions;

    /// <summary>Returns the stats that the buffs give; null before the first buff.</summary>
    public int[]? GetPassiveState() => passiveState;

    /// <summary>Returns whether a condition from buffs affects the fighter. A shield lets it move, attack and use skills anyway.</summary>
    public bool CheckStateCondition(StatusCondition statusCondition)
    {
        if ((statusConditions & 1u << (int)statusCondition) == 0 || owner.GetSkillMod().CheckStateConditionImmune(statusCondition))
            return false;
        return owner.GetCurrentShield() < 1
            || statusCondition is not (StatusCondition.MoveLimit or StatusCondition.AttackLimit or StatusCondition.SkillLimit);
    }

    bool IsImmuneTo(BuffTemplate buff) => immuneTo.Contains(buff.index.Value);

    /// <summary>Adds up the effects of all buffs again. If this raises maximum health, the fighter is healed by the difference.</summary>
    internal void RefreshBuffChanged()
    {
        var oldMaxHp = owner.GetCombatState(StateType.MaxHp);
        RefreshPassiveStates();
        var gain = owner.GetCombatState(StateType.MaxHp) - oldMaxHp;
        if (gain < 1)
            return;
        owner.OnGetHeal([new HealDetail(GrowthSkill, SkillHealType.HP, gain)]);
        var position = owner.GetDamagePosition(DamageTriggerType.NoTrigger, 1);
        var entry = new HitEntry(GrowthSkill, DamageNumberColor.Green, DamageType.Normal, gain, DamageTriggerType.NoTrigger);
        DamageBubbleManager.GetInstance().CreateDamageBubble(owner, owner, null, [entry], position, null);
    }

    void RefreshPassiveStates()
    {
        passiveState ??= new int[CombatMod.StateCount];
        Array.Clear(passiveState);
        statusConditions = 0;
        immuneTo.Clear();
        foreach (var buff in buffs)
            AddPassives(buff);
        foreach (var buff in CombatLogic.GetInstance().GetOuterBuffs(owner.GetTag()))
            AddPassives(buff);
        owner.OnPassiveStateChanged();
    }

    void AddPassives(CombatBuffData buff)
    {
        var template = buff.buffTemplate!;
        var effectStack = Math.Min(buff.stack, template.passiveMaxEffectStack.At(buff.buffLevel));
        AddPassives(template.passives, buff.buffLevel, effectStack);
        foreach (var stackEffect in template.targetStackEffects)
            if (buff.stack >= stackEffect.targetStack.Value)
                AddPassives(stackEffect.passives, buff.buffLevel, 1);
        foreach (var addition in template.exPassives)
            Add(addition.stateType, GetAddition(addition, buff, effectStack));
        foreach (var condition in template.statusConditions)
            statusConditions |= 1u << (int)condition;
        foreach (var preventedBuff in template.immuneBuffTemplates)
            immuneTo.Add(preventedBuff.index.Value);
    }

    void AddPassives(List<KeyValue<StateType, GrowIntValue>> passives, int level, int times)
    {
        foreach (var passive in passives)
            // These only affect rewards, which the server calculates.
            if (passive.key is not (StateType.ExpAddition or StateType.SoulStoneAddition))
                Add(passive.key, (long)passive.value.At(level) * times);
    }

    /// <summary>
    /// Returns what a buff adds to a stat: a share of the value that its holder or its creator has in that stat. Shares of other stats can
    /// set an upper and a lower limit.
    /// </summary>
    long GetAddition(BuffAdditionStateDetail detail, CombatBuffData buff, int effectStack)
    {
        var maxPercent = detail.maxScaleValue.At(buff.buffLevel);
        var minPercent = detail.minScaleValue.At(buff.buffLevel);
        var value = Share(detail.scaleValue.At(buff.buffLevel), detail.originStateType, detail.stateType);
        if (maxPercent > 0)
            value = Math.Min(value, Share(maxPercent, detail.maxOriginStateType, detail.maxStateType));
        if (minPercent > 0)
            value = Math.Max(value, Share(minPercent, detail.minOriginStateType, detail.minStateType));
        return value;

        long Share(int percent, OriginStateType origin, StateType stateType)
        {
            var source = origin switch { OriginStateType.Own => owner, OriginStateType.Creator => buff.buffCreator, _ => null };
            return (long)percent * effectStack * (source?.GetCombatStateStable(stateType) ?? 0) / 100;
        }
    }

    void Add(StateType stateType, long value) =>
        passiveState![(int)stateType] = CombatMod.Bounded(passiveState[(int)stateType] + value);
}
