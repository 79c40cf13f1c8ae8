namespace Lantern.Rules.Items;

/// <summary>
/// What chance has made of a piece, packed into one number. The stats that it always has are the digits of that number, high values
/// rarer than low ones. Random stats are bits of it: what kind each is of, and its tier, from the first on.
/// </summary>
public sealed partial class ItemUtil
{
    /// <summary>So many random stats find room, and so far each reaches.</summary>
    public const int RandomSlots = 3, HighestTier = 7;

    /// <summary>
    /// How many rolls there are for the stats that a piece always has: each number from 1 to this one. The best of all reads like 0,
    /// which would say that there was none.
    /// </summary>
    public static int CountRolls(EquipmentTemplate piece) => checked((int)piece.subState.Aggregate(1L, static (all, state) => all * DigitsOf(state)));

    /// <summary>The rolls of random stats. They say that there was one even when nothing came.</summary>
    public static int PackRandomStats(IEnumerable<(StateType Kind, int Tier)> stats) => Math.Max(EquipmentTemplate.Plain,
        stats.Select(static (stat, slot) => (int)stat.Kind << KindBit(slot) | stat.Tier << TierBit(slot)).Aggregate(0, static (all, stat) => all | stat));

    /// <summary>What the rolls of a piece have given: the stats that it always has, in their order, then up to three random ones.</summary>
    public List<(StateType stateType, int value)> GetSubStates(EquipmentTemplate equipmentTemplate, int itemParam)
    {
        var states = new List<(StateType stateType, int value)>();
        AddFixedSubStates(states, equipmentTemplate, itemParam);
        if (equipmentTemplate.randomStateTemplate is { } random)
            for (var slot = 0; slot < RandomSlots; slot++)
                AddRandomSubState(states, random, (itemParam >> KindBit(slot)) % 128, (itemParam >> TierBit(slot)) % 8);
        return states;
    }

    static void AddFixedSubStates(List<(StateType stateType, int value)> states, EquipmentTemplate equipmentTemplate, long rolls)
    {
        foreach (var sub in equipmentTemplate.subState)
        {
            var digits = DigitsOf(sub);
            var roll = digits < 1 ? 0 : rolls % digits;
            rolls = digits < 1 ? rolls : rolls / digits;
            states.Add((sub.stateType, sub.fixedValue.Value + sub.extraValue.Value - (int)Math.Sqrt(Math.Max(0, roll))));
        }
    }

    static void AddRandomSubState(List<(StateType stateType, int value)> states, RandomStateTemplate random, int kind, int tier)
    {
        var sub = random.randomSubStates.Find(state => (int)state.stateType == kind);
        if (tier > 0 && sub.baseValue.Value + sub.maxValue.Value > 0
            && sub.baseValue.Value + tier * sub.maxValue.Value / HighestTier is > 0 and var value)
            states.Add((sub.stateType, value));
    }

    static long DigitsOf(EquipmentSubState sub) => (sub.extraValue.Value + 1L) * (sub.extraValue.Value + 1L);

    static int KindBit(int slot) => 14 - 7 * slot;

    static int TierBit(int slot) => 27 - 3 * slot;
}
