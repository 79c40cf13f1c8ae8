namespace Lantern.Game.Combat;

public enum ChargeOrigin
{
    Skill,
    Equipment,
    Buff,
}

/// <summary>
/// The charges that a fighter has from its skills, equipment or buffs. A charge is a counter: one kind of combat event fills it, and the same or
/// another kind sets off its effects if it is full enough.
/// </summary>
public sealed class ChargeTable(CombatMod owner, ChargeOrigin origin)
{
    readonly List<CombatChargeData> charges = [];

    /// <summary>Adds charges. At level 0 a charge would cost nothing, and even an empty one would be set off, so none is added.</summary>
    public void Add(List<ChargeDetail> details, int level, SkillAdvancedDetail? advanceStep = null, CombatBuffData? buff = null)
    {
        if (level == 0)
            return;
        foreach (var detail in details)
        {
            var charge = owner.Fight.UnusedCharges.TryPop(out var unused) ? unused : new CombatChargeData();
            charge.chargeDetail = detail;
            charge.currentValue = detail.initValue.At(level);
            charge.ownLevel = level;
            charge.skillAdvancedDetail = advanceStep;
            charge.combatBuffData = buff;
            charges.Add(charge);
        }
    }

    public void Remove(CombatBuffData buff)
    {
        for (var i = charges.Count - 1; i >= 0; i--)
            if (charges[i].combatBuffData == buff)
            {
                owner.Fight.UnusedCharges.Push(charges[i]);
                charges.RemoveAt(i);
            }
    }

    public void Clear()
    {
        foreach (var charge in charges)
            owner.Fight.UnusedCharges.Push(charge);
        charges.Clear();
    }

    /// <summary>
    /// Fills the charges that count this event, then sets off those that it triggers, if they are full enough. Of the charges from buffs, those of
    /// the newest buff come first.
    /// </summary>
    public void OnCombatAction(CombatMod? triggerCombat, ChargeType chargeType, float value)
    {
        var count = charges.Count;
        for (var i = 0; i < count; i++)
            if (charges[i].chargeDetail.chargeType == chargeType)
                Fill(charges[i], value);
        for (var i = 0; i < count && i < charges.Count && !owner.HasLeft; i++)
        {
            var charge = charges[origin == ChargeOrigin.Buff ? count - 1 - i : i];
            if (charge.chargeDetail.triggerType == chargeType)
                SetOff(charge, triggerCombat);
        }
    }

    /// <summary>Fills a charge that is below its maximum. Only the charge of a buff can end up above the maximum.</summary>
    void Fill(CombatChargeData charge, float value)
    {
        if (charge.combatBuffData is { stack: 0 })
            return;
        var maximum = charge.chargeDetail.maxCharge.At(charge.Level);
        if (charge.currentValue >= maximum)
            return;
        charge.currentValue += charge.chargeDetail.perCharge.At(charge.Level) * value;
        if (origin != ChargeOrigin.Buff)
            charge.currentValue = Math.Min(charge.currentValue, maximum);
    }

    void SetOff(CombatChargeData charge, CombatMod? triggerCombat)
    {
        var detail = charge.chargeDetail;
        var level = charge.Level;
        var cost = detail.costCharge.At(level);
        var buff = charge.combatBuffData;
        if (buff is { stack: 0 } || charge.currentValue < cost)
            return;
        var effectStack = 1;
        if (buff is not null)
        {
            charge.currentValue = Math.Min(charge.currentValue, detail.maxCharge.At(level));
            effectStack = Math.Min(buff.stack, buff.buffTemplate!.skillMaxEffectStack.At(level));
            buff.stack -= Math.Max(0, buff.buffTemplate.triggerCostStack.Value);
        }
        charge.currentValue -= cost;
        var targets = new TriggerTargets(owner, triggerCombat, buff?.buffCreator, owner);
        var effects = new TriggeredEffects(targets, buff?.skillAdvancedDetail ?? charge.skillAdvancedDetail, level, effectStack);
        if (detail.effectGroupDetails.Count > 0)
        {
            foreach (var group in detail.effectGroupDetails)
                effects.RunGroup(group, withBuffs: origin != ChargeOrigin.Buff);
            return;
        }
        effects.Run(detail.skillInfos, detail.buffInfos);
        if (origin == ChargeOrigin.Buff)
            effects.Remove(detail.removeBuffs);
        if (origin != ChargeOrigin.Equipment)
            effects.Dispel(detail.dispelBuffDetails);
    }
}
