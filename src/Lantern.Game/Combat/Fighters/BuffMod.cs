namespace Lantern.Game.Combat;

/// <summary>
/// The buffs of one fighter. A buff that is added again is merged with the existing one. Removing a buff only ends its time: it
/// disappears at the next check of all buffs, which happens four times a second.
/// </summary>
public sealed partial class BuffMod
{
    const float CheckInterval = 0.25f;

    readonly CombatMod owner;
    readonly ChargeTable charges;
    readonly List<CombatBuffData> buffs = new(8);
    float secondsSinceCheck;
    event Action<BuffChangedAction, List<CombatBuffData>>? BuffChanged;

    internal BuffMod(CombatMod owner)
    {
        this.owner = owner;
        charges = new ChargeTable(owner, ChargeOrigin.Buff);
    }

    public void AddBuffChangedListener(Action<BuffChangedAction, List<CombatBuffData>> listener) => BuffChanged += listener;

    public void RemoveBuffChangedListener(Action<BuffChangedAction, List<CombatBuffData>> listener) => BuffChanged -= listener;

    /// <summary>Returns the buffs in the order in which they were added.</summary>
    public List<CombatBuffData> GetBuffs() => buffs;

    public bool HasBuff(BuffTemplate buffTemplate, int leastStack) => Find(buffTemplate.index.Value) is { } buff && buff.stack >= leastStack;

    public int GetBuffStack(BuffTemplate buffTemplate) => Find(buffTemplate.index.Value)?.stack ?? 0;

    /// <summary>Returns the seconds that a buff has left; 0 if the fighter doesn't have it.</summary>
    public float GetBuffLeftDuring(BuffTemplate buffTemplate) => Find(buffTemplate.index.Value)?.buffLeftDuring ?? 0;

    public void RemoveBuff(BuffTemplate buffTemplate)
    {
        if (Find(buffTemplate.index.Value) is { } buff)
            buff.buffLeftDuring = 0;
    }

    /// <summary>Ends the first <paramref name="number"/> good buffs that can be removed.</summary>
    public void RemoveBuff(int number) => Remove(BuffType.Buff, number);

    /// <summary>Ends the first <paramref name="number"/> bad buffs that can be removed.</summary>
    public void RemoveDeBuff(int number) => Remove(BuffType.DeBuff, number);

    /// <summary>Removes stacks from a buff. If there are too few, removes none and returns false.</summary>
    public bool CostBuffStack(int buffIndex, int removeStack)
    {
        if (Find(buffIndex) is not { } buff || buff.stack < removeStack)
            return false;
        buff.stack -= removeStack;
        return true;
    }

    /// <summary>
    /// Returns the skill that replaces this one because of buffs, or the skill itself. A replacement can be replaced again. If several buffs
    /// replace the same skill, the oldest buff counts.
    /// </summary>
    public SkillTemplate CheckStrengthen(SkillTemplate skillTemplate)
    {
        var skill = skillTemplate;
        for (var i = 0; i < buffs.Count; i++)
        {
            if (FindReplacement(skill) is not { } replacement || replacement == skillTemplate)
                return skill;
            skill = replacement;
        }
        return skill;
    }

    public void OnCombatAction(CombatMod? triggerCombat, ChargeType chargeType, float chargeValue) =>
        charges.OnCombatAction(triggerCombat, chargeType, chargeValue);

    /// <summary>Advances the time of all buffs and removes those that have ended.</summary>
    public void OnFixedStep(float delta)
    {
        if (buffs.Count == 0)
            return;
        secondsSinceCheck += delta;
        if (secondsSinceCheck <= CheckInterval)
            return;
        secondsSinceCheck -= CheckInterval;
        var oldCount = buffs.Count;
        for (var i = oldCount - 1; i >= 0; i--)
        {
            var buff = buffs[i];
            buff.buffLeftDuring -= CheckInterval;
            if (buff.buffLeftDuring > 0 && buff.stack > 0)
                continue;
            buffs.RemoveAt(i);
            charges.Remove(buff);
            owner.Fight.UnusedBuffs.Push(buff);
        }
        if (buffs.Count < oldCount)
            RefreshBuffChanged();
        NotifyChanged(BuffChangedAction.Updated);
    }

    /// <summary>Removes all buffs when the fighter leaves the fight.</summary>
    internal void Destroy()
    {
        foreach (var buff in buffs)
            owner.Fight.UnusedBuffs.Push(buff);
        buffs.Clear();
        charges.Clear();
        NotifyChanged(BuffChangedAction.Clear);
        BuffChanged = null;
    }

    CombatBuffData? Find(int buffIndex)
    {
        foreach (var buff in buffs)
            if (buff.buffTemplate!.index.Value == buffIndex)
                return buff;
        return null;
    }

    SkillTemplate? FindReplacement(SkillTemplate skill)
    {
        foreach (var buff in buffs)
            if (buff.buffTemplate!.skillStrengthenDetails is [.., var last] && last.skillTemplate.index.Value == skill.index.Value)
                return last.strengthenSkillTemplate;
        return null;
    }

    void Remove(BuffType buffType, int number)
    {
        foreach (var buff in buffs)
            if (buff.buffTemplate is { isFixed: false } template && template.buffType == buffType && number-- > 0)
                buff.buffLeftDuring = 0;
    }

    void NotifyChanged(BuffChangedAction action)
    {
        if (BuffChanged is not null)
            App.Current.Notify(BuffChanged, action, buffs);
    }
}
