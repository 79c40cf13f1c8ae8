namespace Lantern.LocalServer.Features;

/// <summary>Rolls the random stats of equipment.</summary>
static class PieceRolls
{
    public static int Roll(RandomSource random, EquipmentTemplate piece) =>
        piece.randomStateTemplate is { } stats ? ItemUtil.PackRandomStats(RollStats(random, stats)) : random.Range(1, ItemUtil.CountRolls(piece) + 1);

    /// <summary>Rolls each stat independently, so that its chance is exactly the one shown to players. High tiers are rare.</summary>
    static IEnumerable<(StateType Kind, int Tier)> RollStats(RandomSource random, RandomStateTemplate stats)
    {
        const int Tiers = ItemUtil.HighestTier;
        var statCount = Pick(random, stats.stateNums, static number => number.value.Value).key.Value;
        for (var slot = 0; slot < Math.Min(statCount, ItemUtil.RandomSlots); slot++)
            yield return (Pick(random, stats.randomSubStates, static state => state.weight.Value).stateType,
                Tiers - (int)Math.Sqrt(random.Range(0, Tiers * Tiers)));
    }

    /// <summary>Returns a random candidate according to the weights. If all weights are 0, returns the last one.</summary>
    public static T Pick<T>(RandomSource random, IReadOnlyList<T> candidates, Func<T, int> weight)
    {
        var remainingWeight = random.Range(0, candidates.Sum(weight));
        return candidates.FirstOrDefault(candidate => (remainingWeight -= weight(candidate)) < 0, candidates[^1]);
    }
}
