using Proto;

namespace Lantern.Game.Role;

/// <summary>A skill that the role has learned, or could learn.</summary>
public sealed class LocalRoleSkillValue
{
    /// <summary>Id of the learned skill; 0 if the role hasn't learned it.</summary>
    public LongValue SkillId;
    public IntValue SkillIndex;

    /// <summary>The learned level: the highest level to which skill points can raise the skill. Money and skill books increase it.</summary>
    public IntValue SkillUnlockLevel;

    /// <summary>The raised level, which decides how strong the skill is. Each level costs a skill point.</summary>
    public IntValue SkillLearnLevel;

    /// <summary>1 if the player has disabled the skill.</summary>
    public IntValue Disable;
    public SkillTemplate? skillTemplate;

    /// <summary>Number of advances. Each one adds an effect to a skill that has reached the highest level.</summary>
    public IntValue SkillAdvanceLevel;

    public static LocalRoleSkillValue Of(RoleSkillValue value) => new()
    {
        SkillId = value.SkillId,
        SkillIndex = value.SkillIndex,
        SkillUnlockLevel = value.SkillUnlockLevel,
        SkillLearnLevel = value.SkillLearnLevel,
        Disable = value.SkillDisable ? 1 : 0,
        skillTemplate = ScriptObjectManager.GetInstance().GetSkillTemplate(value.SkillIndex),
        SkillAdvanceLevel = value.SkillAdvanceLevel,
    };
}
