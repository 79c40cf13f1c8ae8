/*
 * Says how many debuffs and buffs to dispel from which target, with a default chance of 100.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class DispelBuffDetail
{
    [Short("target")] public TargetType targetType;
    [Short("debuffs")] public int debuffNumbers;
    [Short("buffs")] public int buffNumbers;
    [Short("chance")] public int effectChance = 100;
}
