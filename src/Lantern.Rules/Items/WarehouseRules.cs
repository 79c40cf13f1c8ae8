namespace Lantern.Rules.Items;

public static class WarehouseRules
{
    public const int PageSize = 20, MostSlots = 120, Pages = MostSlots / PageSize;

    /// <summary>In gems.</summary>
    public const int SlotPrice = 200;

    /// <summary>Only what could be traded finds a place.</summary>
    public static bool Takes(ItemTemplate item, bool isBound, bool isBroken) => !item.cantTrade && !isBound && !isBroken;
}
