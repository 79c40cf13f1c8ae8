using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>Holds the page of the warehouse that is shown.</summary>
public sealed class WarehouseManager : Singleton<WarehouseManager>, IStartsWithGame
{
    public readonly Watched<WarehouseData> page = RoleInGame.Value(new WarehouseData());

    /// <summary>Index of the page that was requested most recently, counted from 0. Until the answer arrives, the previous page is still shown.</summary>
    public readonly Watched<int> pageIndex = RoleInGame.Value(0);

    /// <summary>Whether the warehouse is open. A tap on an item in the bag then moves it there.</summary>
    public readonly Watched<bool> isOpen = new(false);

    /// <summary>Requests a page, counted from 0. Does nothing for pages that don't exist.</summary>
    public void RequestPage(int pageIndex)
    {
        if (pageIndex is < 0 or >= WarehouseRules.Pages)
            return;
        this.pageIndex.Value = pageIndex;
        Request(Messages.Warehouse, pageIndex);
    }

    /// <summary>Moves an item from the bag into the warehouse.</summary>
    public static void Put(EncryptionItemData item)
    {
        Request(Messages.WarehousePut, new() { ItemId = item.Id, ItemType = item.ItemType });
        RoleInventoryManager.GetInstance().AddStored(item.ItemIndex, item.ItemType, RoleInventoryManager.NumberOf(item));
    }

    /// <summary>Moves an item from the warehouse into the bag.</summary>
    public static void TakeOut(EncryptionItemData item)
    {
        Request(Messages.WarehouseTake, item.Id);
        RoleInventoryManager.GetInstance().AddStored(item.ItemIndex, item.ItemType, -RoleInventoryManager.NumberOf(item));
    }

    public static bool CanStore(EncryptionItemData item) =>
        ItemUtil.GetInstance().FindTemplate(item) is { } template && WarehouseRules.Accepts(template, item.IsBinding, item.IsBroken);

    /// <summary>Returns whether the warehouse is open and accepts this item.</summary>
    public bool Accepts(EncryptionItemData item) => isOpen.Value && CanStore(item);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Warehouse, data =>
        {
            data.PageIndex = Math.Clamp(data.PageIndex, 0, WarehouseRules.Pages - 1);
            page.Value = data;
            // Another page may have been requested in the meantime.
            if (!RDPUtils.GetInstance().Awaits(Messages.Warehouse))
                pageIndex.Value = data.PageIndex;
        });
        messages.On(Messages.WarehouseChanged, () => RequestPage(pageIndex.Value));
    }
}
