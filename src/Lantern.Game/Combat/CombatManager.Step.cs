namespace Lantern.Game.Combat;

public sealed partial class CombatManager
{
    const int Second = 1000;

    /// <summary>Milliseconds that the fight has lasted, counted in fixed steps.</summary>
    public long Now { get; private set; }

    /// <summary>Seconds that a fixed step covers.</summary>
    public float Delta { get; private set; } = 0.02f;

    /// <summary>
    /// All that happens in a fight, the newest fighter first: they decide, their states go on, their blows land, areas hit, and at
    /// last all bodies move together.
    /// </summary>
    public void FixedStep()
    {
        Delta = App.Current.Clock.FixedDelta;
        var milliseconds = (int)MathF.Round(Delta * Second);
        Now += milliseconds;
        fighters.RemoveAll(static combat => !combat.IsRegistered);
        Run(static combat => combat.GetCombatModule().GetAiModule().FixedStep());
        Run(static combat => LiveOn(combat, combat.Fight.Delta));
        Run(static combat => combat.GetCombatModule().GetAnimationModule().FixedStep());
        DamageBubbleManager.GetInstance().FixedStep();
        AOEManager.GetInstance().FixedStep();
        PetManager.GetInstance().FixedStep();
        Run(static combat => combat.GetCombatModule().GetMovementModule().FixedStep());
        ColliderSystem.GetInstance().FixedStep();
        OnPlaceChanged();
        CombatSpawner.GetInstance().FixedStep();
        DamageManager.GetInstance().FixedStep();
        if (Now % Second < milliseconds)
            NotePlaces();
    }

    static void LiveOn(CombatMod combat, float delta)
    {
        combat.OnFixedStep(delta);
        combat.GetSkillMod().OnFixedStep(delta);
        combat.GetBuffMod().OnFixedStep(delta);
    }

    /// <summary>Who joins meanwhile waits for the next step, who has left is skipped, and one that fails doesn't stop the others.</summary>
    void Run(Action<CombatMod> step)
    {
        for (var i = fighters.Count - 1; i >= 0; i--)
            if (fighters[i] is { IsRegistered: true } combat && combat.GetCombatModule() is { IsActive: true })
                try
                {
                    step(combat);
                }
                catch (Exception error)
                {
                    App.Current.Report(error);
                }
    }
}
