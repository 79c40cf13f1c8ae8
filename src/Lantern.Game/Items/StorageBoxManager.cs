using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Items;

/// <summary>What lies in the role's storage boxes, and what goes into them and out of them.</summary>
public sealed class StorageBoxManager : Singleton<StorageBoxManager>, IStartsWithGame
{
    public readonly WatchedList<RoleStorageItemValue> storage = new();

    public int GetRoleStorageItemNumber(int itemIndex, int itemType, bool includeBindingMaterial) =>
        storage.Sum(entry => IsOf(entry, itemIndex, itemType) && (includeBindingMaterial || !entry.IsBinding) ? entry.ItemNumber : 0);

    public int GetRoleStorageBindingItemNumber(int itemIndex, int itemType) =>
        storage.Sum(entry => IsOf(entry, itemIndex, itemType) && entry.IsBinding ? entry.ItemNumber : 0);

    protected override void Init()
    {
        ServerMsgManager.GetInstance().On(Messages.StorageBox, data => storage.Reset(data.RoleStorageItemValues));
        RoleInGame.GetInstance().AddListener(step => { if (step == RoleStep.Changes) storage.Reset([]); });
    }

    static bool IsOf(RoleStorageItemValue entry, int itemIndex, int itemType) => entry.ItemIndex == itemIndex && entry.ItemType == itemType;
}
