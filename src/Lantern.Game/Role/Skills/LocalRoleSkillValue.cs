using Proto;

namespace Lantern.Game.Role;

/// <summary>A skill that the role has learned, or could learn.</summary>
public sealed class LocalRoleSkillValue
{
    /// <summary>0 if the skill isn't learned.</summary>
    public LongValue SkillId;
    public IntValue SkillIndex;

    /// <summary>Level up to which the skill is learned. <see cref="SkillLearnLevel"/> can't be higher.</summary>
    public IntValue SkillUnlockLevel;

    /// <summary>Level to which the skill is raised. Each level costs a skill point.</summary>
    public IntValue SkillLearnLevel;

    /// <summary>1 if the player has disabled the skill.</summary>
    public IntValue Disable;
    public SkillTemplate? skillTemplate;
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
