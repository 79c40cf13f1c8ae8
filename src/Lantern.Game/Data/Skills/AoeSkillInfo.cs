using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class AoeSkillInfo
{
    [Short("name")] public SkillTemplate skillTemplate = null!;

    /// <summary>0: the level of the skill that made the area.</summary>
    public int level;
    [Short("chance")] public float effectChance = 1;
    [Short("trigger")] public bool isTrigger;
    [Short("sound"), Sound] public string? effectAudioClip;
}
