using System.Numerics;
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// Bosses whose life belongs to the server. Here they fight and take hits, but lose no health; what they take is summed up until it is
/// reported. Each is known by its version.
/// </summary>
/// <param name="report">Asked for a report while hits land, every two seconds at most.</param>
public sealed class LockedBosses(Action? report = null)
{
    const long ReportEvery = 2000;

    /// <summary>With the version of each.</summary>
    readonly Dictionary<CombatMod, long> bosses = [];
    readonly Dictionary<long, long> damages = [];
    long reportedAt;

    /// <summary>In the step of each hit, after it has been counted.</summary>
    public Action<long>? Hit { get; set; }

    public IEnumerable<CombatModule> All => bosses.Keys.Select(static boss => boss.GetCombatModule());

    public bool Has(long version) => bosses.ContainsValue(version);

    public CombatModule Spawn(FighterTemplate boss, long version, Vector2 position, int? level = null, Dictionary<StateType, IntValue>? stats = null)
    {
        var state = new CombatState { combatTag = CombatTag.Mob, level = level ?? boss.level.Value, states = stats ?? boss.GetMonsterState() };
        var actor = CombatSpawner.GetInstance().SpawnCombat(boss.combatModuleTemplate, state, boss.CreateSkills(), position, boss.attackDamageElementType);
        actor.SetCombatName(boss);
        actor.GetCombat().SetLockHp(true);
        actor.GetCombat().AddGetDamageListener(OnHit);
        bosses.Add(actor.GetCombat(), version);
        reportedAt = CombatManager.GetInstance().Now;
        return actor;
    }

    /// <summary>Brings those who live and aren't here yet, each to one of the stage's places.</summary>
    public void SpawnMissing(IReadOnlyCollection<BossDamage> named, MapModuleTemplate stage, int? level = null,
        Func<MonsterTemplate, Dictionary<StateType, IntValue>>? statsOf = null)
    {
        var random = CombatManager.GetInstance().Random;
        foreach (var boss in named)
        {
            if (boss.BossHP < 1 || Has(boss.Version) || ScriptObjectManager.GetInstance().GetMonsterTemplate(boss.Index) is not { } monster)
                continue;
            var place = stage.spawnPoints is { Length: > 0 } points ? points[random.Range(0, points.Length)] : stage.heroSpawnPoint;
            if (named.Count > 1)
                place += 2 * random.InsideUnitCircle;
            // The greater it is, the nearer it stands: above its head hangs what is left of its life.
            place.Y = Math.Min(place.Y, 2.2f - 2 * monster.combatModuleTemplate.size);
            Spawn(monster, boss.Version, place, level, statsOf?.Invoke(monster));
        }
    }

    /// <summary>
    /// The server knows it to be dead, so it falls like any other. One a time, so that each has its moment. The answer is whether there was one.
    /// </summary>
    public bool KillOne(Func<long, bool> isDead)
    {
        foreach (var (boss, version) in bosses)
            if (isDead(version))
            {
                bosses.Remove(boss);
                boss.Destroy();
                return true;
            }
        return false;
    }

    /// <summary>All go. What they have taken is still reported.</summary>
    public void SendAway()
    {
        foreach (var boss in bosses.Keys)
            boss.ClearDestroy();
        bosses.Clear();
    }

    /// <summary>The fight is over: what hasn't been reported by now is lost.</summary>
    public void Clear()
    {
        SendAway();
        damages.Clear();
    }

    /// <summary>What the only boss has taken since the last report.</summary>
    public long TakeDamage()
    {
        var damage = damages.Values.Sum();
        damages.Clear();
        return damage;
    }

    /// <summary>What each has taken since the last report.</summary>
    public UploadMultiBossDamage TakeReport()
    {
        var report =
            new UploadMultiBossDamage { UploadVersionDamages = { damages.Select(static damage =>
                new UploadVersionDamage { Version = damage.Key, Damage = damage.Value }) } };
        damages.Clear();
        return report;
    }

    void OnHit(UiDamageDetail hit)
    {
        if (!bosses.TryGetValue(hit.mineCombatModule.GetCombat(), out var version))
            return;
        // Misses are nothing to report.
        if (hit.damageValue > 0)
            damages[version] = damages.GetValueOrDefault(version) + hit.damageValue;
        Hit?.Invoke(hit.damageValue);
        if (report is null || damages.Count == 0 || CombatManager.GetInstance().Now - reportedAt <= ReportEvery)
            return;
        reportedAt = CombatManager.GetInstance().Now;
        report();
    }
}
