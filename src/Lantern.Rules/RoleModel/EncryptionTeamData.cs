namespace Lantern.Rules.RoleModel;

/// <summary>The player's party.</summary>
public sealed class EncryptionTeamData
{
    public long id;
    public long leaderId;

    /// <summary>Version of the record. The party with the highest version is the current one.</summary>
    public long version;
    public List<EncryptionTeamMemberValue> teamMemberValues = [];
}
