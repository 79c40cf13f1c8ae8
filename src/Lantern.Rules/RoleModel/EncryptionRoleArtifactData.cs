namespace Lantern.Rules.RoleModel;

/// <summary>What a role's artifacts give: stats, and a part of its hunter value.</summary>
public sealed class EncryptionRoleArtifactData
{
    public List<EncryptionRoleArtifactValue> encryptionRoleArtifactValues = [];
    public int currentTotalLevel;
    public int hunterValue;
}

/// <summary>Bonus to one stat. Values for the same stat are added up. The server can send numbers of stats that the game doesn't know.</summary>
public readonly record struct EncryptionRoleArtifactValue(int stateType, int stateValue);
