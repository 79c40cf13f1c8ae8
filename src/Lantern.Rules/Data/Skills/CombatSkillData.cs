namespace Lantern.Rules.Data.Skills;

/// <summary>One skill of a fighter.</summary>
public sealed class CombatSkillData
{
    public SkillTemplate skillTemplate = null!;
    public int skillLevel;

    /// <summary>Seconds until it may be used again.</summary>
    public float skillCoolDownCounter;

    /// <summary>0: not advanced.</summary>
    public int advanceLevel;

    /// <summary>The step that its advance level stands for. Beyond the last one it is the last one.</summary>
    public SkillAdvancedDetail? AdvanceStep => skillTemplate.GetAdvanceStep(advanceLevel);

    /// <summary>The skill at the start of a fight, its whole cooldown still to wait.</summary>
    public static CombatSkillData Create(SkillTemplate skillTemplate, int skillLevel) => new()
    {
        skillTemplate = skillTemplate,
        skillLevel = skillLevel,
        skillCoolDownCounter = skillTemplate.coolTime.At(skillLevel),
    };
}
