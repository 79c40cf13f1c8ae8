/*
 * Pairs a skill with the skill that strengthens it; BuffTemplate lists such pairs.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class SkillStrengthenDetail
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    [Short("by")] public SkillTemplate strengthenSkillTemplate = null!;
}
