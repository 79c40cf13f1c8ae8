namespace Lantern.LocalServer.Features;

/// <summary>Random loot from fights and boxes.</summary>
static class Drops
{
    /// <summary>Rolls loot. Each group has a chance to give one of its items; with a chance above 1, it can give several.</summary>
    /// <param name="factor">Factor for the chances of all groups.</param>
    public static List<(ItemTemplate Item, int Number, bool IsBound)> Roll(RandomSource random, IEnumerable<DropInfoValue> groups, float factor = 1)
    {
        var found = new List<(ItemTemplate, int, bool)>();
        foreach (var group in groups)
            for (var times = group.dropInfoWeightValues.Length > 0 ? RoundAtRandom(random, group.dropValue.Value * factor) : 0; times > 0; times--)
                found.Add(Pick(random, group.dropInfoWeightValues));
        return found;
    }

    /// <summary>Picks one of the candidates at random, according to their weights.</summary>
    public static (ItemTemplate Item, int Number, bool IsBound) Pick(RandomSource random, DropInfoWeightValue[] candidates)
    {
        var remainingWeight = random.Range(0, candidates.Sum(static candidate => candidate.weight));
        var choice = candidates.First(candidate => (remainingWeight -= candidate.weight) < 0);
        return (choice.itemTemplate, choice.baseNum + random.Range(0, choice.extraNum + 1), choice.isBound);
    }

    /// <summary>Orders loot for display: equipment first, then by rarity.</summary>
    public static IEnumerable<(ItemTemplate Item, int Number, bool IsBound)> BestFirst(
        this IEnumerable<(ItemTemplate Item, int Number, bool IsBound)> found) =>
        found.OrderByDescending(static drop => drop.Item is EquipmentTemplate).ThenByDescending(static drop => drop.Item.rarity);

    /// <summary>Returns whether the item is marked as worth announcing.</summary>
    public static bool IsNotable(IEnumerable<DropInfoWeightValue> candidates, ItemTemplate found) =>
        candidates.Any(candidate => candidate.isNotice && candidate.itemTemplate == found);

    /// <summary>Returns true with the given chance. 1 = always, 0 = never.</summary>
    public static bool Happens(RandomSource random, float chance) => chance >= 1 || random.Value < chance;

    /// <summary>Rounds up or down at random, so that the average is exact.</summary>
    public static int RoundAtRandom(RandomSource random, float amount) => (int)amount + (Happens(random, amount - (int)amount) ? 1 : 0);
}
