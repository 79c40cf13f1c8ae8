namespace Lantern.Game.Combat;

/// <summary>What a fighter is doing. Only an idle one can start an attack or a skill. <see cref="Destroy"/> = removed without dying.</summary>
public enum CombatActionState
{
    Idle,
    Attacking,
    UsingSkill,
    Dead,
    Destroy,
}
