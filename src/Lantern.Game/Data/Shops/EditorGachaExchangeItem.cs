/*
 * Trades one item for another: price counts the item paid, and number counts the item received, 1
 * unless written.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class EditorGachaExchangeItem
{
    [Short("item")] public ItemTemplate targetItemTemplate = null!;
    [Short("number")] public IntValue targetItemNumber = 1;
    [Short("for")] public ItemTemplate moneyItemTemplate = null!;
    [Short("price")] public IntValue moneyValue;
    [Short("bound")] public bool isBound;
    public bool notice;
}
