/*
 * Builds the equipment window and writes the shown piece into it. Build stores the widgets in the
 * fields, so they are null until it has run. Refresh then calls ShowHead, ShowDescription,
 * ShowSkills and ShowExperience and finally RefreshActions. These methods read equipmentTemplate,
 * encryptionItemData and equipmentShowType, which Show sets together before the window opens.
 * Sections that have nothing to show are deactivated instead of being left blank.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

public sealed partial class EquipmentDialog
{
    /// <summary>
    /// VerticalPosition runs from 1 at the top to 0 at the bottom. A newly identified piece scrolls
    /// to 1, and opening the set bonuses scrolls to 0.
    /// </summary>
    ScrollView details = null!;
    ItemDataSlot equipmentIcon = null!;
    Sparks sparks = null!;
    Label txName = null!;
    Label txKind = null!;
    StarRow stars = null!;
    Label txPower = null!;
    Label txTraits = null!;
    RowList<PieceStat, UiEquipmentStateItemView> states = null!;
    Label txDesc = null!;
    ComparisonView comparison = null!;
    WeaponScale weaponScale = null!;
    RowList<PieceSkill, PieceSkillRow> skills = null!;
    StackLayout emptySlots = null!;
    Label txEmptySlots = null!;
    StackLayout sets = null!;
    /// <summary>
    /// Collapsed by OnShow each time the dialog is shown, then toggled by the button above it.
    /// </summary>
    StackLayout setDetail = null!;
    Label txSetsDetail = null!;
    StackLayout progress = null!;
    StackLayout repairProgress = null!;
    Slider slRepair = null!;
    Label txRepair = null!;
    Label txRepairPercent = null!;
    Label txEnchant = null!;
    ActionButtons actions = null!;

    void ShowHead()
    {
        var (util, piece, item) = (ItemUtil.GetInstance(), equipmentTemplate, encryptionItemData);
        var color = util.GetRarityColor(piece);
        equipmentIcon.Show(item);
        var forgeText = equipmentShowType == EquipmentShowType.Exchange ? util.GetTradedForgeText(piece, item) : util.GetForgeTitleText(piece, item);
        txName.Text = $"{piece.GetName()} {forgeText}";
        txName.Color = color;
        txKind.Text = ItemHead.KindOf(piece);
        stars.Node.Active = piece.equipmentType != EquipmentType.Earring;
        stars.Show(piece, item);
        // At exactly 500 experience, enchanting already adds power, but has no colour yet.
        var enchantPower = util.GetEnchantAttackPower(piece, item.EnchantExp);
        txPower.Text = PieceComparison.PowerText(piece, item)
            + (enchantPower > 0 ? $"(<color=#{util.GetEnchantColor(Math.Max(501, item.EnchantExp)).ToHex()}>+{enchantPower:N0}</color>)" : "")
            + $" {PieceComparison.Arrow(piece, item)}";
        // Problems come first, then the binding tag. Trim removes the space that an empty tag
        // would leave, so a piece without either gives an empty text and the label is hidden.
        txTraits.Text = string.Join(' ', Problems().Select(static word => $"[{Word(word)}]").Append(ItemUtil.BindingTag(piece, item.IsBinding))).Trim();
        txTraits.Node.Active = txTraits.Text != "";
    }

    /// <summary>Returns what limits the use of the piece.</summary>
    IEnumerable<string> Problems()
    {
        // Broken takes precedence over unidentified, so these two tags can't appear together. A
        // kind of piece is shown with ItemParam -1, which would otherwise look like a piece still
        // to be identified.
        if (encryptionItemData.IsBroken)
            yield return "已损坏";
        else if (!IsIdentified && equipmentShowType != EquipmentShowType.ShowEquipmentTemplate)
            yield return "尚未鉴定";
        if (equipmentTemplate.defaultForgeLevel.Value > 0)
            yield return "不可强化";
        if (equipmentShowType != EquipmentShowType.OthersEquipment && PieceComparison.IsUnsuitable(equipmentTemplate))
            yield return "职业不符";
    }

    /// <summary>
    /// Runs twice when a kind of piece is shown. The first run, from Refresh, has an empty note
    /// because Show clears it; the second follows once the note is set. Trim drops the line break
    /// that an empty note leaves.
    /// </summary>
    void ShowDescription()
    {
        txDesc.Text = IsPreview ? $"{note}\n{equipmentTemplate.GetDescString()}".Trim() : "";
        // Deactivates the surrounding column, not just the label, so that its padding takes no
        // space either.
        txDesc.Node.Parent!.Active = txDesc.Text != "";
    }

    /// <summary>Shows the skills of the piece, and its empty skill slots in one line.</summary>
    void ShowSkills()
    {
        // An entry without a skill is an empty slot that still has a level. For example, one skill
        // and an empty slot of level 2 give one row and the text of EmptySlot(2).
        var allSkills = ItemUtil.GetInstance().GetEquipmentSkills(equipmentTemplate, encryptionItemData.ItemExtraValue3);
        skills.Show(allSkills.Where(static entry => entry.skill is not null).Select(static entry => new PieceSkill(entry.skill!, entry.level)));
        txEmptySlots.Text = string.Join(' ', allSkills.Where(static entry => entry.skill is null).Select(static entry => EnchantTexts.EmptySlot(entry.level)));
        skills.Node.Active = allSkills.Exists(static entry => entry.skill is not null);
        emptySlots.Node.Active = txEmptySlots.Text != "";
    }

    /// <summary>Shows the enchant experience, and the forge level that a repair restores without extra cost.</summary>
    void ShowExperience()
    {
        var (piece, experience) = (equipmentTemplate, encryptionItemData.ForgeExp);
        // Repair progress needs a bound piece with forge experience and no built-in forge level.
        repairProgress.Node.Active = piece.defaultForgeLevel.Value == 0 && encryptionItemData.IsBinding && experience > 0;
        txEnchant.Node.Active = encryptionItemData.EnchantExp > 0;
        // Follows from the two lines above, so it must come after them. The section disappears
        // only when both of its parts are hidden.
        progress.Node.Active = repairProgress.Node.Active || txEnchant.Node.Active;
        txEnchant.Text = $"{Word("附魔经验")} {encryptionItemData.EnchantExp:N0}";
        if (!repairProgress.Node.Active)
            return;
        (var level, slRepair.Value, _) = PieceTexts.ForgeExperience(piece, experience);
        txRepair.Text = $"{Word("强化经验")} {experience:N0}|+{level}";
        // The slider holds a fraction, so 0.25 reads as 25%. N0 rounds, so 0.996 already reads as
        // 100%.
        txRepairPercent.Text = $"{slRepair.Value * 100:N0}%";
    }

    /// <summary>
    /// SetConfirmListener also calls this, because it replaces passedActions after the dialog is
    /// already open.
    /// </summary>
    void RefreshActions() => actions.Show(Actions());

    protected override Node Build() => Window("装备详情",
        Row(
            Layer((equipmentIcon = Node.Create<ItemDataSlot>()).Stretch(), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(184, 184),
            Column(
                txName = Text("", 40).Bold().OneLine(24),
                txKind = Muted().OneLine(),
                stars = Node.Create<StarRow>(),
                txPower = Text("", 30, Theme.Gold).Bold().OneLine(),
                txTraits = Text("", Theme.SmallText, Theme.Cinnabar)).Spacing(2).GrowX()).Spacing(28),
        Divider(),
        details = Scroll(Column(
            states = Rows<PieceStat, UiEquipmentStateItemView>(Column().Spacing(10).Padding(new Insets(12, 0))),
            Column(txDesc = Muted("", Theme.SmallText)).Padding(new Insets(12, 0)),
            comparison = Node.Create<ComparisonView>(),
            weaponScale = Node.Create<WeaponScale>(),
            skills = Rows<PieceSkill, PieceSkillRow>(Column().Spacing(Theme.SmallGap)),
            emptySlots = Column(txEmptySlots = Muted("", Theme.SmallText)).Padding(new Insets(12, 0)),
            sets = Column(Button("套装效果", ShowOrHideSets), setDetail = Card(txSetsDetail = Text())),
            progress = Column(
                txEnchant = Muted("", Theme.SmallText),
                repairProgress = Column(Row(txRepair = Muted("", Theme.SmallText).GrowX(), txRepairPercent = Muted("", Theme.SmallText)),
                    slRepair = Bar(Theme.Gold)).Spacing(4)).Spacing(4).Padding(new Insets(12, 0)))),
        actions = Node.Create<ActionButtons>());
}
