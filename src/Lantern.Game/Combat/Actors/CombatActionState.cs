namespace Lantern.Game.Combat;

/// <summary>What a fighter is about. Only an idle one walks, attacks or uses a skill.</summary>
public enum CombatActionState
{
    Idle,
    Attacking,
    UsingSkill,
    Dead,
    Destroy,
}
