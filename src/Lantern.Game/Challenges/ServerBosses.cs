using System.Numerics;
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.Challenges;

/// <summary>
/// Bosses whose health is kept by the server. Here it is locked: hits don't reduce it. The damage is added up until it is reported. The
/// server identifies each boss by a number, its version.
/// </summary>
/// <param name="sendReport">Called while bosses are hit, at most once every two seconds, to report the damage.</param>
public sealed class ServerBosses(Action? sendReport = null)
{
    const long ReportMilliseconds = 2000;

    /// <summary>The bosses on the stage, with their versions.</summary>
    readonly Dictionary<CombatMod, long> bosses = [];

    /// <summary>Damage that hasn't been reported yet, by version.</summary>
    readonly Dictionary<long, long> unreportedDamage = [];
    long reportedAt;

    /// <summary>Called after each hit, with its damage.</summary>
    public Action<long>? DamageAdded { get; set; }

    public IEnumerable<CombatModule> Actors => bosses.Keys.Select(static boss => boss.GetCombatModule());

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

    /// <summary>Spawns the living bosses that aren't on the stage yet, each near a random spawn point.</summary>
    /// <param name="scattersOne">Whether a single boss isn't put exactly on the point either.</param>
    public void SpawnMissing(IReadOnlyCollection<BossDamage> bossStates, MapModuleTemplate stage, int? level = null,
        Func<MonsterTemplate, Dictionary<StateType, IntValue>>? statsOf = null, bool scattersOne = false)
    {
        var random = CombatManager.GetInstance().Random;
        foreach (var boss in bossStates)
        {
            if (boss.BossHP < 1 || Has(boss.Version))
                continue;
            if (ScriptObjectManager.GetInstance().GetMonsterTemplate(boss.Index) is not { } monster)
            {
                LogUtil.E($"bossDamage.Index:{boss.Index} 未找到!"); // Not translated.
                continue;
            }
            var position = stage.spawnPoints is { Length: > 0 } points ? points[random.Range(0, points.Length)] : stage.heroSpawnPoint;
            if (scattersOne || bossStates.Count > 1)
                position += 2 * random.InsideUnitCircle;
            // Large bosses are spawned lower, because their health is shown above the head.
            position.Y = Math.Min(position.Y, 2.2f - 2 * monster.combatModuleTemplate.size);
            Spawn(monster, boss.Version, position, level, statsOf?.Invoke(monster));
        }
    }

    /// <summary>
    /// Kills one boss that is dead according to the server. Only one per call, so that several don't die at once. Returns false if
    /// there was none.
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

    /// <summary>Removes all bosses from the stage. Damage that hasn't been reported yet is kept.</summary>
    public void RemoveAll()
    {
        foreach (var boss in bosses.Keys)
            boss.ClearDestroy();
        bosses.Clear();
    }

    /// <summary>Removes all bosses and discards the damage that hasn't been reported. Called when the fight is over.</summary>
    public void Clear()
    {
        RemoveAll();
        unreportedDamage.Clear();
    }

    /// <summary>Returns the damage to all bosses since the last report, and resets it.</summary>
    public long TakeTotalDamage()
    {
        var damage = unreportedDamage.Values.Sum();
        unreportedDamage.Clear();
        return damage;
    }

    /// <summary>Returns the damage to each boss since the last report, and resets it.</summary>
    public UploadMultiBossDamage TakeReport()
    {
        var report =
            new UploadMultiBossDamage { UploadVersionDamages = { unreportedDamage.Select(static damage =>
                new UploadVersionDamage { Version = damage.Key, Damage = damage.Value }) } };
        unreportedDamage.Clear();
        return report;
    }

    void OnHit(UiDamageDetail hit)
    {
        if (!bosses.TryGetValue(hit.mineCombatModule.GetCombat(), out var version))
            return;
        // Misses aren't reported.
        if (hit.damageValue > 0)
            unreportedDamage[version] = unreportedDamage.GetValueOrDefault(version) + hit.damageValue;
        DamageAdded?.Invoke(hit.damageValue);
        if (sendReport is null || unreportedDamage.Count == 0 || CombatManager.GetInstance().Now - reportedAt <= ReportMilliseconds)
            return;
        reportedAt = CombatManager.GetInstance().Now;
        sendReport();
    }
}
