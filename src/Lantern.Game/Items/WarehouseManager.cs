using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>The page of the warehouse that the player looks at, as the server has it now.</summary>
public sealed class WarehouseManager : Singleton<WarehouseManager>, IStartsWithGame
{
    public readonly Watched<WarehouseData> page = RoleInGame.Value(new WarehouseData());

    /// <summary>The page that was asked for last; with a server far away the one before may still be seen.</summary>
    public readonly Watched<int> pageIndex = RoleInGame.Value(0);

    /// <summary>While it stands open, a tap on a thing in the bag puts it in.</summary>
    public readonly Watched<bool> isOpen = new(false);

    /// <summary>Asks for a page, from 0 on. There is nothing before the first and after the last.</summary>
    public void Turn(int pageIndex)
    {
        if (pageIndex is < 0 or >= WarehouseRules.Pages)
            return;
        this.pageIndex.Value = pageIndex;
        Request(Messages.Warehouse, pageIndex);
    }

    /// <summary>From the bag.</summary>
    public static void Put(EncryptionItemData item)
    {
        Request(Messages.WarehousePut, new() { ItemId = item.Id, ItemType = item.ItemType });
        RoleInventoryManager.GetInstance().AddStored(item.ItemIndex, item.ItemType, RoleInventoryManager.NumberOf(item));
    }

    /// <summary>Back into the bag.</summary>
    public static void Take(EncryptionItemData item)
    {
        Request(Messages.WarehouseTake, item.Id);
        RoleInventoryManager.GetInstance().AddStored(item.ItemIndex, item.ItemType, -RoleInventoryManager.NumberOf(item));
    }

    public static bool IsAllowed(EncryptionItemData item) =>
        ItemUtil.GetInstance().Find(item) is { } template && WarehouseRules.Takes(template, item.IsBinding, item.IsBroken);

    /// <summary>Whether it stands open for this thing in the bag.</summary>
    public bool Takes(EncryptionItemData item) => isOpen.Value && IsAllowed(item);

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.Warehouse, data =>
        {
            data.PageIndex = Math.Clamp(data.PageIndex, 0, WarehouseRules.Pages - 1);
            page.Value = data;
            // A later one may be on its way already.
            if (!RDPUtils.GetInstance().Awaits(Messages.Warehouse))
                pageIndex.Value = data.PageIndex;
        });
        messages.On(Messages.WarehouseChanged, () => Turn(pageIndex.Value));
    }
}
