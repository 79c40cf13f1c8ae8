namespace Lantern.Rules.RoleModel;

/// <summary>The player's party.</summary>
public sealed class EncryptionTeamData
{
    public long id;
    public long leaderId;

    /// <summary>Of two records of the party the higher one is newer.</summary>
    public long version;
    public List<EncryptionTeamMemberValue> teamMemberValues = [];
}
