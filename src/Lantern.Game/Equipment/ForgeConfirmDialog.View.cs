/*
 * Builds the forging window and shows the piece before and after forging, the chance of success
 * and the cost. The toggles take part in the calculation: GetForgeType reads them, LevelsToForge
 * follows from it, and the preview and the stone cost follow from that. A click on a toggle goes
 * through SetChoice, which stores the choice and refreshes everything. While a request is pending,
 * ShowCost also runs on its own to lock the forge button.
 */
using Lantern.Game.Items;
using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

public sealed partial class ForgeConfirmDialog
{
    static readonly Color riskyColor = Color.FromHex("FFBB33"), certainColor = Color.FromHex("60CC29");

    ItemDataSlot currentPieceSlot = null!;
    ItemDataSlot forgedPieceSlot = null!;
    Sparks sparks = null!;
    Label txCurrentLevel = null!;
    Label txForgedLevel = null!;
    StackLayout forgedPieceColumn = null!;
    Image arrow = null!;
    StarRow stars = null!;
    Label txForgeRate = null!;
    RowList<PieceStat, UiEquipmentStateItemView> statRows = null!;
    Label txWarning = null!;
    StackLayout luckScrollRow = null!;
    ItemSlot luckScrollIcon = null!;
    Toggle tgLuckScroll = null!;
    Label txLuckScroll = null!;
    Toggle tgSafeForgePanelToggle = null!;
    Label txSafeForge = null!;
    RowList<Material, UiCraftItem> costRows = null!;
    Button btTransferExp = null!;
    Button btOk = null!;

    /// <summary>
    /// ShowChoices must come first, because the other two read the toggles that it sets. In another
    /// order, they would use the choices of the previous piece or level.
    /// </summary>
    protected override void Refresh()
    {
        ShowChoices();
        ShowOutcome();
        ShowCost();
    }

    void ShowChoices()
    {
        var equipmentIndex = equipmentTemplate.index.Value;
        // Luck scrolls matter only from the safe level on, since forging can't fail below it.
        var scroll = CanForge && IsRisky ? ItemUtil.FindLuckScroll(equipmentTemplate) : null;
        var owned = scroll is null ? 0 : RoleInventoryManager.GetInstance().GetTargetItemNum(scroll, true);
        luckScrollRow.Node.Active = scroll is not null;
        tgLuckScroll.Interactable = owned > 0;
        // The toggle is on only while a scroll is owned, but the stored choice stays, so it
        // returns with the next scroll. Setting it without notification keeps SetChoice from
        // overwriting that choice and calling Refresh again.
        tgLuckScroll.SetIsOnWithoutNotify(owned > 0 && usesLuckScroll.GetValueOrDefault(equipmentIndex));
        if (scroll is not null)
        {
            luckScrollIcon.Show(scroll);
            txLuckScroll.Text =
                $"{scroll.GetRarityName()} <color=#{(owned > 0 ? "A7A08E" : "f33")}>({owned:N0})</color>\n<size=24>{Word("成功率")}{Colon}{Chance(true)}</size>";
        }
        tgSafeForgePanelToggle.Node.Active = CanForge && !IsRisky;
        // Forging to the safe level is the default until the player decides otherwise for this
        // kind of piece.
        tgSafeForgePanelToggle.SetIsOnWithoutNotify(forgesToSafeLevel.GetValueOrDefault(equipmentIndex, true));
        txSafeForge.Text = Word($"最多直接强化到 +{SafeLevel},不会失败");
    }

    /// <summary>Shows the piece before and after forging.</summary>
    void ShowOutcome()
    {
        var (piece, item) = (equipmentTemplate, encryptionItemData);
        var forgedItem = CanForge ? EncryptionUtils.GetInstance().Preview(item, copy =>
        {
            // With a safe level of 5, for example, a +2 piece is previewed at +5, or at +3 if the
            // toggle is off.
            copy.ItemExtraValue += LevelsToForge;
            // Keeps the second value from falling below the forge level; a higher one stays as it
            // is.
            copy.ItemExtraValue2 = Math.Max(copy.ItemExtraValue, copy.ItemExtraValue2);
        }) : item;
        currentPieceSlot.Show(item);
        txCurrentLevel.Text = ForgeLevelText(item);
        arrow.Node.Active = forgedPieceColumn.Node.Active = CanForge;
        forgedPieceSlot.Show(forgedItem);
        txForgedLevel.Text = ForgeLevelText(forgedItem);
        stars.Show(piece, item, CanForge && IsRisky);
        statRows.Show(PieceTexts.Compare(PieceTexts.MainStats(piece, StateLevel(item)), PieceTexts.MainStats(piece, StateLevel(forgedItem))));
        txForgeRate.Node.Active = CanForge;
        txForgeRate.Text = $"{Word("成功率")}{Colon}<size=48>{Chance(tgLuckScroll.IsOn)}</size>";
        txWarning.Node.Active = CanForge && IsRisky;
        txWarning.Text = $"* {Word("失败后,强化等级保留,装备副属性失效,无法交易,无法强化")}\n{RepairText()}";
    }

    void ShowCost()
    {
        // Covers all levels at once: three levels at 2 stones each show a need of 6.
        costRows.Show(CanForge
            ? [new Material(ItemUtil.FindForgeStone(equipmentTemplate)!, StonesPerLevel * LevelsToForge) { Owned = OwnedStones, Label = $"{Word("消耗")}{Colon}" }]
            : []);
        btTransferExp.Node.Active = (encryptionItemData.IsBinding || equipmentTemplate.cantTrade) && equipmentTemplate.defaultForgeLevel.Value <= 0;
        // Stones for one level are enough, even if the cost shown is higher, because the server
        // then forges as many levels as they allow.
        btOk.Interactable = CanForge && !isAnswerPending && OwnedStones >= StonesPerLevel;
        // Can turn waiting on but not off, so a refresh without a pending answer doesn't end a
        // wait that is already running.
        btOk.IsWaitingForAnswer |= isAnswerPending;
    }

    /// <summary>
    /// Returns how many repair stones a repair after a failure would cost, and the forge level that it restores. The player could also pay with the same number
    /// of gems, but gems are worth much more.
    /// </summary>
    string RepairText()
    {
        var (util, item) = (ItemUtil.GetInstance(), encryptionItemData);
        var stones = new Material(ItemUtil.RepairStone, util.GetRepairCost(equipmentTemplate, 0, false));
        // The stones add their own experience to what the piece already has. With 200 on the piece
        // and stones worth 100, the level is the one for 300.
        var level = util.GetRepairedLevel(equipmentTemplate, item.IsBinding, 0, item.ForgeExp + ItemUtil.GetStoneRepairExp(stones.Need));
        return equipmentTemplate.cantRepair ? Word("不可修复")
            : $"<color=#A7A08E>{Word($"修复到 +{level}")}{Colon}</color>{stones.Item.GetRarityName()} <color=#{Theme.Paper.ToHex()}>{stones.WithOwned()}</color>";
    }

    string Chance(bool hasScroll)
    {
        // A chance of 1 or more gets the certain colour, anything lower the risky one. A running
        // forge event also counts, which is why SetUp refreshes on event changes.
        var chance = ItemUtil.GetForgeChance(equipmentTemplate.equipmentType, ForgeLevel, hasScroll, EventManager.GetInstance().HasForgeEvent);
        return $"<color=#{(chance < 1 ? riskyColor : certainColor).ToHex()}>{chance:P2}</color>";
    }

    /// <summary>
    /// Uses the higher of the two values, so stats may not change at first. With values 3 and 6,
    /// forging to +4 still gives 6.
    /// </summary>
    int StateLevel(EncryptionItemData item) =>
        ItemUtil.GetInstance().GetStateForgeLevel(equipmentTemplate, Math.Max(item.ItemExtraValue, item.ItemExtraValue2));

    string ForgeLevelText(EncryptionItemData item) => ItemUtil.GetInstance().GetRarityColorString(equipmentTemplate, $"+{item.ItemExtraValue}");

    protected override Node Build() => Window("强化",
        Row(
            Column(
                Layer((currentPieceSlot = ItemDataSlot.WithDetails()).Stretch(), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(150, 150),
                txCurrentLevel = Text("", 36).Bold().Centered()).Aligned(Align.Start, Align.Center).GrowX(),
            Layer(arrow = Icon("chevron-right").Pin(0.5f, 0.5f)).Size(56, 150),
            forgedPieceColumn = Column((forgedPieceSlot = ItemDataSlot.WithDetails()).Size(150, 150), txForgedLevel = Text("", 36).Bold().Centered())
                .Aligned(Align.Start, Align.Center).GrowX()).Aligned(Align.Start, Align.Start),
        stars = Node.Create<StarRow>(),
        txForgeRate = Text("", 32).Bold().Centered(),
        statRows = Rows<PieceStat, UiEquipmentStateItemView>(Column().Spacing(10).Padding(new Insets(12, 0))),
        txWarning = Text("", Theme.SmallText, Theme.Cinnabar).Centered(),
        luckScrollRow = Row(luckScrollIcon = ItemSlot(80), (tgLuckScroll = Toggle(txLuckScroll = Text(), isOn => SetChoice(usesLuckScroll, isOn))).GrowX()),
        tgSafeForgePanelToggle = Toggle(txSafeForge = Text(), isOn => SetChoice(forgesToSafeLevel, isOn)),
        costRows = Rows<Material, UiCraftItem>(Column()),
        Row(btTransferExp = Button("转移经验", () => View<ForgeTransDialog>().Show(encryptionItemData, isInEquipmentSlot)),
            btOk = PrimaryButton("强化", RequestForgeInSlot)
                // The guide recommends to forge the hero's own weapon.
                .Guides(() => isInEquipmentSlot && equipmentTemplate.equipmentType == EquipmentType.MainHands ? GuideEvent.Forge : 0, 4)));

    /// <summary>
    /// Stored by equipment index, so the choice also applies to other pieces of the same kind.
    /// </summary>
    void SetChoice(Dictionary<int, bool> choices, bool isOn)
    {
        choices[equipmentTemplate.index.Value] = isOn;
        Refresh();
    }
}
