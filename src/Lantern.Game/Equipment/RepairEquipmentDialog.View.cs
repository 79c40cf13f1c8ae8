/*
 * Lays out the repair dialog and fills it from the piece, the chosen level and the piece to use
 * up. ShowPiece writes what depends on the broken piece alone, and RefreshCostGem writes the
 * prices, the outcome and the experience. Choosing a tab or a material, or a change in the role's
 * belongings, runs only RefreshCostGem. Both repair buttons send their request and hide the
 * dialog.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

public sealed partial class RepairEquipmentDialog
{
    /// <summary>
    /// The index is the number of levels above the safe one, so index 0 is the safe level itself
    /// and needs the extra element.
    /// </summary>
    readonly Label[] txRepairChooses = new Label[ItemUtil.MaxLevelsAboveSafe + 1];
    readonly Toggle[] tgRepairChooses = new Toggle[ItemUtil.MaxLevelsAboveSafe + 1];
    StackLayout levels = null!;
    ItemDataSlot icon = null!;
    Label txName = null!;
    StarRow stars = null!;
    Label txDesc = null!;
    StackLayout repairMaterialsPanel = null!;
    Label txOutcome = null!;
    Label txChooseMaterial = null!;
    StackLayout repairExpPanel = null!;
    Label txRepairExp = null!;
    Slider slRepairExp = null!;
    CostRow gemRow = null!;
    CostRow stoneRow = null!;
    ItemSlot stoneSlot = null!;

    void ShowPiece()
    {
        var util = ItemUtil.GetInstance();
        icon.Show(repairEquipment);
        var forgeText = repairEquipment.ItemExtraValue > 0 ? $" {util.GetForgeTitleText(template, repairEquipment)}" : "";
        txName.Text = util.GetRarityColorString(template, template.GetName() + forgeText);
        stars.Show(template, repairEquipment);
        txDesc.Text = util.GetTargetDesc(repairEquipment);
        // A single tab would look like a button.
        levels.Node.Active = repairEquipment.ItemExtraValue2 > SafeLevel;
        txRepairChooses[0].Text = $"+{SafeLevel}";
        for (var level = 1; level < txRepairChooses.Length; level++)
        {
            txRepairChooses[level].Text = $"+{SafeLevel + level}";
            // Offers no level beyond ItemExtraValue2: with a safe level of 4 and a value of 7, the
            // tabs +4 to +7 are shown and the others hidden.
            tgRepairChooses[level].Node.Active = SafeLevel + level <= repairEquipment.ItemExtraValue2;
        }
    }

    void RefreshCostGem()
    {
        var price = ItemUtil.GetInstance().GetRepairCost(template, chosenLevelsAboveSafe, usedUpPiece is not null);
        // Only a repair to the safe level can use up another piece. The panel stays while a piece
        // is chosen, even if the bag no longer has a match.
        repairMaterialsPanel.Node.Active = chosenLevelsAboveSafe == 0 && (usedUpPiece is not null || PiecesOfSameKind().Count > 0);
        txChooseMaterial.Text = usedUpPiece is { } piece
            ? $"{Word("消耗")}{Colon}{template.GetRarityName()} {ItemUtil.GetInstance().GetForgeTitleText(template, piece)}"
            : Word("消耗一件同名装备,费用只需四分之一");
        // The same number is the price in gems and in stones, but stones give their own amount of
        // experience. The main level is therefore the one for stones while these are offered, and
        // the one for gems is added only if higher, as in +6 (+7). For a higher tab both calls are
        // equal, so nothing is added.
        var (level, levelForGems) = (LevelWith(chosenLevelsAboveSafe == 0 ? ItemUtil.GetStoneRepairExp(price) : price), LevelWith(price));
        txOutcome.Text = $"{Word("修复后的强化等级")}{Colon}+{level}{(levelForGems > level ? $" ({Word("宝石")}{Colon}+{levelForGems})" : "")}";
        ShowExperience(price);
        var gemPrice = new Items.Price(ObtainType.Gem, price);
        gemRow.Show(Word("宝石") + ExpGain(price), gemPrice.WithOwned(), gemPrice.CanPay && !template.cantRepair);
        var stone = new Material(ItemUtil.RepairStone, price);
        // StoneRepair sends no level, so stones are offered only for the safe level.
        stoneRow.Node.Active = chosenLevelsAboveSafe == 0;
        stoneSlot.Show(stone.Item);
        var sellers = stone.IsInsufficient ? $"\n<color=#A7A08E>{ItemSources.FindSellers(stone.Item)}</color>" : "";
        stoneRow.Show(stone.Item.GetRarityName() + ExpGain(ItemUtil.GetStoneRepairExp(price)), stone.WithOwned() + sellers,
            !stone.IsInsufficient && !template.cantRepair);
    }

    /// <summary>
    /// Takes only the experience gained and adds what the piece already has.
    /// </summary>
    int LevelWith(long experience) =>
        ItemUtil.GetInstance().GetRepairedLevel(template, repairEquipment.IsBinding, chosenLevelsAboveSafe, repairEquipment.ForgeExp + experience);

    string ExpGain(long experience) => repairEquipment.IsBinding ? $"  <size=24><color=#A7A08E>EXP+{experience:N0}</color></size>" : "";

    /// <summary>Shows the forge experience that a bound piece has after a repair with gems, and the forge level that this experience restores.</summary>
    void ShowExperience(long gainedExp)
    {
        repairExpPanel.Node.Active = repairEquipment.IsBinding;
        if (!repairEquipment.IsBinding)
            return;
        // The bar shows total experience against the total for the next level, not the part since
        // the last one: 300 of 400 fills three quarters. At the highest level it is full.
        var (level, progress, text) = PieceTexts.ForgeExperience(template, repairEquipment.ForgeExp + gainedExp);
        slRepairExp.Value = progress;
        // Green means that the experience restores a level above ItemExtraValue2, not merely above
        // the current level shown before the bar sign.
        txRepairExp.Text = repairEquipment.ItemExtraValue2 < level
            ? $"<color=#{Theme.Jade.ToHex()}>+{repairEquipment.ItemExtraValue}|{level} ({text})</color>"
            : $"+{repairEquipment.ItemExtraValue}|{level} ({text})";
    }

    protected override Node Build()
    {
        for (var level = 0; level < tgRepairChooses.Length; level++)
        {
            // Each callback needs its own copy. The loop variable is shared, so every tab would
            // otherwise choose the value it has after the loop.
            var choice = level;
            // Reacts only to being switched on, so the tab that is left can't set its own level
            // again.
            tgRepairChooses[level] = Tab(txRepairChooses[level] = Text(), isOn => { if (isOn) Choose(choice); }).GrowX();
            // Use narrow margins, because there can be ten tabs.
            tgRepairChooses[level].Node.GetComponent<StackLayout>()!.Padding(new Insets(4, 0));
        }
        return Window("修复",
            Row((icon = Node.Create<ItemDataSlot>()).Size(150, 150),
                Column(txName = Text("", 36).Bold().OneLine(24), stars = Node.Create<StarRow>()).GrowX()).Spacing(Theme.Margin),
            Scroll(txDesc = Text("", Theme.SmallText)),
            txOutcome = Text().Bold(),
            levels = Tabs(tgRepairChooses),
            repairMaterialsPanel = Column(Button(txChooseMaterial = Text(), ChooseMaterial)),
            repairExpPanel = Column(txRepairExp = Text("", Theme.SmallText).OneLine(), slRepairExp = Bar(Theme.Gold)).Spacing(4),
            Column(
                stoneRow = CostRow(PrimaryButton("修复", StoneRepair),
                    Pressable(stoneSlot = ItemSlot(80), static () => ItemUtil.GetInstance().ShowSources(ItemUtil.RepairStone))),
                gemRow = CostRow(Button("修复", Repair))));
    }
}
