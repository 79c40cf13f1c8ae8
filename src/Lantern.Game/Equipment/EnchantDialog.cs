using Lantern.Game.Foundation.Audio;
using Lantern.Game.Items;
using Proto;

namespace Lantern.Game.Equipment;

/// <summary>
/// Enchants a piece of equipment. Rolled skills are shown beside the current ones until the player accepts them or rolls again. The piece can also inherit the
/// enchantment of another piece, which is used up.
/// </summary>
public sealed partial class EnchantDialog : BaseDialog<EnchantDialog>
{
    /// <summary>Minimum enchant experience at which the enchantment can be removed.</summary>
    const int MinClearableExp = 8100;

    /// <summary>Minimum level at which a rolled skill of high rarity is precious. The player may have to confirm a roll that discards it.</summary>
    const int MinPreciousLevel = 4;

    EquipmentEnchantData equipmentEnchantData = new() { EquipmentData = new() };
    bool isInEquipmentSlot;
    EncryptionItemData encryptionItemData = new();
    EquipmentTemplate? template;
    EncryptionItemData? inheritanceSource;
    List<EnchantTemplate> possibleEnchantments = [];

    /// <summary>Index of the chosen enchantment in <see cref="possibleEnchantments"/>. It is kept when the dialog closes.</summary>
    int chosenEnchantmentIndex;
    bool isRolling;

    long Id => encryptionItemData.Id;
    ItemData Item => equipmentEnchantData.EquipmentData;

    /// <summary>The rolled skills that the player hasn't accepted yet, encoded as in <c>ItemExtraValue3</c>; 0 = none.</summary>
    long PendingSkills => equipmentEnchantData.NewItemExtraValue;
    bool IsBoundOrUntradable => template is { cantTrade: true } || Item.IsBinding;

    /// <summary>The enchant experience, as a share of what the current grade requires.</summary>
    float ExpShare => EnchantTexts.GradeOf(equipmentEnchantData.EnchantExp).Most is { } max
        ? Math.Clamp((float)equipmentEnchantData.EnchantExp / max, 0, 1)
        : 1;

    EnchantTemplate? ChosenEnchantment => possibleEnchantments.ElementAtOrDefault(chosenEnchantmentIndex);

    public void Show(EquipmentEnchantData data, bool isInEquipmentSlot)
    {
        if (data.EquipmentData is null)
            return;
        var (previousItem, previousPendingSkills) = (Item, PendingSkills);
        (equipmentEnchantData, this.isInEquipmentSlot) = (data, isInEquipmentSlot);
        encryptionItemData = EncryptionUtils.GetInstance().EncryptionItemData(Item);
        template = ScriptObjectManager.GetInstance().GetEquipmentTemplate(Item.ItemIndex);
        if (previousItem.Id != Id)
        {
            inheritanceSource = null;
            // Otherwise the bar would move from the experience of the previous piece.
            slExp.Value = ExpShare;
        }
        if (Node.Active)
            Refresh();
        else
            Show();
        if (previousItem.Id == Id && previousPendingSkills > 0 && PendingSkills == 0 && Item.ItemExtraValue3 == previousPendingSkills)
            Celebrate();
    }

    public bool Shows(long pieceId) => Node.Active && Id == pieceId;

    /// <summary>Shows or hides the possible skills with their chances and effects.</summary>
    public void OpenAllState() => chancesPanel.Node.Active = !chancesPanel.Node.Active;

    protected override void SetUp()
    {
        foreach (var type in Enum.GetValues<ItemType>())
            RoleInventoryManager.GetInstance().GetList(type).Bind(this, _ => ShowCost());
        StorageBoxManager.GetInstance().storage.Bind(this, _ => ShowCost());
        RoleInventoryManager.GetInstance().roleInventoryData.Bind(this, _ => ShowInheritanceSource());
    }

    protected override void OnShow() => chancesPanel.Node.Active = false;

    protected override void OnHide() => inheritanceSource = null;

    void MoveBy(int step)
    {
        chosenEnchantmentIndex += step;
        Refresh();
    }

    void Roll()
    {
        if (HasPreciousNewSkills())
            Ask("还有珍贵的附魔技能没有确认,再次附魔会失去它。是否继续?", Enchant);
        else
            Enchant();
    }

    void Enchant()
    {
        if (ChosenEnchantment is not { } enchantment)
            return;
        var id = Id;
        isRolling = true;
        ShowCost();
        Open<WaitingDialog>();
        EnchantManager.Roll(id, enchantment, isInEquipmentSlot, state =>
        {
            View<WaitingDialog>().Hide();
            // The dialog may have been opened for another piece since the request.
            if (state?.EquipmentData?.Id == Id && Node.Active)
            {
                Show(state, isInEquipmentSlot);
                newSparks.Burst(Theme.Violet);
                AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("shine"));
            }
            isRolling = false;
            ShowCost();
            // Another roll would discard the new skills.
            rerollRow.Button.IgnoreSecondTap();
        });
    }

    bool HasPreciousNewSkills()
    {
        var minCount = equipmentEnchantData.EnchantExp > ItemUtil.MaxInheritedExp && template?.rarity == Rarity.Ancient ? 2 : 1;
        return ItemUtil.GetInstance().GetEnchantedSkills(PendingSkills)
            .Count(static entry => entry.level >= MinPreciousLevel && entry.skill.rarity >= Rarity.Ancient) >= minCount;
    }

    void Adopt() => Ask(Item.ItemExtraValue3 > 0 ? "新的附魔技能会取代现有的。是否继续?" : "换上新的附魔技能吗?",
        () => EnchantManager.Adopt(Id, isInEquipmentSlot));

    void Bind() => Ask("绑定后无法交易,附魔的消耗会减少,并能积累附魔经验。是否继续?", () => EnchantManager.Bind(Id, isInEquipmentSlot));

    void Clear() => Ask("这件装备的附魔技能和附魔经验会全部消失。是否继续?", () =>
    {
        Hide();
        EnchantManager.Clear(Id, isInEquipmentSlot);
    });

    void Close()
    {
        if (PendingSkills > 0)
            Ask("新的附魔技能还没有确认,它会留到下次。是否关闭?", Hide);
        else
            Hide();
    }

    /// <summary>Lets the player choose the piece to inherit from. The piece has to be in the bag, because it is used up.</summary>
    void ChooseInheritanceSource()
    {
        var candidates = RoleInventoryManager.GetInstance().GetRoleInventoryEquipmentData().Where(CanInherit).ToList();
        if (candidates.Count == 0)
            Toast("没有同部位的绑定装备可以继承");
        else
            View<InventoryItemPickDialog>().PickEquipment(candidates, chosenPiece =>
            {
                inheritanceSource = chosenPiece;
                Refresh();
            }, "选中的装备会消失,只留下它的附魔。");
    }

    bool CanInherit(EncryptionItemData chosenPiece) => template is not null && chosenPiece.origin is { } origin
        && ScriptObjectManager.GetInstance().GetEquipmentTemplate(chosenPiece.ItemIndex) is { } source && ItemUtil.CanInherit(template, Item, source, origin);

    /// <summary>
    /// Asks for confirmation, then inherits. In the meantime, a fight may close this dialog and clear the choice, so the chosen piece is kept in a variable.
    /// </summary>
    void Inherit()
    {
        if (inheritanceSource is { } chosenPiece)
            Ask($"所选装备会消失,它的附魔由这件装备继承:经验最多{ItemUtil.MaxInheritedExp},技能以附魔槽为限,并取代现有的。是否继续?", () =>
            {
                EnchantManager.Inherit(Id, chosenPiece.Id, isInEquipmentSlot);
                Hide();
                AudioManager.GetInstance().PlayOnce(SoundNumber.Use);
            });
    }

    void Celebrate()
    {
        sparks.Burst(ItemUtil.GetInstance().GetRarityColor(template!));
        AudioManager.GetInstance().PlayOnce(SoundLibrary.Find("level-up"));
    }
}
