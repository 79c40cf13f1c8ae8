namespace Lantern.LocalServer.Features;

/// <summary>The warehouse, where a role keeps items that it doesn't carry. Players buy additional slots one by one.</summary>
static class Warehouses
{
    const int FirstSlots = 20;

    public static void Add(Routes routes)
    {
        routes.On(Messages.Warehouse, (session, page) => Show(session, Math.Clamp(page.Value, 0, WarehouseRules.MaxSlots / WarehouseRules.PageSize - 1)));
        routes.OnChange<WarehouseData>((session, _, _) => session.Send(Messages.WarehouseChanged));
        routes.On(Messages.WarehouseSlot, Expand);
        routes.On(Messages.WarehousePut, Put);
        routes.On(Messages.WarehouseTake, Take);
    }

    static WarehouseData Show(Session session, int page)
    {
        var all = session.Get<WarehouseData>();
        return new WarehouseData
        {
            PageIndex = page,
            UsedCapacity = all.ItemDataList.Count,
            MaxCapacity = SlotsOf(all),
            ItemDataList = { all.ItemDataList.Skip(page * WarehouseRules.PageSize).Take(WarehouseRules.PageSize) },
        };
    }

    static void Expand(Session session)
    {
        var all = session.Get<WarehouseData>();
        if (SlotsOf(all) >= WarehouseRules.MaxSlots)
            throw new Refusal("仓库已满");
        session.Pay(Money.Gems, WarehouseRules.SlotPrice);
        all.MaxCapacity = SlotsOf(all) + 1;
    }

    static void Put(Session session, WarehousePutItem wish)
    {
        var all = session.Get<WarehouseData>();
        var piece = session.Take(wish.ItemId, (ItemType)wish.ItemType);
        if (session.Data.FindItem(piece.ItemIndex, piece.ItemType) is not { } item || !WarehouseRules.Accepts(item, piece.IsBinding, piece.IsBroken))
            throw new Refusal("无法放入仓库");
        if (all.ItemDataList.Count >= SlotsOf(all))
            throw new Refusal("仓库已满");
        all.ItemDataList.Add(piece);
    }

    static void Take(Session session, Int64Data id)
    {
        var all = session.Get<WarehouseData>().ItemDataList;
        var piece = all.FirstOrDefault(piece => piece.Id == id.Value) ?? throw new Refusal("道具不存在");
        all.Remove(piece);
        session.Give(piece);
    }

    static int SlotsOf(WarehouseData all) => Math.Max(FirstSlots, all.MaxCapacity);
}
