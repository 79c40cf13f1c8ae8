/*
 * Lets a player lock carried items and sell them for rewards. Both requests name an item by id and
 * type, which GetItem looks up.
 */
namespace Lantern.LocalServer.Features;

/// <summary>Locks, unlocks and sells carried items.</summary>
static class Inventories
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.ItemLock, (session, request) =>
        {
            var item = GetItem(session, request);
            // The same request locks and unlocks.
            item.IsLocked = !item.IsLocked;
        });
        routes.On(Messages.ItemRemoval, Sell);
    }

    static void Sell(Session session, Int64Array2Data request)
    {
        var itemData = GetItem(session, request);
        if (itemData.IsLocked)
            throw new Refusal("道具已锁定");
        // Refuses items that are unknown or can't be sold, and those with too much enchanting or
        // forging experience.
        if (session.Data.FindItem(itemData.ItemIndex, itemData.ItemType) is not { CanBeSold: true } item
            || ItemUtil.IsTooValuableToDismantle(itemData.EnchantExp, itemData.ForgeExp))
            throw new Refusal("无法拆解");
        session.Take(itemData.Id, item.itemType);
        // Equipment counts as one piece, while ItemParam is the number for other items. A reward
        // too large for an int throws instead of wrapping around.
        foreach (var reward in ItemUtil.GetInstance().GetSellRewards(item, item is EquipmentTemplate ? 1 : itemData.ItemParam, itemData.IsBinding))
            session.Give(reward.Item, checked((int)reward.Number), reward.IsBound);
        StorageBoxes.OnItemRemoved(session, item);
    }

    /// <summary>Returns the carried item whose id and type the request contains.</summary>
    static ItemData GetItem(Session session, Int64Array2Data request) =>
        session.GetItem(request.Values.ElementAtOrDefault(0), (ItemType)request.Values.ElementAtOrDefault(1));
}
