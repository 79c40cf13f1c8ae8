/*
 * Names what selling an item gives, one piece unless a number is written.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Items;

public sealed class ItemSellReward
{
    [Short("item")] public ItemTemplate itemTemplate = null!;
    public IntValue number = 1;
    [Short("bound")] public bool isBand;
}
