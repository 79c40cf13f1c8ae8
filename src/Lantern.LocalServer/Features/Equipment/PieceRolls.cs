namespace Lantern.LocalServer.Features;

/// <summary>What chance makes of a piece's stats.</summary>
static class PieceRolls
{
    public static int Roll(RandomSource random, EquipmentTemplate piece) =>
        piece.randomStateTemplate is { } states ? ItemUtil.PackRandomStats(RollStats(random, states)) : random.Range(1, ItemUtil.CountRolls(piece) + 1);

    /// <summary>Each stat is drawn for itself, so that its chance is the one that players read. High tiers are rare.</summary>
    static IEnumerable<(StateType Kind, int Tier)> RollStats(RandomSource random, RandomStateTemplate states)
    {
        const int Tiers = ItemUtil.HighestTier;
        var number = Pick(random, states.stateNums, static number => number.value.Value).key.Value;
        for (var slot = 0; slot < Math.Min(number, ItemUtil.RandomSlots); slot++)
            yield return (Pick(random, states.randomSubStates, static state => state.weight.Value).stateType,
                Tiers - (int)Math.Sqrt(random.Range(0, Tiers * Tiers)));
    }

    /// <summary>One of several, by their weights; where none has any, the last.</summary>
    public static T Pick<T>(RandomSource random, IReadOnlyList<T> candidates, Func<T, int> weight)
    {
        var left = random.Range(0, candidates.Sum(weight));
        return candidates.FirstOrDefault(candidate => (left -= weight(candidate)) < 0, candidates[^1]);
    }
}
