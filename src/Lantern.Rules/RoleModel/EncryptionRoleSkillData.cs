namespace Lantern.Rules.RoleModel;

/// <summary>The skills that a role has learned and the jobs that it has levelled.</summary>
public sealed class EncryptionRoleSkillData
{
    public List<EncryptionRoleSkillValue> roleSkillValues = [];
    public List<EncryptionRoleJobValue> roleJobValues = [];
}

public sealed class EncryptionRoleSkillValue
{
    public long skillId;
    public int skillIndex;

    /// <summary>How far it is learned.</summary>
    public int skillUnlockLevel;

    /// <summary>How far it is raised: its level in fights, where one at level 0 isn't used.</summary>
    public int skillLearnLevel;

    /// <summary>Switched off by the player.</summary>
    public bool skillDisable;
    public int skillAdvanceLevel;
}

/// <summary>A job's level, which unlocks the skills that the job shares with others.</summary>
public readonly record struct EncryptionRoleJobValue(int jobIndex, int jobLevel);
