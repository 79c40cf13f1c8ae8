/*
 * Gathers the skills, buffs and buff removals of one effect group; the overloads of Add put each
 * entry into the list for its type.
 */
namespace Lantern.Game.Data.Skills;

/// <summary>A group with the effects that belong to it.</summary>
public sealed class EffectGroupDetail
{
    public EffectGroup effectGroup = null!;
    public List<SkillInfo> skillInfos = [];
    public List<BuffInfo> buffInfos = [];
    public List<RemoveBuffInfo> removeBuffs = [];

    /// <summary>
    /// Counted anew at each read, so it stays right when a list is changed directly.
    /// </summary>
    public int effectCount => skillInfos.Count + buffInfos.Count + removeBuffs.Count;

    public void Add(SkillInfo info) => skillInfos.Add(info);

    public void Add(BuffInfo info) => buffInfos.Add(info);

    public void Add(RemoveBuffInfo info) => removeBuffs.Add(info);
}
