namespace Lantern.Game.Combat;

/// <summary>The fighters that an effect can refer to when it is set off.</summary>
public readonly struct TriggerTargets(CombatMod own, CombatMod? triggerCombat, CombatMod? creator, CombatMod? chooseTarget)
{
    readonly CombatMod? target = own.GetCurrentTarget();

    public CombatMod? this[TargetType targetType] => targetType switch
    {
        TargetType.Own => own,
        TargetType.Target => target,
        TargetType.TriggerCombat => triggerCombat,
        TargetType.Creator => creator,
        TargetType.ChooseTarget => chooseTarget,
        _ => null,
    };
}
