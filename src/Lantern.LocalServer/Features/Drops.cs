namespace Lantern.LocalServer.Features;

/// <summary>What is found after fights and in boxes.</summary>
static class Drops
{
    /// <summary>
    /// Each group gives one of its things or nothing. The share is that of a party's member; with one above 1, what is sure may come
    /// several times.
    /// </summary>
    public static List<(ItemTemplate Item, int Number, bool IsBound)> Roll(RandomSource random, IEnumerable<DropInfoValue> groups, float share = 1)
    {
        var found = new List<(ItemTemplate, int, bool)>();
        foreach (var group in groups)
            for (var times = group.dropInfoWeightValues.Length > 0 ? Whole(random, group.dropValue.Value * share) : 0; times > 0; times--)
                found.Add(Pick(random, group.dropInfoWeightValues));
        return found;
    }

    public static (ItemTemplate Item, int Number, bool IsBound) Pick(RandomSource random, DropInfoWeightValue[] candidates)
    {
        var left = random.Range(0, candidates.Sum(static candidate => candidate.weight));
        var choice = candidates.First(candidate => (left -= candidate.weight) < 0);
        return (choice.itemTemplate, choice.baseNum + random.Range(0, choice.extraNum + 1), choice.isBound);
    }

    /// <summary>As it is told: pieces, then the rarest things.</summary>
    public static IEnumerable<(ItemTemplate Item, int Number, bool IsBound)> BestFirst(
        this IEnumerable<(ItemTemplate Item, int Number, bool IsBound)> found) =>
        found.OrderByDescending(static drop => drop.Item is EquipmentTemplate).ThenByDescending(static drop => drop.Item.rarity);

    /// <summary>Whether finding it is worth talking about.</summary>
    public static bool IsNews(IEnumerable<DropInfoWeightValue> candidates, ItemTemplate found) =>
        candidates.Any(candidate => candidate.isNotice && candidate.itemTemplate == found);

    /// <summary>A chance of 1 always comes true, one of 0 never.</summary>
    public static bool Happens(RandomSource random, float chance) => chance >= 1 || random.Value < chance;

    /// <summary>A whole number that is right on average.</summary>
    public static int Whole(RandomSource random, float amount) => (int)amount + (Happens(random, amount - (int)amount) ? 1 : 0);
}
