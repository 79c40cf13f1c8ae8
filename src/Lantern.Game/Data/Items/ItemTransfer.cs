/*
 * Turns an item into another, one by default, at a cost in items.
 */
namespace Lantern.Game.Data.Items;

public sealed class ItemTransfer
{
    public ItemTemplate targetItemTemplate = null!;
    public IntValue transferNumber = 1;
    public List<KeyValue<ItemTemplate, IntValue>> costItems = [];
}
