/*
 * Tells which buff a skill gives and at what level, stack count, rate and duration.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class SkillBuffDetail
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    /// <summary>
    /// Unlike stack and buffRate, this defaults to growing by 1 per level.
    /// </summary>
    [Short("level")] public GrowIntValue buffLevel = new() { baseValue = 1, everyLevelValue = 1 };
    public GrowIntValue stack = new() { baseValue = 1 };
    [Short("rate")] public GrowIntValue buffRate = new() { baseValue = 100 };
    public GrowIntValue during;
}
