namespace Lantern.LocalServer.Features;

/// <summary>Locks and sells carried items.</summary>
static class Inventories
{
    public static void Add(Routes routes)
    {
        routes.On(Messages.ItemLock, (session, item) =>
        {
            var piece = Find(session, item);
            piece.IsLocked = !piece.IsLocked;
        });
        routes.On(Messages.ItemRemoval, Sell);
    }

    static void Sell(Session session, Int64Array2Data wish)
    {
        var piece = Find(session, wish);
        if (piece.IsLocked)
            throw new Refusal("道具已锁定");
        if (session.Data.FindItem(piece.ItemIndex, piece.ItemType) is not { CanBeSold: true } item
            || ItemUtil.IsTooValuableToDismantle(piece.EnchantExp, piece.ForgeExp))
            throw new Refusal("无法拆解");
        session.Take(piece.Id, item.itemType);
        foreach (var reward in ItemUtil.GetInstance().GetSellRewards(item, item is EquipmentTemplate ? 1 : piece.ItemParam, piece.IsBinding))
            session.Give(reward.Item, checked((int)reward.Number), reward.IsBound);
        StorageBoxes.OnBoxRemoved(session, item);
    }

    /// <summary>Returns the item of a request that contains its id and type.</summary>
    static ItemData Find(Session session, Int64Array2Data item) =>
        session.Find(item.Values.ElementAtOrDefault(0), (ItemType)item.Values.ElementAtOrDefault(1));
}
