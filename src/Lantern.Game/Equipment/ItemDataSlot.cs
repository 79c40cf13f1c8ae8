using Lantern.Game.Foundation.Widgets;
using Lantern.Game.Items;

namespace Lantern.Game.Equipment;

/// <summary>
/// Shows an item with a mark if it is bound or locked. For equipment it also shows forge level and enchantment, for other items how many there are.
/// </summary>
public sealed class ItemDataSlot : Component
{
    const int MaxSkills = 3, MaxStars = 9;

    readonly Panel[] skillMarks = new Panel[MaxSkills];
    ItemSlot slot = null!;
    ImageOutlineGlow itemOutlineGlow = null!;
    Image bindIcon = null!;
    Image iconLock = null!;
    Panel enchantBar = null!;
    EncryptionItemData? shownItem;

    /// <summary>Creates a slot for a piece of equipment. A tap shows the details of the piece, without actions.</summary>
    public static ItemDataSlot WithDetails()
    {
        var view = Node.Create<ItemDataSlot>();
        Pressable(view, () => View<EquipmentDialog>().Show(view.shownItem, EquipmentShowType.ShowStateOnly));
        return view;
    }

    /// <summary>Shows an item, or an empty slot for null. Without a number of items, shows the size of the stack.</summary>
    public void Show(EncryptionItemData? item, int? number = null)
    {
        shownItem = item;
        var template = item is null ? null : ScriptObjectManager.GetInstance().dataTemplate.FindItem(item.ItemIndex, item.ItemType);
        var piece = template as EquipmentTemplate;
        var util = ItemUtil.GetInstance();
        slot.ShowIcon(template);
        slot.Count.Text = template is null ? "" : piece is null ? $"{number ?? item!.ItemParam}" : util.GetForgeText(piece, item!);
        bindIcon.Node.Active = template is not null && (item!.IsBinding || template.cantTrade);
        iconLock.Node.Active = item is { IsLocked: true } && template is not null;
        enchantBar.Color = util.GetEnchantColor(item?.EnchantExp ?? 0);
        ShowGlow(piece, item);
        ShowSkills(piece, item);
    }

    /// <summary>
    /// Lets pieces of epic or higher rarity glow if they are forged above the safe level, up to which forging can't fail. Each level above it adds to the glow.
    /// </summary>
    void ShowGlow(EquipmentTemplate? template, EncryptionItemData? item)
    {
        var stars = template is null || template.rarity < Rarity.Epic ? 0 : ItemUtil.GetInstance().GetForgeStarNum(template, item!.ItemExtraValue2);
        itemOutlineGlow.Node.Active = stars > 0;
        if (stars < 1)
            return;
        itemOutlineGlow.Sprite = Icons.Get(template!.sprite);
        itemOutlineGlow.glowColor = ItemUtil.GetInstance().GetEquipmentForgeColor(template);
        itemOutlineGlow.glowRange = 15f * stars / MaxStars;
        itemOutlineGlow.glowIntensity = 0.05f + 0.05f * stars;
    }

    /// <summary>Shows a mark for each slot for enchanted skills, coloured if it contains a skill.</summary>
    void ShowSkills(EquipmentTemplate? template, EncryptionItemData? item)
    {
        var skills = template is null ? [] : ItemUtil.GetInstance().GetEquipmentEnchantedSkills(template, item!.ItemExtraValue3);
        for (var i = 0; i < MaxSkills; i++)
        {
            skillMarks[i].Node.Active = i < skills.Count;
            if (i < skills.Count)
                skillMarks[i].Style = skillMarks[i].Style with { Fill = skills[i].skill is { } skill
                    ? ItemUtil.GetInstance().GetRarityColor(skill.rarity)
                    : Theme.Night };
        }
    }

    protected override Node Build()
    {
        for (var i = 0; i < MaxSkills; i++)
            skillMarks[i] = Layer().Size(16, 16)
                .Background(new PanelStyle { Fill = Theme.Night, Border = Theme.MutedPaper, Radius = 999 }).Node.GetComponent<Panel>()!;
        slot = ItemSlot();
        itemOutlineGlow = Layer().Stretch(new Insets(16)).Node.AddComponent<ImageOutlineGlow>();
        itemOutlineGlow.Node.SetParent(slot);
        itemOutlineGlow.Node.MoveToBack();
        enchantBar = Layer().Background(new PanelStyle { Fill = Color.White, Radius = 999 }).Stretch().Node.GetComponent<Panel>()!;
        return Layer(
            slot.Stretch(),
            Layer(enchantBar).Size(56, 6).Pin(0.5f, 0, 0, 5),
            Row([.. skillMarks.Select(static mark => mark.Node)]).Spacing(4).Pin(0, 1, 8, -8),
            Row(iconLock = Icon("padlock", 26, Theme.Gold), bindIcon = Icon("linked-rings", 26, Theme.MutedPaper)).Spacing(2).Pin(1, 1, -6, -6));
    }
}
