using System.Numerics;
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// Spawns the monsters of a battle in waves. Each defeated monster is subtracted from the server's own record, which is sent
/// back as the report.
/// </summary>
/// <param name="onDead">Called for each defeated monster, with the record from which it has been subtracted.</param>
public sealed class Waves(Action<CombatModule, MobDamage> onDead)
{
    /// <summary>Maximum number of monsters in a wave, however many the server sends.</summary>
    public const int MaxMobs = 60;

    readonly Dictionary<CombatMod, MobDamage> mobs = [];
    readonly List<CombatMod> toClear = [];
    float secondsUntilSpawn;

    public bool IsScheduled { get; private set; }

    /// <summary>Number of living monsters on the stage.</summary>
    public int Count => mobs.Count;

    /// <summary>Returns the total number of monsters left in these records.</summary>
    public static int CountLeft(IEnumerable<MobDamage> kinds) => (int)Math.Min(kinds.Sum(static kind => (long)kind.MobLeftNum), int.MaxValue);

    /// <summary>Schedules a wave to be due after this many seconds.</summary>
    public void Schedule(float seconds) => (IsScheduled, secondsUntilSpawn) = (true, seconds);

    /// <summary>Advances the time. Returns true in the step in which the scheduled wave is due.</summary>
    public bool Step(float delta)
    {
        if (!IsScheduled || (secondsUntilSpawn -= delta) > 0)
            return false;
        IsScheduled = false;
        return true;
    }

    /// <summary>Spawns the monsters left in these records, at most <paramref name="limit"/>; 0 = no limit other than <see cref="MaxMobs"/>.</summary>
    public void Spawn(IEnumerable<MobDamage> kinds, Func<Vector2> nextPosition, Func<MonsterTemplate, Dictionary<StateType, IntValue>> statsOf, int limit = 0)
    {
        var spawnsLeft = limit > 0 ? Math.Min(limit, MaxMobs) : MaxMobs;
        foreach (var kind in kinds)
            if (ScriptObjectManager.GetInstance().GetMonsterTemplate(kind.MobIndex) is not { } monster)
                kind.MobLeftNum = 0; // A monster that the game data doesn't know can't be spawned, so it could never be defeated.
            else
                for (var mobsLeft = kind.MobLeftNum; mobsLeft > 0 && spawnsLeft > 0; mobsLeft--, spawnsLeft--)
                    Spawn(monster, kind, nextPosition(), statsOf(monster));
    }

    /// <summary>Removes all monsters without counting them as defeated, and cancels a scheduled wave.</summary>
    public void Clear()
    {
        IsScheduled = false;
        toClear.AddRange(mobs.Keys);
        mobs.Clear();
        foreach (var mob in toClear)
            mob.ClearDestroy();
        toClear.Clear();
    }

    void Spawn(MonsterTemplate monster, MobDamage kind, Vector2 position, Dictionary<StateType, IntValue> stats)
    {
        var state = new CombatState { combatTag = CombatTag.Mob, level = monster.level.Value, states = stats };
        var actor = CombatSpawner.GetInstance()
            .SpawnCombat(monster.combatModuleTemplate, state, monster.CreateSkills(), position, monster.attackDamageElementType);
        actor.SetCombatName(monster);
        actor.CombatActionStateChanged += OnCombatActionStateChanged;
        mobs.Add(actor.GetCombat(), kind);
        if (monster.isBossHpBar)
            View<CommonBossStateDialog>().AddBossCombat(monster, actor);
    }

    void OnCombatActionStateChanged(CombatModule actor, CombatActionState state)
    {
        if (state != CombatActionState.Dead || !mobs.Remove(actor.GetCombat(), out var kind))
            return;
        kind.MobLeftNum--;
        onDead(actor, kind);
    }
}
