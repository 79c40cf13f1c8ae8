namespace Lantern.Rules.Items;

public static class WarehouseRules
{
    public const int PageSize = 20, MaxSlots = 120, Pages = MaxSlots / PageSize;

    /// <summary>Price of one slot in gems.</summary>
    public const int SlotPrice = 200;

    /// <summary>Returns whether the item can be stored: only items that can be traded.</summary>
    public static bool Accepts(ItemTemplate item, bool isBound, bool isBroken) => !item.cantTrade && !isBound && !isBroken;
}
