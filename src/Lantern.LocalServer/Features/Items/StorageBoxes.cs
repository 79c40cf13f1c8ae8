namespace Lantern.LocalServer.Features;

/// <summary>Storage boxes, each of which holds any number of certain materials. Stored materials can be used for payment like carried ones.</summary>
static class StorageBoxes
{
    public static void Add(Routes routes)
    {
        routes.Share(Messages.StorageBox);
        routes.On(Messages.StorageFill, Fill);
        routes.On(Messages.StorageUse, Use);
        routes.On(Messages.StorageTake, TakeOut);
    }

    /// <summary>Returns a stored stack in the form of a carried item.</summary>
    public static ItemData GetItem(Session session, long id)
    {
        var entry = session.Get<RoleStorageData>().RoleStorageItemValues.FirstOrDefault(entry => entry.ItemId == id) ?? throw new Refusal("道具不存在");
        return new ItemData { Id = id, ItemIndex = entry.ItemIndex, ItemType = entry.ItemType, ItemParam = entry.ItemNumber, IsBinding = entry.IsBinding };
    }

    /// <summary>Called after an item was sold or offered for sale. If it was the last storage box of its kind, the role gets the contents back.</summary>
    public static void OnItemRemoved(Session session, ItemTemplate box)
    {
        if (session.Count(box) > 0)
            return;
        var stored = session.Get<RoleStorageData>().RoleStorageItemValues;
        foreach (var item in box.storageBoxTemplates.SelectMany(static box => box.storageBoxItemValues).Select(static material => material.itemTemplate))
            foreach (var entry in stored.Where(entry => entry.ItemIndex == item.index.Value && entry.ItemType == (int)item.itemType).ToList())
            {
                stored.Remove(entry);
                session.GiveOrMail(item, entry.ItemNumber, entry.IsBinding);
            }
    }

    /// <summary>Moves all materials that a carried box can hold from the bag into the box, except locked stacks.</summary>
    static void Fill(Session session, Int32Data index)
    {
        if (session.Data.storageBoxTemplates[index.Value] is not { } box
            || session.Bag(ItemType.Special).All(carried => carried.ItemIndex != box.itemTemplate.index.Value))
            throw new Refusal("道具不存在");
        foreach (var item in box.storageBoxItemValues.Select(static material => material.itemTemplate).Where(static item => item is not EquipmentTemplate))
            foreach (var stack in session.Bag(item.itemType).Where(stack => stack.ItemIndex == item.index.Value && !stack.IsLocked).ToList())
            {
                session.Bag(item.itemType).Remove(stack);
                Store(session, stack);
            }
    }

    static void Store(Session session, ItemData stack)
    {
        var stored = session.Get<RoleStorageData>().RoleStorageItemValues;
        var entry = stored.FirstOrDefault(entry => entry.ItemIndex == stack.ItemIndex && entry.ItemType == stack.ItemType
            && entry.IsBinding == stack.IsBinding);
        if (entry is null)
            stored.Add(entry = new RoleStorageItemValue
            {
                ItemId = session.NewId(), ItemIndex = stack.ItemIndex, ItemType = stack.ItemType, IsBinding = stack.IsBinding
            });
        entry.ItemNumber += stack.ItemParam;
    }

    /// <summary>Uses one stored item of each requested kind, a bound one if possible.</summary>
    static void Use(Session session, Int32Array2Data items)
    {
        foreach (var index in items.Values.Distinct())
            if (session.Data.itemTemplates[index] is { } item && session.BoxStacks(item).OrderBy(static stack => !stack.IsBound).FirstOrDefault() is { } stack)
                Supplies.Use(session, item, stack);
    }

    /// <summary>Moves items from a box into the bag. The request contains the id of the stored stack and the number of items.</summary>
    static void TakeOut(Session session, Int64Array2Data request)
    {
        var entry = session.Get<RoleStorageData>().RoleStorageItemValues.FirstOrDefault(entry => entry.ItemId == request.Values.ElementAtOrDefault(0));
        var number = Math.Min(request.Values.ElementAtOrDefault(1), entry?.ItemNumber ?? 0);
        if (number < 1 || session.Data.FindItem(entry!.ItemIndex, entry.ItemType) is not { } item)
            throw new Refusal("道具不存在");
        session.RemoveStored(entry, (int)number);
        session.Give(item, (int)number, entry.IsBinding);
    }
}
