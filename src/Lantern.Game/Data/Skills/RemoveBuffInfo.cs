/*
 * Names a buff to take from a target, with its chance, group, duration and stacks.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Skills;

public sealed class RemoveBuffInfo
{
    [Short("name")] public BuffTemplate buffTemplate = null!;
    [Short("target")] public TargetType targetType;
    /// <summary>
    /// Defaults to 1, not to 100 like the chance in SkillInfo.
    /// </summary>
    [Short("chance")] public float effectChance = 1;
    [Short("group")] public int effectGroupIndex;
    public FloatValue during;
    public int stack;
}
