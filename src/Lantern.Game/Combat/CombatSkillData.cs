namespace Lantern.Game.Combat;

/// <summary>One skill of a fighter.</summary>
public sealed class CombatSkillData
{
    public SkillTemplate skillTemplate = null!;
    public IntValue skillLevel;

    /// <summary>Seconds until it may be used again.</summary>
    public FloatValue skillCoolDownCounter;
    public IntValue advanceLevel;

    /// <summary>The skill at the start of a fight, its whole cooldown still to wait.</summary>
    public static CombatSkillData Create(SkillTemplate skillTemplate, IntValue skillLevel) => new()
    {
        skillTemplate = skillTemplate,
        skillLevel = skillLevel,
        skillCoolDownCounter = skillTemplate.coolTime.GetValue(skillLevel.Value, SkillTemplate.TopLevel),
    };
}
