/*
 * Splits the use of an item into demands (level, cost items, bag slots) and results (box contents,
 * skills, effects, buffs, summons and skins). The lists start empty, so an entry writes just those
 * it needs and readers can loop over the rest.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

/// <summary>What using an item takes and does.</summary>
public sealed class SuppliesDetail
{
    public IntValue requireLevel;
    public bool showRate;
    public bool hideContent;
    public bool multiRateLimit;
    [Short("cost")] public List<KeyValue<ItemTemplate, IntValue>> requireCostItems = [];

    /// <summary>What a box holds: one thing of every group.</summary>
    [Short("gives")] public ObtainInfoValue[] dropItemValues = [];
    /// <summary>
    /// Four slot counts start here, one for each part of the bag, in the order of ItemType.
    /// </summary>
    public int useEquipmentSlotRequire;
    public int useItemSlotRequire;
    public int useSuppliesSlotRequire;
    public int useSpecialSlotRequire;
    [Short("teaches")] public SkillUnlockDetail[] skillUnlockDetails = [];
    [Short("effect")] public SuppliesSpecialEffect[] specialEffects = [];
    [Short("buff")] public BuffAttackDetail[] buffAttackDetails = [];
    [Short("summons")] public BossSummonDetail[] bossSummonDetails = [];
    [Short("skin")] public List<KeyValue<JobTemplate, IntValue>> jobSkins = [];
}
