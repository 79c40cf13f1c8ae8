/*
 * Describes the storage inside an item: the item it belongs to and entries for the items it takes.
 */
using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Items;

public sealed class StorageBoxTemplate : IndexTemplate
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    [Short("takes")] public List<StorageBoxItemValue> storageBoxItemValues = [];
}

public sealed class StorageBoxItemValue
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public bool hide;
}
