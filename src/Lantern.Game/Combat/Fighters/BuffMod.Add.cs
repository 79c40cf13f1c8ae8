/*
 * Puts a buff on the fighter, as a new entry or merged into the entry with the same template
 * index. AddBuff turns away what can't apply, scales the duration and raises the control events,
 * and only then chooses between Merge and AddNew. Both can run stack events, rebuild the passive
 * stats and notify listeners. Control events and stack effects can set off further combat effects
 * midway, so whether the fighter is still there is checked again after them.
 */
namespace Lantern.Game.Combat;

public sealed partial class BuffMod
{
    /// <summary>Index of the buff that raises the events for dizziness.</summary>
    const int Dizziness = 14;

    /// <summary>
    /// Adds a buff, or merges it with the same buff if the fighter already has it: the longer time and the higher level count, and stacks add up to the
    /// maximum.
    /// </summary>
    /// <param name="during">Duration in seconds. Stats of the creator and of the holder can change it.</param>
    public void AddBuff(CombatMod? creator, BuffTemplate? buffTemplate, int level, int stack, float during, SkillAdvancedDetail? advanceStep = null)
    {
        if (owner.IsDead())
            return;
        if (buffTemplate is null)
        {
            LogUtil.Once($"null buff哪儿来的 创建人:{creator?.GetCombatModule().GetCombatName()}"); // Not translated.
            return;
        }
        // Comes before the control events, so a buff that is blocked by immunity raises none.
        if (IsImmuneTo(buffTemplate))
            return;
        var secondsLeft = ScaledDuration(during, buffTemplate.buffType, creator);
        RaiseControlEvents(creator, buffTemplate);
        // The events above may have set off charges that killed the fighter.
        if (secondsLeft <= 0 || owner.IsDead())
            return;
        owner.Fight.AddToHash(CombatEvent.Buff, owner, buffTemplate.index.Value, stack);
        // Looked up only after the events, because their effects may have added this same buff. A
        // buff that was ended but not yet swept by the periodic check is found too, and the merge
        // gives it time again.
        if (Find(buffTemplate.index.Value) is { } existing)
            Merge(existing, creator, level, stack, secondsLeft, advanceStep);
        else
            AddNew(buffTemplate, creator, level, stack, secondsLeft, advanceStep);
    }

    /// <summary>
    /// Both percentages apply to the base duration and are summed, not multiplied. A debuff of 4 s
    /// with 50 from the creator and 25 from the holder lasts 4 + 2 - 1 = 5 s. A large enough
    /// decrease gives 0 or less, which AddBuff rejects.
    /// </summary>
    float ScaledDuration(float during, BuffType buffType, CombatMod? creator) => buffType == BuffType.DeBuff
        ? during + during * Stat(creator, StateType.ReleaseDeBuffDuring) / 100 - during * Stat(owner, StateType.DeBuffDecreaseDuring) / 100
        : during + during * Stat(creator, StateType.ReleaseBuffDuring) / 100 + during * Stat(owner, StateType.BuffDuring) / 100;

    void RaiseControlEvents(CombatMod? creator, BuffTemplate buff)
    {
        if (creator is null)
            return;
        var conditions = buff.statusConditions;
        if (creator != owner && (conditions.Contains(StatusCondition.AttackLimit) || conditions.Contains(StatusCondition.SkillLimit)))
            creator.OnMakeControl(owner, buff);
        // Unlike the call above, this also covers a fighter that puts the condition on itself; it
        // then gets both events.
        if (conditions.Count > 0)
        {
            creator.OnCombatAction(owner, ChargeType.MakeControl, 1);
            owner.OnCombatAction(creator, ChargeType.BeControl, 1);
        }
        if (buff.index.Value == Dizziness)
        {
            creator.OnCombatAction(owner, ChargeType.MakeDizziness, 1);
            owner.OnCombatAction(creator, ChargeType.BeDizziness, 1);
        }
    }

    void Merge(CombatBuffData existing, CombatMod? creator, int level, int stack, float secondsLeft, SkillAdvancedDetail? advanceStep)
    {
        var (oldLevel, oldStack) = (existing.buffLevel, existing.stack);
        // On equal levels the newer creator takes over. The creator matters later, for stats taken
        // as a share of its own and as a target of effects.
        if (level >= oldLevel)
            existing.buffCreator = creator;
        existing.buffLevel = Math.Max(level, oldLevel);
        existing.buffLeftDuring = Math.Max(existing.buffLeftDuring, secondsLeft);
        existing.skillAdvancedDetail = advanceStep ?? existing.skillAdvancedDetail;
        // The limit is read at the merged level, so a higher level can make room for more stacks.
        // With a limit of 5, 4 + 3 stacks become 5.
        existing.stack = Math.Min(existing.buffTemplate!.maxStack.At(existing.buffLevel), oldStack + stack);
        if (existing.stack != oldStack)
            CheckStackEventTrigger(existing);
        else if (existing.buffLevel == oldLevel)
            return;
        // The stack effects may have made the fighter leave, and its buffs then went back to the
        // shared pool.
        if (owner.HasLeft)
            return;
        RefreshBuffChanged();
        NotifyChanged(BuffChangedAction.Added);
    }

    void AddNew(BuffTemplate buffTemplate, CombatMod? creator, int level, int stack, float secondsLeft, SkillAdvancedDetail? advanceStep)
    {
        // Records return to the pool without being reset, so a field left unassigned here would
        // keep the value of an earlier buff.
        var buff = owner.Fight.UnusedBuffs.TryPop(out var unused) ? unused : new CombatBuffData();
        buff.buffTemplate = buffTemplate;
        buff.buffCreator = creator;
        buff.buffLevel = level;
        buff.stack = stack;
        buff.buffLeftDuring = buff.buffDuring = secondsLeft;
        buff.skillAdvancedDetail = advanceStep;
        buffs.Add(buff);
        // Needs the buff in the list already, since the stats are summed over that list.
        RefreshBuffChanged();
        charges.Add(buffTemplate.chargeDetails, level, buff: buff);
        CheckStackEventTrigger(buff);
        NotifyChanged(BuffChangedAction.Added);
    }

    /// <summary>Runs the events that are defined for the exact number of stacks. Events for skipped numbers don't run.</summary>
    void CheckStackEventTrigger(CombatBuffData buff)
    {
        var template = buff.buffTemplate!;
        foreach (var stackEvent in template.buffStackEventDetails)
        {
            if (buff.stack != stackEvent.triggerStack.Value || owner.HasLeft)
                continue;
            var effectStack = Math.Min(buff.stack, template.skillMaxEffectStack.At(buff.buffLevel));
            // Paid before the effects run, so they see the reduced count, while effectStack keeps
            // the strength from before. Later events in the loop compare with what is left: at 5
            // stacks, a cost of 3 leaves 2. A buff left with 0 goes at the next periodic check.
            buff.stack -= stackEvent.triggerCostStack.Value;
            var targets = new TriggerTargets(owner, buff.buffCreator, buff.buffCreator, null);
            var effects = new TriggeredEffects(targets, buff.skillAdvancedDetail, buff.buffLevel, effectStack);
            effects.Run(stackEvent.skillInfos, stackEvent.buffInfos);
            effects.Remove(stackEvent.removeBuffs);
        }
    }

    static int Stat(CombatMod? fighter, StateType stateType) => fighter?.GetCombatState(stateType) ?? 0;
}
