/*
 * Defines an enchant: the slots it is not for, the item it costs, its level weights and the skills
 * it can give.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class EnchantTemplate : IndexTemplate
{
    [Short("notFor")] public List<EquipmentType> exclusiveEquipmentTypes = [];
    [Short("cost")] public ItemTemplate costIemTemplate = null!;
    public IntValue[] levelWeights = [];
    public IntValue enchantExpModify;
    /// <summary>
    /// Skills without a slot of their own; those tied to a slot stand in the next list.
    /// </summary>
    [Short("skill")] public List<EnchantItem> commonEnchantItems = [];
    [Short("slot")] public List<EnchantItemValue> enchantTypeItemValues = [];
}
