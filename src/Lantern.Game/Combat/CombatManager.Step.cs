namespace Lantern.Game.Combat;

public sealed partial class CombatManager
{
    const int MsPerSecond = 1000;

    /// <summary>Clock of the fight in milliseconds. Each fixed step advances it.</summary>
    public long Now { get; private set; }

    /// <summary>Length of a fixed step in seconds.</summary>
    public float Delta { get; private set; } = 0.02f;

    /// <summary>
    /// Runs one fixed step of the fight: AI, stats, skills and buffs, animations and their hits, delayed hits, areas, pets, and the movement of all
    /// bodies. Then it removes dead fighters whose fall is over and updates the damage statistics. The newest fighter acts first.
    /// </summary>
    public void FixedStep()
    {
        Delta = App.Current.Clock.FixedDelta;
        var milliseconds = (int)MathF.Round(Delta * MsPerSecond);
        Now += milliseconds;
        fighters.RemoveAll(static combat => !combat.IsRegistered);
        Run(static combat => combat.GetCombatModule().GetAiModule().FixedStep());
        Run(static combat => UpdateState(combat, combat.Fight.Delta));
        Run(static combat => combat.GetCombatModule().GetAnimationModule().FixedStep());
        DamageBubbleManager.GetInstance().FixedStep();
        AOEManager.GetInstance().FixedStep();
        PetManager.GetInstance().FixedStep();
        Run(static combat => combat.GetCombatModule().GetMovementModule().FixedStep());
        ColliderSystem.GetInstance().FixedStep();
        OnPositionChanged();
        CombatSpawner.GetInstance().FixedStep();
        DamageManager.GetInstance().FixedStep();
        // Once a second.
        if (Now % MsPerSecond < milliseconds)
            AddPositionsToHash();
    }

    static void UpdateState(CombatMod combat, float delta)
    {
        combat.OnFixedStep(delta);
        combat.GetSkillMod().OnFixedStep(delta);
        combat.GetBuffMod().OnFixedStep(delta);
    }

    /// <summary>
    /// Runs a phase for all active fighters. Fighters that join meanwhile are skipped. If one fighter causes an exception, the phase continues with
    /// the next.
    /// </summary>
    void Run(Action<CombatMod> phase)
    {
        for (var i = fighters.Count - 1; i >= 0; i--)
            if (fighters[i] is { IsRegistered: true } combat && combat.GetCombatModule() is { IsActive: true })
                try
                {
                    phase(combat);
                }
                catch (Exception error)
                {
                    App.Current.Report(error);
                }
    }
}
