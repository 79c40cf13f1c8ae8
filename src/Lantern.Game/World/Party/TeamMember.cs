using Lantern.Game.Combat;
using Lantern.Game.RoleModel;

namespace Lantern.Game.World;

/// <summary>One of the party, with the hero that fights for it.</summary>
public sealed class TeamMember(EncryptionTeamMemberValue value)
{
    /// <summary>What the hero is made of. A newer record takes its place.</summary>
    public EncryptionTeamMemberValue Value { get; internal set; } = value;

    public long RoleId => Value.encryptionRoleStateData.id;

    /// <summary>Nobody while it is fallen, or has no part in the battle that is fought.</summary>
    public CombatModule? Hero { get; internal set; }

    /// <summary>When the fallen hero comes back, by the fight's clock; 0 when it needn't.</summary>
    public long RebornAt { get; internal set; }
}
