/*
 * Names the equipment a piece can be turned into and the items that costs.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class EquipmentTransferCost
{
    [Short("to")] public EquipmentTemplate targetEquipmentTemplate = null!;
    [Short("cost")] public List<KeyValue<ItemTemplate, IntValue>> costItems = [];
}
