namespace Lantern.Rules.Items;

/// <summary>
/// The rolled stats of a piece, packed into one number. Stats that every piece of the kind has are stored as digits; high values are
/// rarer than low ones. Random stats are stored as bits: the kind and the tier of each.
/// </summary>
public sealed partial class ItemUtil
{
    /// <summary>Number of random stats a piece can have, and the highest tier of each.</summary>
    public const int RandomSlots = 3, HighestTier = 7;

    /// <summary>
    /// Returns the number of possible rolls for the stats that every piece of the kind has. Rolls are numbered from 1, because 0 means that
    /// there is no roll. All digits of the last number are 0, which stands for the best values.
    /// </summary>
    public static int CountRolls(EquipmentTemplate piece) => checked((int)piece.subState.Aggregate(1L, static (all, state) => all * CountRollsOf(state)));

    /// <summary>Packs random stats into one number. Without any stats, returns a value that still marks the piece as identified.</summary>
    public static int PackRandomStats(IEnumerable<(StateType Kind, int Tier)> stats) => Math.Max(EquipmentTemplate.NoRolledStats,
        stats.Select(static (stat, slot) => (int)stat.Kind << KindBit(slot) | stat.Tier << TierBit(slot)).Aggregate(0, static (all, stat) => all | stat));

    /// <summary>Unpacks the rolled stats of a piece: those that every piece of the kind has, in order, then up to three random ones.</summary>
    public List<(StateType stateType, int value)> GetSubStates(EquipmentTemplate equipmentTemplate, int itemParam)
    {
        var states = new List<(StateType stateType, int value)>();
        AddCommonSubStates(states, equipmentTemplate, itemParam);
        if (equipmentTemplate.randomStateTemplate is { } random)
            for (var slot = 0; slot < RandomSlots; slot++)
                AddRandomSubState(states, random, (itemParam >> KindBit(slot)) % 128, (itemParam >> TierBit(slot)) % 8);
        return states;
    }

    static void AddCommonSubStates(List<(StateType stateType, int value)> states, EquipmentTemplate equipmentTemplate, long rolls)
    {
        foreach (var sub in equipmentTemplate.subState)
        {
            var rollCount = CountRollsOf(sub);
            var roll = rollCount < 1 ? 0 : rolls % rollCount;
            rolls = rollCount < 1 ? rolls : rolls / rollCount;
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

    /// <summary>Returns the number of rolls for a stat: the square of the number of its values, because a value depends on the roll's square root.</summary>
    static long CountRollsOf(EquipmentSubState sub) => (sub.extraValue.Value + 1L) * (sub.extraValue.Value + 1L);

    /// <summary>Returns the index of the lowest of the 7 bits for the kind of a random stat. Its tier has 3 bits, see <see cref="TierBit"/>.</summary>
    static int KindBit(int slot) => 14 - 7 * slot;

    static int TierBit(int slot) => 27 - 3 * slot;
}
