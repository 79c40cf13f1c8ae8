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

    /// <summary>Highest level to which skill points can raise the skill. Money and skill books increase this limit.</summary>
    public int skillUnlockLevel;

    /// <summary>Level in fights, raised with skill points. At level 0 the skill isn't used.</summary>
    public int skillLearnLevel;

    /// <summary>Whether the player has switched the skill off.</summary>
    public bool skillDisable;
    public int skillAdvanceLevel;
}

/// <summary>A job of the role, with its level. The level unlocks the skills that several jobs have in common.</summary>
public readonly record struct EncryptionRoleJobValue(int jobIndex, int jobLevel);
