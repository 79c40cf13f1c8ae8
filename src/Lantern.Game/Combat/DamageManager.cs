namespace Lantern.Game.Combat;

/// <summary>
/// Damage statistics of the player's heroes: in total, by skill and per second. While heroes deal damage,
/// listeners are called about twice a second.
/// </summary>
public sealed class DamageManager : Singleton<DamageManager>
{
    const int MsPerSecond = 1000;

    readonly Dictionary<long, CountDamageDetail> statistics = [];
    readonly CombatManager fight = CombatManager.GetInstance();
    event Action<IReadOnlyDictionary<long, CountDamageDetail>>? StatisticsChanged;
    bool needRefresh;
    float secondsSinceRefresh;

    /// <summary>Counts the damage of a hero until it leaves the fight. Adding it again has no effect.</summary>
    public void Add(CombatModule hero)
    {
        hero.GetCombat().RemoveMakeDamageListener(OnMakeDamage);
        hero.GetCombat().AddMakeDamageListener(OnMakeDamage);
    }

    /// <summary>Adds a listener and calls all listeners at once. They get the statistics by role id, in the same object each time.</summary>
    public void AddDamageListener(Action<IReadOnlyDictionary<long, CountDamageDetail>> listener)
    {
        StatisticsChanged += listener;
        Publish();
    }

    public void RemoveDamageListener(Action<IReadOnlyDictionary<long, CountDamageDetail>> listener) => StatisticsChanged -= listener;

    /// <summary>Publishes the final totals and empties the statistics. Listeners stay subscribed.</summary>
    public void ClearDamage()
    {
        needRefresh = false;
        Publish();
        statistics.Clear();
    }

    /// <summary>Removes a hero from the statistics.</summary>
    public void ClearDamage(CombatModule hero) => ClearDamage(hero.GetCombatRoleId());

    /// <summary>Removes a hero from the statistics by its role id, which also works for a dead hero.</summary>
    public void ClearDamage(long roleId)
    {
        if (statistics.Remove(roleId))
            Publish();
    }

    /// <summary>Empties the statistics, and stops counting the damage of the heroes in them.</summary>
    public void ClearAll()
    {
        foreach (var row in statistics.Values)
            row.currentCombatModule.GetCombat().RemoveMakeDamageListener(OnMakeDamage);
        ClearDamage();
    }

    internal void FixedStep()
    {
        if (!needRefresh)
            return;
        secondsSinceRefresh += fight.Delta;
        if (secondsSinceRefresh <= 1)
            return;
        needRefresh = false;
        secondsSinceRefresh -= 1;
        foreach (var row in statistics.Values)
            row.dps = row.totalDamage / Math.Max(1, fight.Now / MsPerSecond - row.damageStartTime);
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
        if (!statistics.TryGetValue(hero.GetCombatRoleId(), out var row))
            statistics[hero.GetCombatRoleId()] = row = new() { dps = damage.damageValue, damageStartTime = fight.Now / MsPerSecond };
        (row.currentCombatModule, row.combatName) = (hero, hero.GetCombatName());
        row.totalDamage += damage.damageValue;
        Count(row.damages, damage.skillIndex, damage.damageValue);
        Count(row.damageTimes, damage.skillIndex, 1);
        Count(row.triggerDamageTimes, damage.skillIndex, damage.triggerTimes);
    }

    static void Count(Dictionary<int, long> table, int skillIndex, long value) => table[skillIndex] = table.GetValueOrDefault(skillIndex) + value;

    void Publish() => App.Current.Notify(StatisticsChanged, statistics);
}

/// <summary>Damage statistics of one hero.</summary>
public sealed class CountDamageDetail
{
    public long totalDamage;

    /// <summary>Average damage per second since the first damage.</summary>
    public long dps;

    /// <summary>Time of the first damage, in whole seconds of the fight's clock.</summary>
    public long damageStartTime;

    /// <summary>Damage by skill index; 0 is the normal attack.</summary>
    public readonly Dictionary<int, long> damages = [];

    /// <summary>How many times each skill has dealt damage, by skill index.</summary>
    public readonly Dictionary<int, long> damageTimes = [];

    /// <summary>Like <see cref="damageTimes"/>, but without damage that doesn't count as a hit, such as thorns.</summary>
    public readonly Dictionary<int, long> triggerDamageTimes = [];
    public CombatModule currentCombatModule = null!;

    /// <summary>Name of the hero, copied because the actor may serve another fighter after the hero has died.</summary>
    public string combatName = "";
}
