/*
 * Lists what a buff sets off at a given stack: skills, buffs, removals and dispels, along with the
 * stacks that costs.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class BuffStackEventDetail
{
    [Short("stack")] public IntValue triggerStack;
    /// <summary>
    /// Kept apart from triggerStack, so an event can cost fewer stacks than it needs.
    /// </summary>
    [Short("cost")] public IntValue triggerCostStack;
    [Short("skill")] public List<SkillInfo> skillInfos = [];
    [Short("buff")] public List<BuffInfo> buffInfos = [];
    [Short("remove")] public List<RemoveBuffInfo> removeBuffs = [];
    [Short("dispel")] public List<DispelBuffDetail> dispelBuffDetails = [];
}
