/*
 * Names a skill that an item teaches, at level 1 and rate 100 unless written.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class SkillUnlockDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    public int skillLevel = 1;
    public int successRate = 100;
}
