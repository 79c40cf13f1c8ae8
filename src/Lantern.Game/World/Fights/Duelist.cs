using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>One who fights in a battle of two sides, and what he has done in it. With his fall his figures stop.</summary>
public sealed class Duelist(EncryptionTeamMemberValue member)
{
    public EncryptionTeamMemberValue Member => member;

    public long RoleId => member.encryptionRoleStateData.id;

    public string Name => member.encryptionRoleStateData.name;

    /// <summary>Nobody until he has come onto the stage.</summary>
    public CombatMod? Combat { get; private set; }

    public bool IsStanding => Combat is { } combat && !combat.IsDead();

    public long DamageMade { get; private set; }
    public int HitsMade { get; private set; }
    public long DamageTaken { get; private set; }
    public int HitsTaken { get; private set; }

    /// <summary>So often he has kept another from striking or from using skills.</summary>
    public int Controls { get; private set; }

    /// <summary>What he has left of his life, in whole percent.</summary>
    public int LeftHp => IsStanding && Combat!.GetCombatState(StateType.MaxHp) is > 0 and var most ? (int)(100L * Combat.GetTempCombatState().hp / most) : 0;

    internal void Follow(CombatMod combat)
    {
        Combat = combat;
        combat.AddMakeDamageListener(hit => (DamageMade, HitsMade) = (DamageMade + hit.damageValue, HitsMade + 1));
        combat.AddGetDamageListener(hit => (DamageTaken, HitsTaken) = (DamageTaken + hit.damageValue, HitsTaken + 1));
        combat.AddOnMakeControlListener(_ => Controls += IsStanding ? 1 : 0);
    }
}
