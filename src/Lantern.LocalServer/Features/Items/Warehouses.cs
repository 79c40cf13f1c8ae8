namespace Lantern.LocalServer.Features;

/// <summary>The warehouse, where a role keeps items that it doesn't carry. Players buy additional slots one by one.</summary>
static class Warehouses
{
    const int InitialSlots = 20;

    public static void Add(Routes routes)
    {
        routes.On(Messages.Warehouse, (session, page) => GetPage(session, Math.Clamp(page.Value, 0, WarehouseRules.MaxSlots / WarehouseRules.PageSize - 1)));
        routes.OnChange<WarehouseData>((session, _, _) => session.Send(Messages.WarehouseChanged));
        routes.On(Messages.WarehouseSlot, Expand);
        routes.On(Messages.WarehousePut, Put);
        routes.On(Messages.WarehouseTake, Take);
    }

    /// <summary>Returns the items on a page, and the used and total number of slots.</summary>
    static WarehouseData GetPage(Session session, int page)
    {
        var warehouse = session.Get<WarehouseData>();
        return new WarehouseData
        {
            PageIndex = page,
            UsedCapacity = warehouse.ItemDataList.Count,
            MaxCapacity = SlotsOf(warehouse),
            ItemDataList = { warehouse.ItemDataList.Skip(page * WarehouseRules.PageSize).Take(WarehouseRules.PageSize) },
        };
    }

    static void Expand(Session session)
    {
        var warehouse = session.Get<WarehouseData>();
        if (SlotsOf(warehouse) >= WarehouseRules.MaxSlots)
            throw new Refusal("仓库已满");
        session.Pay(Money.Gems, WarehouseRules.SlotPrice);
        warehouse.MaxCapacity = SlotsOf(warehouse) + 1;
    }

    static void Put(Session session, WarehousePutItem request)
    {
        var warehouse = session.Get<WarehouseData>();
        var itemData = session.Take(request.ItemId, (ItemType)request.ItemType);
        if (session.Data.FindItem(itemData.ItemIndex, itemData.ItemType) is not { } item
            || !WarehouseRules.Accepts(item, itemData.IsBinding, itemData.IsBroken))
            throw new Refusal("无法放入仓库");
        if (warehouse.ItemDataList.Count >= SlotsOf(warehouse))
            throw new Refusal("仓库已满");
        warehouse.ItemDataList.Add(itemData);
    }

    /// <summary>Moves an item into the bag. If the bag is full, its stacks are filled up, and the rest stays in the warehouse.</summary>
    static void Take(Session session, Int64Data id)
    {
        var items = session.Get<WarehouseData>().ItemDataList;
        var item = items.FirstOrDefault(entry => entry.Id == id.Value) ?? throw new Refusal("道具不存在");
        if (session.FreeSlots((ItemType)item.ItemType) < 1 && session.Data.FindItem(item.ItemIndex, item.ItemType) is { } kind
            && (int)Math.Min(session.SpaceFor(kind, item.IsBinding), item.ItemParam) is > 0 and var number)
        {
            session.Give(kind, number, item.IsBinding);
            Stack.Of(items, item).Remove(number);
            return;
        }
        items.Remove(item);
        session.Give(item);
    }

    static int SlotsOf(WarehouseData warehouse) => Math.Max(InitialSlots, warehouse.MaxCapacity);
}
