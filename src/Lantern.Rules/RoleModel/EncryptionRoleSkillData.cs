namespace Lantern.Rules.RoleModel;

/// <summary>The learned skills and the job levels of a role.</summary>
public sealed class EncryptionRoleSkillData
{
    public List<EncryptionRoleSkillValue> roleSkillValues = [];
    public List<EncryptionRoleJobValue> roleJobValues = [];
}

public sealed class EncryptionRoleSkillValue
{
    public long skillId;
    public int skillIndex;

    /// <summary>Number of levels that the role has learned.</summary>
    public int skillUnlockLevel;

    /// <summary>Level in fights, raised with skill points. At level 0 the skill isn't used.</summary>
    public int skillLearnLevel;

    /// <summary>Whether the player has switched the skill off.</summary>
    public bool skillDisable;
    public int skillAdvanceLevel;
}

/// <summary>The level of a job. It unlocks the skills that the job shares with others.</summary>
public readonly record struct EncryptionRoleJobValue(int jobIndex, int jobLevel);
