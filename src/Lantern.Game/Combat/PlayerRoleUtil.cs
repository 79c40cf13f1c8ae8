using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The player's own hero in the fight. Who listens here goes on hearing when another actor takes the hero's place: after a change
/// of map, after it has fallen and come back.
/// </summary>
public sealed class PlayerRoleUtil : Singleton<PlayerRoleUtil>
{
    CombatModule? playerCombatModule;
    CombatMod? combat;
    event Action<CombatModule?>? StateChanged;
    event Action<BuffChangedAction, List<CombatBuffData>>? BuffChanged;
    event Action<Vector2>? Moved;

    /// <summary>Nobody before the hero has entered its first fight. It stays the same when the hero has fallen.</summary>
    public CombatModule? GetCombatModule() => playerCombatModule;

    /// <summary>The same hero as the fight knows it, also when its actor plays another one by now.</summary>
    public CombatMod? GetCombat() => combat;

    /// <summary>Whoever brings the hero onto the stage says so here.</summary>
    public void SetPlayerCombatModule(CombatModule? combatModule)
    {
        combat?.RemoveStateChangedListener(OnStateChanged);
        combat?.GetBuffMod().RemoveBuffChangedListener(OnBuffChanged);
        if (playerCombatModule is { } old)
            old.GetMovementModule().Moved -= OnPlayerMove;
        (playerCombatModule, combat) = (combatModule, combatModule?.GetCombat());
        if (combatModule is null)
            return;
        combatModule.GetMovementModule().Moved += OnPlayerMove;
        combat!.GetBuffMod().AddBuffChangedListener(OnBuffChanged);
        combat.AddStateChangedListener(OnStateChanged);
    }

    /// <summary>For its stats and for what it has left. The listener is called at once.</summary>
    public void AddPlayerStateChangedListener(Action<CombatModule?> listener)
    {
        StateChanged += listener;
        App.Current.Notify(listener, playerCombatModule);
    }

    public void AddPlayerBuffChangedListener(Action<BuffChangedAction, List<CombatBuffData>> listener) => BuffChanged += listener;

    public void AddPlayerMoveListener(Action<Vector2> listener) => Moved += listener;

    public void RemovePlayerMoveListener(Action<Vector2> listener) => Moved -= listener;

    void OnStateChanged() => App.Current.Notify(StateChanged, playerCombatModule);

    void OnBuffChanged(BuffChangedAction action, List<CombatBuffData> buffs) => App.Current.Notify(BuffChanged, action, buffs);

    void OnPlayerMove(Vector2 position) => App.Current.Notify(Moved, position);
}
