namespace Lantern.Game.Combat;

public sealed partial class CombatMod
{
    readonly UiDamageDetail detailForTarget = new();
    readonly UiDamageDetail detailForAttacker = new();
    event Action<UiDamageDetail>? GetDamage;
    event Action<UiDamageDetail>? MakeDamage;
    event Action<UiControlDetail>? MakeControl;
    event Action? StateChanged;

    /// <summary>Adds a listener for all damage that the fighter takes, including thorns.</summary>
    public void AddGetDamageListener(Action<UiDamageDetail> listener) => GetDamage += listener;

    public void RemoveGetDamageListener(Action<UiDamageDetail> listener) => GetDamage -= listener;

    /// <summary>Adds a listener for all damage that the fighter deals, including thorns.</summary>
    public void AddMakeDamageListener(Action<UiDamageDetail> listener) => MakeDamage += listener;

    public void RemoveMakeDamageListener(Action<UiDamageDetail> listener) => MakeDamage -= listener;

    /// <summary>Adds a listener for every buff by which this fighter keeps another one from attacking or using skills.</summary>
    public void AddOnMakeControlListener(Action<UiControlDetail> listener) => MakeControl += listener;

    public void RemoveMakeControlListener(Action<UiControlDetail> listener) => MakeControl -= listener;

    /// <summary>Adds a listener for changes of stats, health, mana and combo points, and calls it at once. A duplicate is ignored.</summary>
    public void AddStateChangedListener(Action listener)
    {
        foreach (var existing in Delegate.EnumerateInvocationList(StateChanged))
            if (existing == listener)
            {
                LogUtil.E("重复添加 AddStateChangedListener Fail"); // Not translated.
                return;
            }
        StateChanged += listener;
        App.Current.Notify(listener);
    }

    public void RemoveStateChangedListener(Action listener) => StateChanged -= listener;

    /// <summary>
    /// Passes an event to the charges of skills, buffs and equipment, which count events and set off effects. A killed fighter only reacts to its own
    /// death.
    /// </summary>
    public void OnCombatAction(CombatMod? triggerCombat, ChargeType chargeType, float value)
    {
        if (isKilled && chargeType != ChargeType.OnKilled || hasLeft)
            return;
        skillMod.OnCombatAction(triggerCombat, chargeType, value);
        buffMod.OnCombatAction(triggerCombat, chargeType, value);
        equipmentMod?.OnCombatAction(triggerCombat, chargeType, value);
    }

    internal void OnMakeControl(CombatMod target, BuffTemplate buff)
    {
        if (MakeControl is not null)
            App.Current.Notify(MakeControl, new UiControlDetail { mineCombatMod = this, targetCombatMod = target, buffTemplate = buff });
    }

    /// <summary>Called after the stats from skills, buffs or equipment have changed.</summary>
    internal void OnPassiveStateChanged()
    {
        RefreshTotalState();
        NotifyStateChanged();
    }

    void NotifyStateChanged()
    {
        if (StateChanged is not null)
            App.Current.Notify(StateChanged);
    }

    static void NotifyDamage(
        Action<UiDamageDetail>? listeners, UiDamageDetail detail, CombatMod owner, CombatMod other, int skillIndex, int damage, int triggerTimes)
    {
        if (listeners is null)
            return;
        detail.mineCombatModule = owner.GetCombatModule();
        detail.targetCombatMod = other;
        detail.skillIndex = skillIndex;
        detail.damageValue = damage;
        detail.triggerTimes = triggerTimes;
        App.Current.Notify(listeners, detail);
    }
}
