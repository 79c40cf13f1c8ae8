using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>A hero in a fight between two sides, with its statistics.</summary>
public sealed class Duelist(EncryptionTeamMemberValue member)
{
    public EncryptionTeamMemberValue Member => member;

    public long RoleId => member.encryptionRoleStateData.id;

    public string Name => member.encryptionRoleStateData.name;

    /// <summary>The hero on the stage, or null until it has been spawned.</summary>
    public CombatMod? Combat { get; private set; }

    public bool IsAlive => Combat is { } combat && !combat.IsDead();

    public long DamageMade { get; private set; }
    public int HitsMade { get; private set; }
    public long DamageTaken { get; private set; }
    public int HitsTaken { get; private set; }

    /// <summary>Number of buffs by which the hero has kept an opponent from attacking or from using skills.</summary>
    public int ControlCount { get; private set; }

    /// <summary>The remaining health in whole percent; 0 once defeated.</summary>
    public int HpPercentLeft =>
        IsAlive && Combat!.GetCombatState(StateType.MaxHp) is > 0 and var maxHp ? (int)(100L * Combat.GetTempCombatState().hp / maxHp) : 0;

    internal void OnSpawned(CombatMod combat)
    {
        Combat = combat;
        combat.AddMakeDamageListener(hit => (DamageMade, HitsMade) = (DamageMade + hit.damageValue, HitsMade + 1));
        combat.AddGetDamageListener(hit => (DamageTaken, HitsTaken) = (DamageTaken + hit.damageValue, HitsTaken + 1));
        combat.AddOnMakeControlListener(_ => ControlCount += IsAlive ? 1 : 0);
    }
}
