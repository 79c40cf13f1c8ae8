using Lantern.Game.Items;
using Lantern.Game.Role;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Holds the equipment that the role wears. When a piece changes, a new record replaces the old one in the list.</summary>
public sealed class RoleEquipmentManager : Singleton<RoleEquipmentManager>, IStartsWithGame
{
    readonly WatchedList<EncryptionItemData> wornPieces = RoleInGame.List<EncryptionItemData>();

    public WatchedList<EncryptionItemData> GetRoleEquipmentData() => wornPieces;

    /// <summary>Returns the piece in an equipment slot, or null if the slot is empty.</summary>
    public EncryptionItemData? Find(EquipmentType slot) =>
        wornPieces.FirstOrDefault(item => ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex)?.equipmentType == slot);

    public bool IsWorn(long id) => FindIndex(id) >= 0;

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        messages.On(Messages.WornEquipment, RefreshEquipmentData);
        // Before the bag, which compares its pieces with the worn ones.
        messages.On(Messages.WholeRole, role => RefreshEquipmentData(role.RoleEquipmentData), order: -1);
        messages.On(Messages.EquipmentUpdated, RefreshEquipmentValue);
        messages.On(Messages.EquipmentAdded, OnPieceAdded);
        messages.On(Messages.EquipmentTakenOff, id => { if (FindIndex(id.Value) is >= 0 and var index) wornPieces.Remove(wornPieces[index]); });
    }

    void RefreshEquipmentData(RoleEquipmentData? data) =>
        wornPieces.Reset(data?.EquipmentValue.Where(static value => value.EquipmentData is not null).Select(PieceOf) ?? []);

    /// <summary>Adds a worn piece. If the list already contains it, because the role's whole state has arrived earlier, the piece is only updated.</summary>
    void OnPieceAdded(RoleEquipmentValue value)
    {
        if (value.EquipmentData is null)
            return;
        if (IsWorn(value.EquipmentData.Id))
        {
            RefreshEquipmentValue(value);
            return;
        }
        var piece = PieceOf(value);
        wornPieces.Add(piece);
        RoleInventoryManager.GetInstance().CancelLoss(piece);
    }

    void RefreshEquipmentValue(RoleEquipmentValue value)
    {
        if (value.EquipmentData is { } item && FindIndex(item.Id) is >= 0 and var index)
            wornPieces[index] = PieceOf(value);
    }

    int FindIndex(long id)
    {
        for (var index = 0; index < wornPieces.Count; index++)
            if (wornPieces[index].Id == id)
                return index;
        return -1;
    }

    static EncryptionItemData PieceOf(RoleEquipmentValue value) => EncryptionUtils.GetInstance().EncryptionItemData(value.EquipmentData);
}
