/*
 * Lists the enchant skills that belong to one equipment slot.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class EnchantItemValue
{
    [Short("slot")] public EquipmentType equipmentType;
    [Short("skill")] public List<EnchantItem> enchantItems = [];
}
