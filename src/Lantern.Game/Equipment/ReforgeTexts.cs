using Lantern.Game.Role;

namespace Lantern.Game.Equipment;

/// <summary>A rolled stat of a piece, and its highest possible value.</summary>
readonly record struct RolledStat(StateType StateType, int Value, int Max);

/// <summary>Texts about rolled stats and their chances.</summary>
static class ReforgeTexts
{
    const string BetterColor = "3bf", WorseColor = "f33";

    /// <summary>Returns the rolled stats. The stats that every piece of this kind has come first, in the order of the game data.</summary>
    public static List<RolledStat> RolledStats(EquipmentTemplate piece, int param) => [.. ItemUtil.GetInstance().GetSubStates(piece, param)
        .Select((state, index) => new RolledStat(state.stateType, state.value, index < piece.subState.Count
            ? piece.subState[index].fixedValue.Value + piece.subState[index].extraValue.Value
            : MaxOf(piece.randomStateTemplate!.randomSubStates.Find(random => random.stateType == state.stateType))))];

    /// <summary>Returns whether the new stats are better than the current ones, so that the player is asked before losing them.</summary>
    public static bool IsBetter(EquipmentTemplate piece, List<RolledStat> current, List<RolledStat> pending)
    {
        if (piece.randomStateTemplate is not null)
            return pending.Count > current.Count;
        var changes = pending.Zip(current, static (pending, current) => pending.Value - current.Value).ToList();
        return changes.Exists(static change => change > 0) && !changes.Exists(static change => change < 0);
    }

    public static string Current(List<RolledStat> current) => SkillTexts.Lines(current.Select(WithMax));

    /// <summary>Returns the new stats. For the stats that every piece of this kind has, the difference from the current value is shown.</summary>
    public static string Pending(EquipmentTemplate piece, List<RolledStat> current, List<RolledStat> pending) => pending.Count == 0
        ? Word("无重置属性")
        : SkillTexts.Lines(pending.Select((stat, index) => index >= piece.subState.Count ? WithMax(stat) : (stat.Value - current[index].Value) switch
        {
            0 => $"- {Text(stat)}",
            > 0 and var more => $"- <color=#{BetterColor}>{Text(stat)}(+{ItemUtil.Number(stat.StateType, more)})</color>",
            var less => $"- <color=#{WorseColor}>{Text(stat)}({ItemUtil.Number(stat.StateType, less)})</color>",
        }));

    /// <summary>
    /// Returns the chance of each value of the stats that every piece of this kind has, except health and mana, which have too many values. The chances of the
    /// additional random stats follow.
    /// </summary>
    public static string Chances(EquipmentTemplate piece) => SkillTexts.Lines(
    [
        Word("所有概率:"),
        .. piece.subState.Where(static state => state.stateType is not (StateType.MaxHp or StateType.MaxMp)).SelectMany(static state =>
            Enumerable.Range(0, state.extraValue.Value + 1).Select(more =>
                $"{ItemUtil.GetInstance().GetStateString(state.stateType, state.fixedValue.Value + more)} {Chance(ItemUtil.RateTest(state.extraValue.Value, more))}")),
        .. piece.randomStateTemplate is { } random ? RandomChances(random) : [],
    ]);

    static IEnumerable<string> RandomChances(RandomStateTemplate random)
    {
        var (countWeights, statWeights) = (Math.Max(1f, random.stateNums.Sum(static number => number.value.Value)),
            Math.Max(1f, random.randomSubStates.Sum(static state => state.weight.Value)));
        yield return " ";
        foreach (var number in random.stateNums)
            yield return $"{Word("属性条数")} +{number.key} {Chance(number.value.Value / countWeights)}";
        foreach (var state in random.randomSubStates)
            yield return $"{ItemUtil.GetInstance().GetStateMinString(state.stateType, state.baseValue.Value, MaxOf(state))} {Chance(state.weight.Value / statWeights)}";
    }

    static string Chance(float chance) => $"{Word("概率")}{Colon}{chance:P2}";

    static int MaxOf(RandomSubState state) => state.baseValue.Value + state.maxValue.Value;

    static string WithMax(RolledStat stat) => $"- {Text(stat)}<color=#{BetterColor}>({ItemUtil.Number(stat.StateType, stat.Max)})</color>";

    static string Text(RolledStat stat) => ItemUtil.GetInstance().GetStateString(stat.StateType, stat.Value);
}
