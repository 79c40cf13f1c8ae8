using System.Numerics;
using Lantern.Game.Combat;
using Proto;

namespace Lantern.Game.World;

/// <summary>
/// The monsters of a battle, turn after turn. They come when they are called, and each that falls is counted off in the server's own
/// record, which goes back as the report.
/// </summary>
/// <param name="fallen">Told of each, with its record, when it has been counted off.</param>
public sealed class Waves(Action<CombatModule, MobDamage> fallen)
{
    /// <summary>However many the server speaks of.</summary>
    public const int MostMobs = 60;

    readonly Dictionary<CombatMod, MobDamage> mobs = [];
    readonly List<CombatMod> toClear = [];
    float untilSpawn;

    /// <summary>They are on their way.</summary>
    public bool IsCalled { get; private set; }

    /// <summary>So many stand.</summary>
    public int Count => mobs.Count;

    public static int Left(IEnumerable<MobDamage> kinds) => (int)Math.Min(kinds.Sum(static kind => (long)kind.MobLeftNum), int.MaxValue);

    public void Call(float seconds) => (IsCalled, untilSpawn) = (true, seconds);

    /// <summary>True in the step in which they have to come.</summary>
    public bool Step(float delta)
    {
        if (!IsCalled || (untilSpawn -= delta) > 0)
            return false;
        IsCalled = false;
        return true;
    }

    /// <summary>Brings all who are left of these kinds, or as many as there may be.</summary>
    public void Spawn(IEnumerable<MobDamage> kinds, Func<Vector2> placeOfNext, Func<MonsterTemplate, Dictionary<StateType, IntValue>> statsOf, int most = 0)
    {
        var room = most > 0 ? Math.Min(most, MostMobs) : MostMobs;
        foreach (var kind in kinds)
            if (ScriptObjectManager.GetInstance().GetMonsterTemplate(kind.MobIndex) is not { } monster)
                kind.MobLeftNum = 0; // Nobody could ever beat whom the game's data doesn't know.
            else
                for (var left = kind.MobLeftNum; left > 0 && room > 0; left--, room--)
                    Spawn(monster, kind, placeOfNext(), statsOf(monster));
    }

    /// <summary>Takes away who stands; none of them has fallen.</summary>
    public void Clear()
    {
        IsCalled = false;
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
        fallen(actor, kind);
    }
}
