/*
 * Holds a hunting ground's unlock level and its cost in soul stones and, optionally, an item.
 */
namespace Lantern.Game.Data.World;

public sealed class HuntingGroundTemplate : IndexTemplate
{
    public IntValue unlockLevel;
    public IntValue soulStoneCost;
    /// <summary>
    /// Null when no item is asked for; itemCostNumber then has nothing to count.
    /// </summary>
    public ItemTemplate? itemCost;
    public IntValue itemCostNumber;
}
