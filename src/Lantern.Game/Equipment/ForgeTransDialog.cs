/*
 * Swaps the forge experience of two pieces by sending a request, after showing what each would
 * become. `Show` stores the first piece, a tap on the second slot lists the candidates, and the
 * picker hands the selection to `Choose`, which redraws. `Refresh` gives each `ForgeExpPreview`
 * the experience of the opposite piece and sets the gem price. `Transfer` then sends both Ids and
 * closes the dialog.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Exchanges the forge experience of two pieces. The forge level of both becomes 0.</summary>
public sealed class ForgeTransDialog : BaseDialog<ForgeTransDialog>
{
    EncryptionItemData piece = new();
    /// <summary>
    /// Concerns only the first piece, and decides which of two messages `Transfer` sends.
    /// </summary>
    bool isInEquipmentSlot;
    /// <summary>
    /// Null until a second piece is picked; `Refresh` and `Transfer` both branch on this.
    /// </summary>
    EncryptionItemData? chosenPiece;
    ItemDataSlot pieceSlot = null!;
    ItemDataSlot chosenPieceSlot = null!;
    Image plusIcon = null!;
    ForgeExpPreview piecePreview = null!;
    ForgeExpPreview chosenPreview = null!;
    StackLayout previews = null!;
    CostRow confirmRow = null!;

    /// <summary>
    /// Stores the fields before the inherited `Show`, so that whatever it draws already uses the
    /// new piece.
    /// </summary>
    public void Show(EncryptionItemData item, bool isInEquipmentSlot)
    {
        (piece, this.isInEquipmentSlot) = (item, isInEquipmentSlot);
        Show();
    }

    public void Choose(EncryptionItemData other)
    {
        chosenPiece = other;
        Refresh();
    }

    /// <summary>
    /// Inventory data can trigger `Refresh` too, so it must also work while no second piece is
    /// chosen.
    /// </summary>
    protected override void SetUp() => RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => Refresh());

    /// <summary>
    /// Without this, the dialog would open for the next piece with the previous partner still
    /// chosen.
    /// </summary>
    protected override void OnHide() => chosenPiece = null;

    protected override void Refresh()
    {
        var other = chosenPiece;
        pieceSlot.Show(piece);
        chosenPieceSlot.Show(other);
        plusIcon.Node.Active = other is null;
        previews.Node.Active = other is not null;
        if (other is null)
        {
            // The price depends on both experiences, so there is only a placeholder here, and
            // false takes the place of `price.CanPay`.
            confirmRow.Show(Word("选择另一件装备"), "<color=#849BE4><sprite=23>x?</color>", false);
            return;
        }
        // The experiences are passed crosswise: with 500 on the first piece and 2000 on the other,
        // the first preview gets 2000 and the second 500.
        piecePreview.Show(piece, other.ForgeExp);
        chosenPreview.Show(other, piece.ForgeExp);
        var price = new Price(ObtainType.Gem, ItemUtil.GetForgeExpTransferCost(piece.ForgeExp, other.ForgeExp));
        confirmRow.Show(Word("宝石"), price.WithOwned(), price.CanPay);
    }

    void ShowCandidates()
    {
        var candidates = RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Where(CanTransfer).ToList();
        if (candidates.Count == 0)
            Toast("没有别的绑定装备可以转移经验");
        else
            View<InventoryItemPickDialog>().PickEquipment(candidates, Choose);
    }

    /// <summary>
    /// Items without `origin` or without an equipment template are left out. The template passed on
    /// is that of the candidate, not of the first piece.
    /// </summary>
    bool CanTransfer(EncryptionItemData other) => other.origin is { } item && piece.origin is { } pieceData
        && ScriptObjectManager.GetInstance().GetEquipmentTemplate(other.ItemIndex) is { } template && ItemUtil.CanTransferForgeExp(pieceData, template, item);

    void Transfer()
    {
        if (chosenPiece is not { } other)
            return;
        // The first piece's Id goes before the chosen one's, and only the first has a say in the
        // message type.
        Request(isInEquipmentSlot ? Messages.ForgeExpTransferWorn : Messages.ForgeExpTransfer, new Int64Array2Data { Values = { piece.Id, other.Id } });
        View<ForgeConfirmDialog>().Hide();
        Hide();
        AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
    }

    protected override Node Build() => Window("转移强化经验",
        Row(
            Layer(Pressable(Layer((pieceSlot = Node.Create<ItemDataSlot>()).Stretch()).Size(150, 150).Pin(0.5f, 0.5f),
                () => View<EquipmentDialog>().Show(piece, EquipmentShowType.OthersEquipment))).Height(150).GrowX(),
            Layer(Icon("cycle").Pin(0.5f, 0.5f)).Size(56, 150),
            Layer(Pressable(Layer((chosenPieceSlot = Node.Create<ItemDataSlot>()).Stretch(), plusIcon = Icon("plus", 60, Theme.MutedPaper).Pin(0.5f, 0.5f))
                .Size(150, 150).Pin(0.5f, 0.5f), ShowCandidates)).Height(150).GrowX()),
        Muted("两件装备交换强化经验,强化等级都从0开始,属性按可恢复的等级计算。", Theme.SmallText),
        previews = Column(piecePreview = Node.Create<ForgeExpPreview>(), chosenPreview = Node.Create<ForgeExpPreview>()),
        confirmRow = CostRow(PrimaryButton("转移", Transfer)));
}

/// <summary>Shows a piece as it will be with another amount of forge experience. A tap opens its details.</summary>
sealed class ForgeExpPreview : Component
{
    EncryptionItemData result = new();
    ItemDataSlot previewIcon = null!;
    Label txPreviewItemName = null!;
    Label txPreviewItemForgeExp = null!;
    Slider slForgeExp = null!;

    public void Show(EncryptionItemData item, long forgeExp)
    {
        // For an unknown template the preview keeps its former content.
        if (ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is not { } template)
            return;
        var util = ItemUtil.GetInstance();
        // `result` is kept in a field because a tap opens the details of the same previewed item.
        result = EncryptionUtils.GetInstance().Preview(item, copy => util.SetForgeExp(template, copy, forgeExp));
        var (level, progress, _) = PieceTexts.ForgeExperience(template, forgeExp);
        previewIcon.Show(result);
        // The level is written as a fixed +0, followed by `ItemExtraValue2` of the preview if it
        // is at least 1: 7 gives "+0|7", 0 gives just "+0".
        txPreviewItemName.Text = util.GetRarityColorString(template,
            $"{template.GetName()} +0{(result.ItemExtraValue2 < 1 ? "" : $"|{result.ItemExtraValue2}")}");
        txPreviewItemForgeExp.Text = $"{forgeExp:N0} +{level}{Space}({progress:P1})";
        slForgeExp.Value = progress;
    }

    /// <summary>
    /// The tap handler reads `result` when it runs, so it opens the latest preview although it is
    /// built only once.
    /// </summary>
    protected override Node Build() => Blocks.Pressable(
        Row(
            (previewIcon = Node.Create<ItemDataSlot>()).Size(110, 110),
            Column(txPreviewItemName = Text("", 30).Bold().OneLine(), slForgeExp = Bar(Theme.Gold),
                txPreviewItemForgeExp = Muted("", Theme.SmallText).OneLine()).Spacing(Theme.SmallGap).GrowX())
            .Padding(12).Background(Theme.Card),
        () => View<EquipmentDialog>().Show(result, EquipmentShowType.OthersEquipment));
}
