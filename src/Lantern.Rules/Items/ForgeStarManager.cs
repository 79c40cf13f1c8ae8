namespace Lantern.Rules.Items;

/// <summary>What forging beyond the safe levels gives: the stars of all worn pieces of a rarity and above count together.</summary>
public sealed class ForgeStarManager : Rules<ForgeStarManager>
{
    /// <summary>From normal to ancient.</summary>
    public const int Rarities = 6;

    public readonly List<StarItem> starItems = [.. DataTemplate.Shipped.starItems];

    /// <summary>
    /// Adds the levels of a piece above the safe one, for its own rarity and all below. What the piece itself has reached comes
    /// before what all of its kind have.
    /// </summary>
    public static void Count(EquipmentTemplate template, EncryptionItemData item, Span<int> stars)
    {
        var safe = ItemUtil.safeForgeLevels[(int)template.equipmentType];
        var number = item.ItemExtraValue2 > safe ? item.ItemExtraValue2 - safe : Math.Max(0, template.defaultForgeLevel.Value - safe);
        for (var rarity = 0; rarity < stars.Length && rarity <= (int)template.rarity; rarity++)
            stars[rarity] += number;
    }

    /// <summary>What so many stars give; nothing below the first level.</summary>
    public StarItemValue? GetValue(Rarity rarity, int stars) =>
        starItems.Find(item => item.StarRarity == rarity)?.StarItemValues.FindLast(value => value.value <= stars);

    /// <summary>What more of them would give; nothing at the top.</summary>
    public StarItemValue? GetNextValue(Rarity rarity, int stars) =>
        starItems.Find(item => item.StarRarity == rarity)?.StarItemValues.Find(value => value.value > stars);
}
