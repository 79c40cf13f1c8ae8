using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>
/// Repairs a broken piece. A repair to the safe forge level (up to which forging can't fail) costs gems or repair stones, and less if another piece of the same
/// kind is used up. A repair to a higher level that the piece had before costs more gems. A bound piece gains forge experience from a repair.
/// </summary>
public sealed partial class RepairEquipmentDialog : BaseDialog<RepairEquipmentDialog>
{
    EncryptionItemData repairEquipment = new();
    EquipmentTemplate template = new();
    bool isEquipmentSlotItem;

    /// <summary>Chosen number of forge levels above the safe level; 0 = repair to the safe level.</summary>
    int chosenLevelsAboveSafe;
    EncryptionItemData? usedUpPiece;

    int SafeLevel => ItemUtil.safeForgeLevels[(int)template.equipmentType];

    public void Show(EncryptionItemData repairEquipment, bool isEquipmentSlotItem)
    {
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(repairEquipment.ItemIndex) is not { } foundTemplate)
            return;
        (this.repairEquipment, template, this.isEquipmentSlotItem) = (repairEquipment, foundTemplate, isEquipmentSlotItem);
        (chosenLevelsAboveSafe, usedUpPiece) = (0, null);
        Show();
    }

    protected override void SetUp()
    {
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => RefreshCostGem());
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Bind(this, _ => RefreshCostGem());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => RefreshCostGem());
    }

    protected override void OnShow() => tgRepairChooses[0].IsOn = true;

    protected override void Refresh()
    {
        ShowPiece();
        RefreshCostGem();
    }

    void Choose(int levelsAboveSafe)
    {
        (chosenLevelsAboveSafe, usedUpPiece) = (levelsAboveSafe, null);
        RefreshCostGem();
    }

    List<EncryptionItemData> PiecesOfSameKind() => [.. RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData()
        .Where(piece => piece.origin is { } item && repairEquipment.origin is { } broken && ItemUtil.CanRepairWith(broken, item))];

    void ChooseMaterial() => View<InventoryItemPickDialog>().PickEquipment(PiecesOfSameKind(), piece =>
    {
        usedUpPiece = piece;
        RefreshCostGem();
    });

    void Repair()
    {
        if (chosenLevelsAboveSafe > 0)
            SendRepair(isEquipmentSlotItem ? Messages.FullRepairWorn : Messages.FullRepair, chosenLevelsAboveSafe);
        else
            SendRepair(isEquipmentSlotItem ? Messages.RepairWorn : Messages.Repair, usedUpPiece?.Id ?? 0);
    }

    void StoneRepair() => SendRepair(isEquipmentSlotItem ? Messages.StoneRepairWorn : Messages.StoneRepair, usedUpPiece?.Id ?? 0);

    void SendRepair(IRequest<Int64Array2Data> message, long idOrLevel)
    {
        Request(message, new Int64Array2Data { Values = { repairEquipment.Id, idOrLevel } });
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }
}
