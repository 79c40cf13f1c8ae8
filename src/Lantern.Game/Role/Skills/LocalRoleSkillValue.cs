using Proto;

namespace Lantern.Game.Role;

/// <summary>A skill that the role has learned, or could learn.</summary>
public sealed class LocalRoleSkillValue
{
    /// <summary>0 for one that is not learned.</summary>
    public LongValue SkillId;
    public IntValue SkillIndex;

    /// <summary>How far it is learned; the limit for <see cref="SkillLearnLevel"/>.</summary>
    public IntValue SkillUnlockLevel;

    /// <summary>How far it is raised, a skill point a step.</summary>
    public IntValue SkillLearnLevel;

    /// <summary>1 when the player has switched it off.</summary>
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
