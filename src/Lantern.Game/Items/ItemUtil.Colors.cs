namespace Lantern.Game.Items;

/// <summary>Rules and texts of items that many views share.</summary>
public sealed partial class ItemUtil : Rules<ItemUtil>
{
    /// <summary>As text beside the main text: it must be read on dark grounds.</summary>
    static readonly Color grey = Color.FromHex("A7A08E");
    static readonly Color[] rarityColors =
    [
        grey, Color.FromHex("00AAFF"), Color.FromHex("BB33FF"), Color.FromHex("FF33FF"), Color.FromHex("FF9500"), Color.FromHex("FF3333"),
        Color.FromHex("5AC234"), Color.FromHex("849AE3"),
    ];

    public Color GetRarityColor(Rarity rarity) => (uint)rarity < (uint)rarityColors.Length ? rarityColors[(int)rarity] : grey;

    /// <summary>The item's own colour where it has one. Special items without one are grey.</summary>
    public Color GetRarityColor(ItemTemplate itemTemplate) =>
        itemTemplate.ownColor.A > 0 ? itemTemplate.ownColor
        : itemTemplate.rarity == Rarity.Special ? grey
        : GetRarityColor(itemTemplate.rarity);

    public string GetRarityColorString(ItemTemplate itemTemplate, string inputString) => Colored(GetRarityColor(itemTemplate), inputString);

    public string GetRarityColorString(Rarity rarity, string inputString) => Colored(GetRarityColor(rarity), inputString);

    static string Colored(Color color, string text) => $"<color=#{color.ToHex()}>{text}</color>";
}
