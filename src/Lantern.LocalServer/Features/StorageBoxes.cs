namespace Lantern.LocalServer.Features;

/// <summary>Boxes that hold any number of the materials that they are made for. What lies in them pays like what is carried.</summary>
static class StorageBoxes
{
    public static void Add(Routes routes) => routes.Share(Messages.StorageBox);

    /// <summary>The client is told what is used up.</summary>
    public static IEnumerable<Stack> Stacks(Session session, ItemTemplate item)
    {
        var stored = session.Get<RoleStorageData>().RoleStorageItemValues;
        return stored.Where(entry => entry.ItemIndex == item.index.Value && entry.ItemType == (int)item.itemType)
            .Select(entry => new Stack(entry.ItemNumber, entry.IsBinding, false, taken =>
            {
                entry.ItemNumber -= taken;
                if (entry.ItemNumber == 0)
                    stored.Remove(entry);
                session.Send(Messages.StorageCost, new Int32Array2Data { Values = { entry.ItemIndex, entry.ItemType, taken } });
            }));
    }
}
