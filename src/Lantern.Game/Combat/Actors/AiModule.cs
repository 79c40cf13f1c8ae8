namespace Lantern.Game.Combat;

/// <summary>Chooses a target, walks to it, tries a skill twice a second and strikes when the attack gauge is full.</summary>
public sealed class AiModule(CombatModule actor)
{
    bool noBattle;

    public void StartBattle() => noBattle = false;

    /// <summary>It stands on the stage and fights nobody.</summary>
    public void StopBattle() => noBattle = true;

    public bool IsNoBattle() => noBattle;

    internal void FixedStep() => throw new NotImplementedException(actor.ToString());
}
