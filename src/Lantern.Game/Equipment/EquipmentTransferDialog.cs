/*
 * Lets the player convert one piece into another kind, after comparing both and checking the
 * material cost. Show takes the possible targets from the template of the piece and selects the
 * first; ShowChooseList can change that selection. Refresh derives the whole view from
 * originItemData and currentTarget, and runs again whenever a bound inventory list or the storage
 * box changes. Transfer sends the request and closes the dialog.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Converts a piece into one of another kind. Its forge level and enchantment are kept.</summary>
public sealed class EquipmentTransferDialog : BaseDialog<EquipmentTransferDialog>
{
    EncryptionItemData? originItemData;
    List<EquipmentTransferCost> possibleTargets = [];
    EquipmentTransferCost? currentTarget;
    ItemDataSlot originView = null!;
    ItemDataSlot targetView = null!;
    Label txOrigin = null!;
    Label txTarget = null!;
    RowList<PieceStat, UiEquipmentStateItemView> states = null!;
    RowList<Material, UiCraftItem> materialListContent = null!;
    Button btChooseTarget = null!;
    Button btOk = null!;

    public void Show(EncryptionItemData encryptionItemData)
    {
        // An unknown piece and a piece without targets both give an empty list, and then nothing
        // opens.
        possibleTargets = ScriptObjectManager.GetInstance().GetEquipmentTemplate(encryptionItemData.ItemIndex)?.equipmentTransferCostList ?? [];
        if (possibleTargets.Count == 0)
            return;
        originItemData = encryptionItemData;
        // Must be set before Show, because Refresh returns early without a target. It also remains
        // the target if the player picks nothing from the list.
        currentTarget = possibleTargets[0];
        Show();
        if (possibleTargets.Count > 1)
            ShowChooseList();
    }

    public void ShowChooseList() => View<TextChooseDialog>().Create().AddItems(possibleTargets).SetListener(choice =>
    {
        // The choice is an index into possibleTargets, so the items must be added in the order of
        // that list.
        currentTarget = possibleTargets[choice];
        Refresh();
    }).Show();

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, _ => Refresh());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => Refresh());
    }

    /// <summary>
    /// Without an origin, Refresh does nothing, so inventory changes no longer touch the closed
    /// dialog.
    /// </summary>
    protected override void OnHide() => originItemData = null;

    protected override void Refresh()
    {
        if (originItemData is not { } origin || currentTarget is not { targetEquipmentTemplate: var target })
            return;
        var source = ScriptObjectManager.GetInstance().GetEquipmentTemplate(origin.ItemIndex)!;
        var result = EncryptionUtils.GetInstance().Preview(origin, copy => ItemUtil.ChangeKind(copy, source, target));
        originView.Show(origin);
        targetView.Show(result);
        txOrigin.Text = NameWithLevel(source);
        txTarget.Text = NameWithLevel(target);
        states.Show(PieceTexts.Compare(PieceTexts.Stats(source, origin), PieceTexts.Stats(target, result)));
        var materials = currentTarget.costItems.ConvertAll(static cost => new Material(cost.key, cost.value.Value));
        materialListContent.Show(materials);
        btChooseTarget.Node.Active = possibleTargets.Count > 1;
        // A single insufficient material disables the button. A target without costs leaves it
        // enabled.
        btOk.Interactable = !materials.Exists(static material => material.IsInsufficient);
    }

    static string NameWithLevel(EquipmentTemplate piece) => $"{piece.GetRarityName()}\n<size=24>{PieceTexts.Level(piece)}</size>";

    void Transfer()
    {
        // The request must be built before Hide, because OnHide clears originItemData, whose Id is
        // sent here.
        Request(Messages.EquipmentTransfer, new IntArrayData
        {
            Int64Values = { originItemData!.Id }, Int32Values = { currentTarget!.targetEquipmentTemplate.index.Value }
        });
        Hide();
        // The equipment dialog may still show the piece as its old kind, so it is closed too.
        View<EquipmentDialog>().Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }

    protected override Node Build() => Window("转化",
        Row(
            Column((originView = ItemDataSlot.WithDetails()).Size(150, 150), txOrigin = Text().Centered()).Aligned(Align.Start, Align.Center).GrowX(),
            Layer(Icon("chevron-right").Pin(0.5f, 0.5f)).Size(56, 150),
            Column((targetView = ItemDataSlot.WithDetails()).Size(150, 150), txTarget = Text().Centered()).Aligned(Align.Start, Align.Center).GrowX())
            .Aligned(Align.Start, Align.Start),
        btChooseTarget = Button("选择目标", ShowChooseList),
        Scroll(Column(
            states = Rows<PieceStat, UiEquipmentStateItemView>(Column().Spacing(10).Padding(new Insets(12, 0))),
            Divider(),
            materialListContent = Rows<Material, UiCraftItem>(Column().Spacing(12)))),
        Row(Button("取消", Hide), btOk = PrimaryButton("确定", Transfer)));
}
