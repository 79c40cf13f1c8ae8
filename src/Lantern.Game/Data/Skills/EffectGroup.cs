/*
 * Pairs the number of an effect group with the chance of that group.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class EffectGroup
{
    [Short("number")] public int groupIndex;
    [Short("chance")] public FloatValue effectChance;
}
