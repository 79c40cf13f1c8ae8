namespace Lantern.Rules.Data.Skills;

/// <summary>A skill of a fighter during a fight.</summary>
public sealed class CombatSkillData
{
    public SkillTemplate skillTemplate = null!;
    public int skillLevel;

    /// <summary>Seconds until the skill can be used again.</summary>
    public float skillCoolDownCounter;

    /// <summary>Number of advance steps completed so far.</summary>
    public int advanceLevel;

    /// <summary>The step of the current advance level, or null at level 0. Levels past the last step use the last one.</summary>
    public SkillAdvancedDetail? AdvanceStep => skillTemplate.FindAdvanceStep(advanceLevel);

    /// <summary>Creates a skill with its full cooldown. Entering a fight shortens that, see <see cref="SkillTemplate.joinBattleCoolTime"/>.</summary>
    public static CombatSkillData Create(SkillTemplate skillTemplate, int skillLevel) => new()
    {
        skillTemplate = skillTemplate,
        skillLevel = skillLevel,
        skillCoolDownCounter = skillTemplate.coolTime.At(skillLevel),
    };
}
