/*
 * Pairs an item template with a number; equality compares both.
 */
namespace Lantern.Game.Foundation.Dialogs;

public readonly record struct CostInfo(ItemTemplate ItemTemplate, int itemNumber);
