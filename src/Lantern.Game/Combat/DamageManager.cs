namespace Lantern.Game.Combat;

/// <summary>
/// How much damage each of the player's heroes has made: in all, by skill and a second. Listeners hear at once when damage begins
/// after a pause, and about every second while it goes on.
/// </summary>
public sealed class DamageManager : Singleton<DamageManager>
{
    const int Second = 1000;

    readonly Dictionary<long, CountDamageDetail> roleCountDamageDetails = [];
    readonly CombatManager fight = CombatManager.GetInstance();
    event Action<IReadOnlyDictionary<long, CountDamageDetail>>? Damaged;
    bool needRefresh;
    float showCounter;

    /// <summary>Counts a hero from now on until it falls. Adding it twice counts it once.</summary>
    public void Add(CombatModule hero)
    {
        hero.GetCombat().RemoveMakeDamageListener(OnMakeDamage);
        hero.GetCombat().AddMakeDamageListener(OnMakeDamage);
    }

    /// <summary>The listener hears the table at once, and gets the same object each time.</summary>
    public void AddDamageListener(Action<IReadOnlyDictionary<long, CountDamageDetail>> listener)
    {
        Damaged += listener;
        Publish();
    }

    public void RemoveDamageListener(Action<IReadOnlyDictionary<long, CountDamageDetail>> listener) => Damaged -= listener;

    /// <summary>Begins a new table. Listeners see the old one a last time.</summary>
    public void ClearDamage()
    {
        needRefresh = false;
        Publish();
        roleCountDamageDetails.Clear();
    }

    /// <summary>A hero has left the party.</summary>
    public void ClearDamage(CombatModule hero) => ClearDamage(hero.GetCombatRoleId());

    /// <summary>Also one that lies fallen.</summary>
    public void ClearDamage(long roleId)
    {
        if (roleCountDamageDetails.Remove(roleId))
            Publish();
    }

    /// <summary>Counts nobody any more.</summary>
    public void ClearAll()
    {
        foreach (var row in roleCountDamageDetails.Values)
            row.currentCombatModule.GetCombat().RemoveMakeDamageListener(OnMakeDamage);
        ClearDamage();
    }

    internal void FixedStep()
    {
        if (!needRefresh)
            return;
        showCounter += fight.Delta;
        if (showCounter <= 1)
            return;
        needRefresh = false;
        showCounter -= 1;
        foreach (var row in roleCountDamageDetails.Values)
            row.dps = row.totalDamage / Math.Max(1, fight.Now / Second - row.damageStartTime);
        Publish();
    }

    void OnMakeDamage(UiDamageDetail damage)
    {
        if (!needRefresh)
        {
            Publish();
            needRefresh = true;
        }
        var hero = damage.mineCombatModule;
        if (!roleCountDamageDetails.TryGetValue(hero.GetCombatRoleId(), out var row))
            roleCountDamageDetails[hero.GetCombatRoleId()] = row = new() { dps = damage.damageValue, damageStartTime = fight.Now / Second };
        (row.currentCombatModule, row.combatName) = (hero, hero.GetCombatName());
        row.totalDamage += damage.damageValue;
        Count(row.damages, damage.skillIndex, damage.damageValue);
        Count(row.damageTimes, damage.skillIndex, 1);
        Count(row.triggerDamageTimes, damage.skillIndex, damage.triggerTimes);
    }

    static void Count(Dictionary<int, long> table, int skillIndex, long value) => table[skillIndex] = table.GetValueOrDefault(skillIndex) + value;

    void Publish() => App.Current.Notify(Damaged, roleCountDamageDetails);
}

/// <summary>What one hero has done.</summary>
public sealed class CountDamageDetail
{
    public long totalDamage;
    public long dps;

    /// <summary>In whole seconds of the fight.</summary>
    public long damageStartTime;

    /// <summary>By the number of the skill; 0 is the normal attack.</summary>
    public readonly Dictionary<int, long> damages = [];
    public readonly Dictionary<int, long> damageTimes = [];
    public readonly Dictionary<int, long> triggerDamageTimes = [];
    public CombatModule currentCombatModule = null!;

    /// <summary>Once the hero has fallen, its actor may serve another of the same job.</summary>
    public string combatName = "";
}
