namespace Lantern.LocalServer.Features;

/// <summary>What chance makes of a piece's stats, packed into one number as the message of the item says.</summary>
static class PieceRolls
{
    const int Slots = 3, Tiers = 7;

    public static int Roll(RandomSource random, EquipmentTemplate piece) =>
        piece.randomStateTemplate is { } states ? RollKinds(random, states) : RollFixed(random, piece);

    /// <summary>The best of all rolls would be 0, which says that there was none; the number of all rolls reads the same.</summary>
    static int RollFixed(RandomSource random, EquipmentTemplate piece)
    {
        var all = piece.subState.Aggregate(1, static (all, state) => checked(all * (state.extraValue.Value + 1) * (state.extraValue.Value + 1)));
        return random.Range(0, all) is > 0 and var roll ? roll : all;
    }

    /// <summary>Each stat is drawn for itself, so that its chance is the one that players read. High tiers are rare.</summary>
    static int RollKinds(RandomSource random, RandomStateTemplate states)
    {
        var rolls = 0;
        var number = Pick(random, states.stateNums, static number => number.value.Value).key.Value;
        for (var slot = 0; slot < Math.Min(number, Slots); slot++)
        {
            var kind = (int)Pick(random, states.randomSubStates, static state => state.weight.Value).stateType;
            var tier = Tiers - (int)Math.Sqrt(random.Range(0, Tiers * Tiers));
            rolls |= kind << 14 - 7 * slot | tier << 27 - 3 * slot;
        }
        return Math.Max(rolls, EquipmentTemplate.Plain);
    }

    /// <summary>One of several, by their weights; where none has any, the last.</summary>
    public static T Pick<T>(RandomSource random, IReadOnlyList<T> candidates, Func<T, int> weight)
    {
        var left = random.Range(0, candidates.Sum(weight));
        return candidates.FirstOrDefault(candidate => (left -= weight(candidate)) < 0, candidates[^1]);
    }
}
