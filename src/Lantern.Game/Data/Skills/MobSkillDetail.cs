using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

/// <summary>A skill at a fixed level.</summary>
public sealed class MobSkillDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("level")] public IntValue skillLevel = 1;
}
