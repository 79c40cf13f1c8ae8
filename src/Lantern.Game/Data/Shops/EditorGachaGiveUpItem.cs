/*
 * Turns an unwanted prize into another item, with separate bound flags for the two sides.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Shops;

public sealed class EditorGachaGiveUpItem
{
    [Short("item")] public ItemTemplate giveUpItemTemplate = null!;
    [Short("number")] public IntValue giveUpItemNumber = 1;
    [Short("for")] public ItemTemplate returnItemTemplate = null!;
    /// <summary>
    /// Has no starting value, unlike the number given up, so the entry has to state it.
    /// </summary>
    [Short("returns")] public IntValue returnItemNumber;
    [Short("bound")] public bool giveUpItemIsBound;
    [Short("returnsBound")] public bool returnItemIsBound;
}
