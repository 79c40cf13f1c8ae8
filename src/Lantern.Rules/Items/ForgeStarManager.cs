namespace Lantern.Rules.Items;

/// <summary>
/// Bonuses for forge stars. Forging never fails up to the safe level; each forge level above it is a star. For each rarity, the stars of all worn
/// pieces of this or a higher rarity are added up.
/// </summary>
public sealed class ForgeStarManager : Rules<ForgeStarManager>
{
    /// <summary>Number of rarities that have bonuses, from normal to ancient.</summary>
    public const int RarityCount = 6;

    public readonly List<StarItem> starItems = [.. DataTemplate.Shipped.starItems];

    /// <summary>
    /// Adds the stars of a piece to the sums of its own rarity and all lower ones. The default forge level of its kind only counts if the
    /// piece itself has no stars.
    /// </summary>
    public static void AddStars(EquipmentTemplate template, EncryptionItemData item, Span<int> stars)
    {
        var safeLevel = ItemUtil.safeForgeLevels[(int)template.equipmentType];
        var pieceStars = item.ItemExtraValue2 > safeLevel ? item.ItemExtraValue2 - safeLevel : Math.Max(0, template.defaultForgeLevel.Value - safeLevel);
        for (var rarity = 0; rarity < stars.Length && rarity <= (int)template.rarity; rarity++)
            stars[rarity] += pieceStars;
    }

    /// <summary>Returns the bonus for a number of stars, or null if there are too few for the first one.</summary>
    public StarItemValue? GetValue(Rarity rarity, int stars) =>
        starItems.Find(item => item.StarRarity == rarity)?.StarItemValues.FindLast(value => value.value <= stars);

    /// <summary>Returns the next higher bonus, or null if there is none.</summary>
    public StarItemValue? GetNextValue(Rarity rarity, int stars) =>
        starItems.Find(item => item.StarRarity == rarity)?.StarItemValues.Find(value => value.value > stars);
}
