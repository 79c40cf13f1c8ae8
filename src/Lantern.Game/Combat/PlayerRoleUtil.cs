using System.Numerics;

namespace Lantern.Game.Combat;

/// <summary>
/// The player's own hero in the fight. Listeners added here stay connected when the hero gets another actor, as after a map change
/// or a revival.
/// </summary>
public sealed class PlayerRoleUtil : Singleton<PlayerRoleUtil>
{
    CombatModule? playerCombatModule;
    CombatMod? combat;
    event Action<CombatModule?>? StateChanged;
    event Action<BuffChangedAction, List<CombatBuffData>>? BuffChanged;
    event Action<Vector2>? Moved;

    /// <summary>Returns the hero's actor, even after the hero has died; null before the hero has entered a fight.</summary>
    public CombatModule? GetCombatModule() => playerCombatModule;

    /// <summary>Returns the hero as a fighter, even if its former actor serves another fighter by now; null before the hero has entered a fight.</summary>
    public CombatMod? GetCombat() => combat;

    /// <summary>Sets the hero's actor. <see cref="CombatSpawner"/> calls this when the hero enters the stage.</summary>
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

    /// <summary>Adds a listener for changes of the hero's stats, health, mana and combo points. It is called at once.</summary>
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
