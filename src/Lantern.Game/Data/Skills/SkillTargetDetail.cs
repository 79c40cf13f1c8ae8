/*
 * Describes how a skill finds its targets: a pick by limit, preference and distance, then an
 * influence with its own type, reach and number.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class SkillTargetDetail
{
    [Short("limit")] public SkillUseLimit skillUseLimit;
    [Short("pick")] public PickTargetType pickTargetType;
    [Short("prefer")] public PrecedenceType precedenceType;
    [Short("distanceFrom")] public SkillDistanceValueType skillDistanceValueType;
    [Short("distance")] public GrowFloatValue pickDistance;
    [Short("influence")] public TargetInfluenceType targetInfluenceType;
    [Short("reach")] public GrowFloatValue influenceArea;
    /// <summary>
    /// One target unless written; the two distances above have no such default here.
    /// </summary>
    [Short("targets")] public GrowIntValue influenceNumber = new() { baseValue = 1 };
}
