using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

public sealed partial class EnchantDialog
{
    PieceSlot icon = null!;
    Sparks sparks = null!;
    Label txName = null!;
    Label txExp = null!;
    Slider slExp = null!;
    Label txEnchantDesc = null!;
    Label txOldDesc = null!;
    Label txOldEffect = null!;
    Label txNewDesc = null!;
    Label txNewEffect = null!;
    Sparks newSparks = null!;
    Button btConfirmEnchant = null!;
    StackLayout kind = null!;
    Label txKind = null!;
    Button btLeft = null!;
    Button btRight = null!;
    CostRow create = null!;
    CostRow again = null!;
    StackLayout material = null!;
    PieceSlot materialIcon = null!;
    Label txMaterial = null!;
    Label txCostGem = null!;
    Button btStartInherit = null!;
    Button btBinding = null!;
    Button btInherit = null!;
    Button btClearEnchant = null!;
    StackLayout others = null!;
    ScrollView stateRate = null!;
    Label txStateRate = null!;

    protected override void Refresh()
    {
        if (template is not { } piece)
            return;
        var experience = equipmentEnchantData.EnchantExp;
        showingEnchantTemplates =
            [.. ScriptObjectManager.GetInstance().dataTemplate.enchantTemplates.Where(enchant => ItemUtil.SuitsSlot(enchant, piece.equipmentType))];
        currentEnchantItemIndex = Math.Clamp(currentEnchantItemIndex, 0, Math.Max(0, showingEnchantTemplates.Count - 1));
        icon.Show(encryptionItemData);
        txName.Text = TitleOf(piece, encryptionItemData);
        txExp.Text = EnchantTexts.Experience(experience, Enchantment is null ? 0 : ItemUtil.GetEnchantGain(Enchantment, piece, Item.IsBinding));
        slExp.Glide(EnchantTexts.Grade(experience).Most is { } most ? Math.Clamp((float)experience / most, 0, 1) : 1);
        txEnchantDesc.Text = EnchantTexts.Bonus(piece.equipmentType, experience);
        txEnchantDesc.Node.Active = txEnchantDesc.Text != "";
        txOldDesc.Text = EnchantTexts.Skills(piece, Item.ItemExtraValue3);
        txOldEffect.Text = EnchantTexts.Effect(Item.ItemExtraValue3);
        txNewDesc.Text = EnchantTexts.Skills(piece, Pending);
        txNewEffect.Text = EnchantTexts.Effect(Pending);
        btConfirmEnchant.Node.Active = Pending > 0;
        ShowKind(piece);
        ShowMaterial();
        ShowCost();
    }

    void ShowKind(EquipmentTemplate piece)
    {
        kind.Node.Active = showingEnchantTemplates.Count > 1;
        txKind.Text = Enchantment?.GetName() ?? "";
        btLeft.Interactable = currentEnchantItemIndex > 0;
        btRight.Interactable = currentEnchantItemIndex < showingEnchantTemplates.Count - 1;
        txStateRate.Text = Enchantment is null ? "" : EnchantTexts.Chances(Enchantment, piece);
    }

    /// <summary>Shows the piece to inherit from. While one is chosen, the other actions are hidden.</summary>
    void ShowMaterial()
    {
        var chosen = inheritMaterialEncryptionItemData;
        material.Node.Active = chosen is not null;
        others.Node.Active = chosen is null;
        // While there are rolled skills, accepting them is the main action, and rolling again gets a normal button.
        (create.Node.Active, again.Node.Active) = (chosen is null && Pending == 0, chosen is null && Pending > 0);
        btBinding.Node.Active = !IsBoundOrUntradable;
        btInherit.Node.Active = IsBoundOrUntradable;
        btClearEnchant.Node.Active = equipmentEnchantData.EnchantExp >= ClearableExp;
        if (chosen is null || ScriptObjectManager.GetInstance().GetEquipmentTemplate(chosen.ItemIndex) is not { } from)
            return;
        materialIcon.Show(chosen);
        txMaterial.Text = TitleOf(from, chosen);
        var price = new Price(ObtainType.Gem, ItemUtil.GetInstance().GetInheritCost(chosen.EnchantExp, chosen.ItemExtraValue3));
        txCostGem.Text = price.WithHeld();
        btStartInherit.Interactable = price.CanPay;
    }

    /// <summary>Shows the cost of a roll. A piece can't be enchanted without slots for skills, or without an enchantment for its equipment slot.</summary>
    void ShowCost()
    {
        var cost = template is null ? 0 : ItemUtil.GetEnchantCost(template, Item.IsBinding);
        if (cost == 0 || Enchantment is not { costIemTemplate: var stone })
        {
            ShowOffer(Word("无法附魔"), "", false);
            return;
        }
        var held = RoleInventoryManager.GetInstance().GetTargetItemNum(stone, true);
        var price = ItemUtil.GetInstance().GetRarityColorString(stone, $"{stone.GetName()} x{cost}");
        ShowOffer(Enchantment.GetName(), $"{price}(<color=#{(held < cost ? "f33" : "00CC00")}>{held:N0}</color>)", held >= cost && !isRolling);
    }

    void ShowOffer(string what, string cost, bool isPossible)
    {
        create.Show(what, cost, isPossible);
        again.Show(what, cost, isPossible);
    }

    static string TitleOf(EquipmentTemplate piece, EncryptionItemData item) =>
        ItemUtil.GetInstance().GetRarityColorString(piece, $"{piece.GetName()} {ItemUtil.GetInstance().GetForgeTitleText(piece, item)}");

    protected override Node Build()
    {
        var window = Window("附魔",
            Row(
                Layer((icon = Node.Create<PieceSlot>()).Stretch(), sparks = Layer().Stretch().Node.AddComponent<Sparks>()).Size(150, 150),
                Column(txName = Text("", 36).Bold().OneLine(24), txExp = Text().OneLine(), slExp = Bar(Theme.Azure),
                    txEnchantDesc = Text("", Theme.SmallText)).Spacing(6).GrowX()).Spacing(Theme.Margin),
            Grid(2, 290,
                Card(Muted("现有技能").Centered(), txOldDesc = Text().Centered(), txOldEffect = Muted("", Theme.SmallText).Centered()),
                Layer(
                    Card(Muted("新的技能").Centered(), txNewDesc = Text().Centered(), txNewEffect = Muted("", Theme.SmallText).Centered()).Stretch(),
                    newSparks = Layer().Stretch().Node.AddComponent<Sparks>())),
            btConfirmEnchant = PrimaryButton("换上新的技能", Adopt),
            kind = Row(btLeft = IconButton("chevron-left", () => Turn(-1)), txKind = Text("", 32, Theme.Gold).Bold().Centered().GrowX(),
                btRight = IconButton("chevron-right", () => Turn(1))),
            stateRate = Scroll(Card(txStateRate = Text("", Theme.SmallText))),
            create = CostRow(PrimaryButton("附魔", Roll)),
            again = CostRow(Button("附魔", Roll)),
            material = Card(
                Row((materialIcon = Node.Create<PieceSlot>()).Size(110, 110), Column(txMaterial = Text().Bold(), txCostGem = Text()).GrowX()),
                Row(Button("取消", () => { inheritMaterialEncryptionItemData = null; Refresh(); }), btStartInherit = PrimaryButton("开始继承", Inherit))),
            others = Row(Button("可获得技能", OpenAllState), btBinding = Button("绑定装备", Bind), btInherit = Button("继承附魔", ChooseMaterial),
                btClearEnchant = Button("清除附魔", Clear)));
        window.CloseButton.RemoveAllListeners();
        window.CloseButton.AddListener(Close);
        return window;
    }
}
