/*
 * Names one enchant skill and when gaining it is announced.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class EnchantItem
{
    [Short("skill")] public SkillTemplate skillTemplate = null!;
    public int noticeLevel;
    public bool needNotice;
}
