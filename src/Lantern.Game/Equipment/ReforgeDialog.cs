/*
 * Lets the player reroll a piece's stats, with the server's state as the only source of what is
 * shown. Each state enters through Show, which decodes it into the fields and then draws it with
 * Refresh and ShowCost. The buttons only send requests through ReforgeManager; the stats on screen
 * change when the answer comes back through Show. Restore sets isRolling, which blocks rolling and
 * adopting and keeps RequestStateAgain asking, until Show clears it.
 */
using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>Rolls the random stats of a piece again. The new stats are shown below the current ones until the player accepts them or rolls again.</summary>
public sealed class ReforgeDialog : BaseDialog<ReforgeDialog>
{
    const float SecondsBetweenRetries = 3;

    /// <summary>
    /// The empty defaults let PendingParam and Shows be read before the first state arrives.
    /// </summary>
    EquipmentResetData equipmentResetData = new() { EquipmentData = new() };
    EncryptionItemData encryptionItemData = new();
    EquipmentTemplate template = new();
    bool isInSlot;
    List<RolledStat> currentStats = [];
    List<RolledStat> pendingStats = [];

    /// <summary>Whether the answer to a roll is pending. Until it arrives, the player can't pay for another roll.</summary>
    bool isRolling;

    ItemDataSlot iconUiInventoryItem = null!;
    Sparks sparks = null!;
    Label txName = null!;
    Label txOldDesc = null!;
    Label txNewDesc = null!;
    Sparks newSparks = null!;
    Button btAdopt = null!;
    Toggle tgGemCost = null!;
    CostRow rollRow = null!;
    Button btBinding = null!;
    ScrollView chancesPanel = null!;
    Label txChances = null!;

    /// <summary>The new stats, encoded as in <c>ItemParam</c>; 0 = none.</summary>
    int PendingParam => equipmentResetData.Param;
    int OwnedStones => RoleInventoryManager.GetInstance().GetTargetItemNum(ItemUtil.ReforgeStone, true);

    public void Show(EquipmentResetData equipmentResetData, bool isInSlot)
    {
        // A state without a piece, or with an item index that has no template, changes nothing.
        // isRolling then stays set, so RequestStateAgain keeps asking.
        if (equipmentResetData.EquipmentData is not { } item || ScriptObjectManager.GetInstance().GetEquipmentTemplate(item.ItemIndex) is not { } foundTemplate)
            return;
        // Must be read before the next lines overwrite the fields; PendingParam is computed from
        // equipmentResetData, so it changes with it.
        var (previousPiece, previousPendingParam, wasRolling) = (encryptionItemData, PendingParam, isRolling);
        (this.equipmentResetData, this.isInSlot, template, isRolling) = (equipmentResetData, isInSlot, foundTemplate, false);
        encryptionItemData = EncryptionUtils.GetInstance().EncryptionItemData(item);
        currentStats = ReforgeTexts.RolledStats(template, item.ItemParam);
        pendingStats = PendingParam < 1 ? [] : ReforgeTexts.RolledStats(template, PendingParam);
        if (Node.Active)
            Refresh();
        else
            Show();
        // Another roll would discard the new stats.
        if (wasRolling)
            rollRow.Button.IgnoreSecondTap();
        // Works out from two successive states of the same piece what has happened. If 500 was
        // pending and now nothing is pending while ItemParam is 500, the new stats were adopted.
        // If a roll was awaited and something is pending, the roll has succeeded. Binding alone
        // matches neither case.
        if (previousPiece.Id == item.Id && PendingParam < 1 && previousPendingParam > 0 && item.ItemParam == previousPendingParam)
            Celebrate(sparks, "level-up");
        else if (wasRolling && previousPiece.Id == item.Id && PendingParam > 0)
            Celebrate(newSparks, "shine");
    }

    /// <summary>
    /// ReforgeManager uses this to drop answers for a closed dialog or for another piece.
    /// </summary>
    public bool Shows(long pieceId) => Node.Active && encryptionItemData.Id == pieceId;

    protected override void SetUp()
    {
        // These sources can change the number of owned stones or gems, which affects only the
        // cost, so the stats aren't drawn again.
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => ShowCost());
        RoleInventoryManager.GetInstance().GetRoleInventoryItemData().Bind(this, _ => ShowCost());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => ShowCost());
    }

    protected override void OnShow() => chancesPanel.Node.Active = isRolling = false;

    protected override void Refresh()
    {
        iconUiInventoryItem.Show(encryptionItemData);
        txName.Text = ItemUtil.GetInstance().GetRarityColorString(template,
            $"{template.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(template, encryptionItemData)}");
        txOldDesc.Text = ReforgeTexts.Current(currentStats);
        // The text always has as many lines as there can be new stats. Otherwise the button below it would move at each roll.
        var emptyLines = template.subState.Count + ItemUtil.MaxRandomStates(template) - Math.Max(1, pendingStats.Count);
        // With two fixed stats and at most three random ones there is room for five lines: three
        // new stats add two line breaks, and none adds four, because the placeholder text fills a
        // line itself. A piece without any possible stats would give -1, which the string
        // constructor rejects, hence the lower limit of 0.
        txNewDesc.Text = ReforgeTexts.Pending(template, currentStats, pendingStats) + new string('\n', Math.Max(0, emptyLines));
        txChances.Text = ReforgeTexts.Chances(template);
        btAdopt.Node.Active = PendingParam > 0;
        btBinding.Node.Active = !encryptionItemData.IsBinding && !template.cantTrade;
        ShowCost();
    }

    void ShowCost()
    {
        var (cost, owned) = (ItemUtil.GetReforgeCost(template, encryptionItemData.IsBinding), OwnedStones);
        // Gems pay only for the missing stones: with a cost of 10 and 4 owned, the price covers 6.
        // The amount is negative if there are stones to spare, but it is used only when withGems
        // is true.
        var gemPrice = new Price(ObtainType.Gem, (cost - owned) * ItemUtil.GemsPerReforgeStone);
        tgGemCost.Node.Active = owned < cost;
        // The toggle keeps its state while it is hidden, so it counts only as long as stones are
        // missing.
        var withGems = owned < cost && tgGemCost.IsOn;
        rollRow.Show(ItemUtil.ReforgeStone.GetRarityName(),
            withGems ? $"{(owned > 0 ? $"x{owned:N0} + " : "")}{gemPrice.WithOwned()}" : $"x{cost}(<color=#{(owned < cost ? "f33" : "00CC00")}>{owned:N0}</color>)",
            !isRolling && ItemUtil.CanReforge(template, encryptionItemData.ItemParam, encryptionItemData.IsBroken)
                && (owned >= cost || withGems && gemPrice.CanPay),
            withGems ? ObtainType.Gem : null);
        // While the answer is pending, the server may already have replaced the new stats that are shown.
        btAdopt.Interactable = !isRolling;
    }

    void Roll()
    {
        // For a piece with random stats, better means more stats than now. For other pieces, at
        // least one value must be higher and none lower, so a roll with +3 and -1 is replaced
        // without a question.
        if (pendingStats.Count > 0 && ReforgeTexts.IsBetter(template, currentStats, pendingStats))
            Ask("新的属性更好,再次重铸会失去它。是否继续?", Restore);
        else
            Restore();
    }

    void Restore()
    {
        // Set before ShowCost, which disables the roll and adopt buttons because of it.
        isRolling = true;
        ShowCost();
        // The last argument is true with even one stone, so a role with 4 of 10 stones sends the
        // stone message, and only a role with none sends the gem message.
        ReforgeManager.Roll(encryptionItemData.Id, isInSlot, OwnedStones > 0);
        Later(SecondsBetweenRetries, RequestStateAgain, this);
    }

    /// <summary>Requests the state of the piece until the result of a roll arrives. The server keeps the result, so the player doesn't pay twice.</summary>
    void RequestStateAgain()
    {
        // Ends the chain of retries once Show has received the answer or the dialog is closed.
        if (!isRolling || !Node.Active)
            return;
        ReforgeManager.RequestState(encryptionItemData.Id, isInSlot);
        Later(SecondsBetweenRetries, RequestStateAgain, this);
    }

    void Adopt() => Ask("新的属性会取代现有的。是否继续?", () => ReforgeManager.Adopt(encryptionItemData.Id, isInSlot));

    void Bind() => Ask("绑定后无法交易,重铸的消耗会减少。是否继续?", () => ReforgeManager.Bind(encryptionItemData.Id, isInSlot));

    void Close()
    {
        if (PendingParam > 0)
            Ask("新的属性还没有确认,它会留到下次。是否关闭?", Hide);
        else
            Hide();
    }

    void Celebrate(Sparks target, string sound)
    {
        target.Burst(ItemUtil.GetInstance().GetRarityColor(template));
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find(sound));
    }

    /// <summary>Shows or hides the possible stats with their chances.</summary>
    public void ToggleChances() => chancesPanel.Node.Active = !chancesPanel.Node.Active;

    protected override Node Build()
    {
        var window = Window("重铸",
            Row(
                Layer((iconUiInventoryItem = ItemDataSlot.WithDetails()).Stretch(), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(150, 150),
                txName = Text("", 36).Bold().GrowX()).Spacing(Theme.Margin),
            Card(Muted("现有属性", Theme.SmallText), txOldDesc = Text()),
            Card(Muted("新的属性", Theme.SmallText),
                Column(newSparks = Layer().Height(1).Node.AddComponent<Sparks>(), txNewDesc = Text()).Spacing(0)),
            btAdopt = Button("换上新的属性", Adopt),
            chancesPanel = Scroll(Card(txChances = Text("", Theme.SmallText))),
            tgGemCost = Toggle("用宝石补足缺少的重铸石", _ => ShowCost()),
            rollRow = CostRow(PrimaryButton("重铸", Roll)),
            Row(Button("可能的属性", ToggleChances), btBinding = Button("绑定装备", Bind)));
        // Clears the button's listeners first, so that a tap runs only Close, which asks before it
        // hides unconfirmed stats.
        window.CloseButton.RemoveAllListeners();
        window.CloseButton.AddListener(Close);
        return window;
    }
}
