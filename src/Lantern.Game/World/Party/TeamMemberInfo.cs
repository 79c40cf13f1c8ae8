using Lantern.Game.Combat;

namespace Lantern.Game.World;

/// <summary>A member of the party or of a temporary team, with its hero on the stage.</summary>
public sealed class TeamMemberInfo(EncryptionTeamMemberValue member, CombatModule? hero = null)
{
    /// <summary>The data of the hero. Replaced whenever the server sends newer data.</summary>
    public EncryptionTeamMemberValue encryptionTeamMemberValue { get; internal set; } = member;

    /// <summary>Null while the hero is defeated or not on the stage.</summary>
    public CombatModule? combatModule { get; internal set; } = hero;

    /// <summary>When the defeated hero revives, in the milliseconds of <see cref="CombatManager.Now"/>; 0 = no revival is due.</summary>
    public long RebornAt { get; internal set; }

    public long RoleId => encryptionTeamMemberValue.encryptionRoleStateData.id;
}
