namespace Lantern.Rules.RoleModel;

/// <summary>What a role's artifacts give.</summary>
public sealed class EncryptionRoleArtifactData
{
    public List<EncryptionRoleArtifactValue> encryptionRoleArtifactValues = [];
    public int currentTotalLevel;
    public int hunterValue;
}

/// <summary>Values of one stat add up. The number of the stat is the server's: it may be one that the game doesn't know.</summary>
public readonly record struct EncryptionRoleArtifactValue(int stateType, int stateValue);
