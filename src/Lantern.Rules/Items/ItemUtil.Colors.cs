namespace Lantern.Rules.Items;

/// <summary>Rules and texts of items, shared by client and server.</summary>
public sealed partial class ItemUtil : Rules<ItemUtil>
{
    /// <summary>Light enough to read as text on dark backgrounds.</summary>
    static readonly Color grey = Color.FromHex("A7A08E");
    static readonly Color[] rarityColors =
    [
        grey, Color.FromHex("00AAFF"), Color.FromHex("BB33FF"), Color.FromHex("FF33FF"), Color.FromHex("FF9500"), Color.FromHex("FF3333"),
        Color.FromHex("5AC234"), Color.FromHex("849AE3"),
    ];

    public Color GetRarityColor(Rarity rarity) => (uint)rarity < (uint)rarityColors.Length ? rarityColors[(int)rarity] : grey;

    /// <summary>Returns the item's own colour if it has one, otherwise that of its rarity. Special items are grey.</summary>
    public Color GetRarityColor(ItemTemplate itemTemplate) =>
        itemTemplate.ownColor.A > 0 ? itemTemplate.ownColor
        : itemTemplate.rarity == Rarity.Special ? grey
        : GetRarityColor(itemTemplate.rarity);

    /// <summary>Returns the colour of the glow around a forged piece.</summary>
    public Color GetEquipmentForgeColor(EquipmentTemplate equipmentTemplate) =>
        equipmentTemplate.forgeColor.A > 0 ? equipmentTemplate.forgeColor : GetRarityColor(equipmentTemplate.rarity);

    /// <summary>Returns the colour for a piece's enchantment experience. Transparent up to 500.</summary>
    public Color GetEnchantColor(long enchantExp) => enchantExp switch
    {
        >= 8000 => GetRarityColor(Rarity.Ancient),
        >= 4000 => GetRarityColor(Rarity.Epic),
        >= 2000 => GetRarityColor(Rarity.Legend),
        >= 1000 => GetRarityColor(Rarity.SuperRare),
        > 500 => GetRarityColor(Rarity.Rare),
        _ => Color.Clear,
    };

    /// <summary>Returns the colour of a difficulty. The difficulties have the colours of the rarities from rare to ancient.</summary>
    public Color GetDiffColor(DiffType diffType) => Enum.IsDefined(diffType) ? GetRarityColor((Rarity)(diffType + 1)) : grey;

    public string GetRarityColorString(ItemTemplate itemTemplate, string inputString) => Colored(GetRarityColor(itemTemplate), inputString);

    public string GetRarityColorString(Rarity rarity, string inputString) => Colored(GetRarityColor(rarity), inputString);

    static string Colored(Color color, string text) => $"<color=#{color.ToHex()}>{text}</color>";
}
