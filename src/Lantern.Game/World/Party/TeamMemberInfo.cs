using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>One of those who fight together, with the hero that fights for it.</summary>
public sealed class TeamMemberInfo(EncryptionTeamMemberValue member, CombatModule? hero = null)
{
    /// <summary>What the hero is made of. A newer record takes its place.</summary>
    public EncryptionTeamMemberValue encryptionTeamMemberValue { get; internal set; } = member;

    /// <summary>Nobody while it is fallen, or has no part in the battle that is fought.</summary>
    public CombatModule? combatModule { get; internal set; } = hero;

    /// <summary>When the fallen hero comes back, by the fight's clock; 0 when it needn't.</summary>
    public long RebornAt { get; internal set; }

    public long RoleId => encryptionTeamMemberValue.encryptionRoleStateData.id;
}
