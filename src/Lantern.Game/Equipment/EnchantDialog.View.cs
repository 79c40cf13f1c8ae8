/*
 * Lays out the enchant dialog and copies the state held by its other half into the widgets. Build
 * creates the widgets once, and Refresh then fills them from the current piece, its pending skills
 * and the chosen enchantment. ShowInheritanceSource and ShowCost can also run alone, because SetUp
 * binds them to changes in the inventory, so they must cope with there being no piece yet. The
 * inheritance source decides whether the normal actions or the inheritance card is visible.
 */
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

public sealed partial class EnchantDialog
{
    ItemDataSlot icon = null!;
    Sparks sparks = null!;
    Label txName = null!;
    Label txExp = null!;
    Slider slExp = null!;
    Label txEnchantDesc = null!;
    Label txCurrentSkills = null!;
    Label txCurrentEffect = null!;
    Label txNewSkills = null!;
    Label txNewEffect = null!;
    Sparks newSparks = null!;
    Button btConfirmEnchant = null!;
    StackLayout enchantmentRow = null!;
    Label txEnchantment = null!;
    Button btLeft = null!;
    Button btRight = null!;
    /// <summary>
    /// This row and rerollRow get the same content from ShowRoll and start the same Roll.
    /// ShowInheritanceSource makes at most one of them visible.
    /// </summary>
    CostRow rollRow = null!;
    CostRow rerollRow = null!;
    StackLayout inheritanceCard = null!;
    ItemDataSlot sourceIcon = null!;
    Label txSource = null!;
    Label txCostGem = null!;
    Button btStartInherit = null!;
    Button btBinding = null!;
    Button btInherit = null!;
    Button btClearEnchant = null!;
    StackLayout otherActions = null!;
    ScrollView chancesPanel = null!;
    Label txChances = null!;

    protected override void Refresh()
    {
        if (template is not { } piece)
            return;
        var experience = equipmentEnchantData.EnchantExp;
        // Rebuilt for the equipment type of the piece before anything reads ChosenEnchantment,
        // which looks up the index in this list.
        possibleEnchantments =
            [.. ScriptObjectManager.GetInstance().dataTemplate.enchantTemplates.Where(enchant => ItemUtil.SuitsSlot(enchant, piece.equipmentType))];
        // The index is kept between pieces, so it may be too high for this list: index 3 with two
        // enchantments becomes 1. The inner Max is needed for an empty list, where the upper limit
        // would be -1 and Clamp would throw.
        chosenEnchantmentIndex = Math.Clamp(chosenEnchantmentIndex, 0, Math.Max(0, possibleEnchantments.Count - 1));
        icon.Show(encryptionItemData);
        txName.Text = NameWithForgeLevel(piece, encryptionItemData);
        txExp.Text = EnchantTexts.Experience(experience, ChosenEnchantment is null ? 0 : ItemUtil.GetEnchantGain(ChosenEnchantment, piece, Item.IsBinding));
        // Moves the bar from its present value. For a different piece, Show has already set the
        // value directly, so only changes to the same piece are animated.
        slExp.Glide(ExpShare);
        txEnchantDesc.Text = EnchantTexts.Bonus(piece.equipmentType, experience);
        txEnchantDesc.Node.Active = txEnchantDesc.Text != "";
        txCurrentSkills.Text = EnchantTexts.Skills(piece, Item.ItemExtraValue3);
        txCurrentEffect.Text = EnchantTexts.Effect(Item.ItemExtraValue3);
        txNewSkills.Text = EnchantTexts.Skills(piece, PendingSkills);
        txNewEffect.Text = EnchantTexts.Effect(PendingSkills);
        // Accepting makes sense only while rolled skills are waiting; 0 means that there are none.
        btConfirmEnchant.Node.Active = PendingSkills > 0;
        ShowEnchantment(piece);
        ShowInheritanceSource();
        ShowCost();
    }

    void ShowEnchantment(EquipmentTemplate piece)
    {
        // With one enchantment or none, there is nothing to switch between.
        enchantmentRow.Node.Active = possibleEnchantments.Count > 1;
        txEnchantment.Text = ChosenEnchantment?.GetName() ?? "";
        // The arrows stop at both ends, which keeps MoveBy within the list. With three
        // enchantments, the left one is off at index 0 and the right one at index 2.
        btLeft.Interactable = chosenEnchantmentIndex > 0;
        btRight.Interactable = chosenEnchantmentIndex < possibleEnchantments.Count - 1;
        txChances.Text = ChosenEnchantment is null ? "" : EnchantTexts.Chances(ChosenEnchantment, piece);
    }

    /// <summary>Shows the piece to inherit from. While one is chosen, the other actions are hidden.</summary>
    void ShowInheritanceSource()
    {
        // Also runs when the role's inventory data changes, so that the price and the start button
        // follow the player's gems.
        var chosenPiece = inheritanceSource;
        inheritanceCard.Node.Active = chosenPiece is not null;
        otherActions.Node.Active = chosenPiece is null;
        // While there are rolled skills, accepting them is the main action, and rolling again gets a normal button.
        (rollRow.Node.Active, rerollRow.Node.Active) = (chosenPiece is null && PendingSkills == 0, chosenPiece is null && PendingSkills > 0);
        // Binding and inheriting exclude each other: a piece has to be bound or untradable before
        // it can inherit.
        btBinding.Node.Active = !IsBoundOrUntradable;
        btInherit.Node.Active = IsBoundOrUntradable;
        btClearEnchant.Node.Active = equipmentEnchantData.EnchantExp >= MinClearableExp;
        // The visibility above is set before this return, so clearing the choice hides the card
        // and brings the other actions back.
        if (chosenPiece is null || ScriptObjectManager.GetInstance().GetEquipmentTemplate(chosenPiece.ItemIndex) is not { } source)
            return;
        sourceIcon.Show(chosenPiece);
        txSource.Text = NameWithForgeLevel(source, chosenPiece);
        // The price depends on what is taken over, the experience and skills of the chosen piece,
        // and not on the piece that receives them.
        var price = new Price(ObtainType.Gem, ItemUtil.GetInstance().GetInheritCost(chosenPiece.EnchantExp, chosenPiece.ItemExtraValue3));
        txCostGem.Text = price.WithOwned();
        btStartInherit.Interactable = price.CanPay;
    }

    /// <summary>Shows the cost of a roll. A piece can't be enchanted without slots for skills, or without an enchantment for its equipment slot.</summary>
    void ShowCost()
    {
        // The inventory bindings can call this before a piece is shown. A missing template then
        // counts as cost 0, which is treated like a piece that can't be enchanted.
        var cost = template is null ? 0 : ItemUtil.GetEnchantCost(template, Item.IsBinding);
        if (cost == 0 || ChosenEnchantment is not { costIemTemplate: var stone })
        {
            ShowRoll(Word("无法附魔"), "", false);
            return;
        }
        var owned = RoleInventoryManager.GetInstance().GetTargetItemNum(stone, true);
        var price = ItemUtil.GetInstance().GetRarityColorString(stone, $"{stone.GetName()} x{cost}");
        // The owned amount is red when it is below the cost and green otherwise, so 3 owned at a
        // cost of 5 is red. Rolling also stays off until the running request is answered, even if
        // there are enough stones.
        ShowRoll(ChosenEnchantment.GetName(), $"{price}(<color=#{(owned < cost ? "f33" : "00CC00")}>{owned:N0}</color>)", owned >= cost && !isRolling);
    }

    void ShowRoll(string name, string cost, bool isPossible)
    {
        // Both rows are filled, including the hidden one, so that ShowInheritanceSource only has
        // to switch their visibility.
        rollRow.Show(name, cost, isPossible);
        rerollRow.Show(name, cost, isPossible);
    }

    static string NameWithForgeLevel(EquipmentTemplate piece, EncryptionItemData item) =>
        ItemUtil.GetInstance().GetRarityColorString(piece, $"{piece.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, item)}");

    protected override Node Build()
    {
        // The spark layers are stretched over the icon and the card of new skills, because effects
        // play there after accepting and rolling. The cancel button clears the source and then
        // calls Refresh, which restores the other actions.
        var window = Window("附魔",
            Row(
                Layer((icon = ItemDataSlot.WithDetails()).Stretch(), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(150, 150),
                Column(txName = Text("", 36).Bold().OneLine(24), txExp = Text().OneLine(), slExp = Bar(Theme.Azure),
                    txEnchantDesc = Text("", Theme.SmallText)).Spacing(6).GrowX()).Spacing(Theme.Margin),
            Grid(2, 290,
                Card(Muted("现有技能").Centered(), txCurrentSkills = Text().Centered(), txCurrentEffect = Muted("", Theme.SmallText).Centered()),
                Layer(
                    Card(Muted("新的技能").Centered(), txNewSkills = Text().Centered(), txNewEffect = Muted("", Theme.SmallText).Centered()).Stretch(),
                    newSparks = Layer().Stretch().Node.AddComponent<Sparks>())),
            btConfirmEnchant = PrimaryButton("换上新的技能", Adopt),
            enchantmentRow = Row(btLeft = IconButton("chevron-left", () => MoveBy(-1)), txEnchantment = Text("", 32, Theme.Gold).Bold().Centered().GrowX(),
                btRight = IconButton("chevron-right", () => MoveBy(1))),
            chancesPanel = Scroll(Card(txChances = Text("", Theme.SmallText))),
            rollRow = CostRow(PrimaryButton("附魔", Roll)),
            rerollRow = CostRow(Button("附魔", Roll)),
            inheritanceCard = Card(
                Row((sourceIcon = ItemDataSlot.WithDetails()).Size(110, 110), Column(txSource = Text().Bold(), txCostGem = Text()).GrowX()),
                Row(Button("取消", () => { inheritanceSource = null; Refresh(); }), btStartInherit = PrimaryButton("开始继承", Inherit))),
            otherActions = Row(Button("可获得技能", OpenAllState), btBinding = Button("绑定装备", Bind), btInherit = Button("继承附魔", ChooseInheritanceSource),
                btClearEnchant = Button("清除附魔", Clear)));
        // The existing listeners have to go first, because Close asks for confirmation while
        // rolled skills are pending. Clearing them after adding Close would remove it too.
        window.CloseButton.RemoveAllListeners();
        window.CloseButton.AddListener(Close);
        return window;
    }
}
