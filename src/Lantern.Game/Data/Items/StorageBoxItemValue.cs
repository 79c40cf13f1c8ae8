/*
 * Names one item of a storage box and whether it is hidden.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class StorageBoxItemValue
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public bool hide;
}
