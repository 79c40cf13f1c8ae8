/*
 * Fills the gaps in equipment and random stats after loading, working on the entries in place. For
 * most numbers a zero means "not written", so only zeros are replaced by defaults. A piece first
 * takes over the values of its series, because the weapon values, main stats, price and reforge
 * cost that follow are computed from them or from the piece's own level and rarity. Main stats
 * come from formulas by slot, multiplied by a factor for the rarity.
 */
namespace Lantern.Rules.Data.Loading;

/// <summary>
/// Computes the stats of equipment from its slot, level and rarity. A main stat written in the data files replaces the computed one, or is
/// added if there is none.
/// </summary>
static class GearStats
{
    /// <summary>
    /// Indexed by the numeric value of the rarity. A rarity beyond the end of the table gets no
    /// computed main stats and keeps the written ones.
    /// </summary>
    static readonly float[] rarityFactors = [1, 1.1f, 1.2f, 1.35f, 1.5f, 1.7f];

    /// <summary>Speed in percent, factor for the attack, and distance in hundredths of a world unit, by <see cref="WeaponType"/>.</summary>
    static readonly (int Speed, float Strength, int Distance, DamageElementType Element)[] weapons =
    [
        (100, 1, 20, DamageElementType.Melee),
        (92, 1, 450, DamageElementType.Range),
        (78, 1.14f, 420, DamageElementType.Magic),
        (130, 0.82f, 0, DamageElementType.Melee),
        (65, 1.42f, 10, DamageElementType.Melee),
        (80, 1.2f, 10, DamageElementType.Melee),
    ];

    /// <summary>
    /// The series must be copied first, since the later steps read level and rarity. The other
    /// steps fill only what is still zero, except that the element of a main-hand weapon is set in
    /// any case.
    /// </summary>
    public static void Complete(EquipmentTemplate piece)
    {
        if (piece.series is { } series)
            CopySeriesValues(piece, series);
        if (piece.maxStack.Value == 0)
            piece.maxStack = 1;
        if (piece.equipmentType == EquipmentType.MainHands)
            SetWeaponValues(piece);
        if ((int)piece.rarity < rarityFactors.Length)
            SetMainStats(piece, rarityFactors[(int)piece.rarity]);
        // Pieces that cost GEM or cannot be traded keep a price of 0. The rarity counts from 0, so
        // the factor is 1 for the lowest and 3 for a rarity of 2.
        if (piece.price.Value == 0 && piece.worthGEM.Value == 0 && !piece.cantTrade)
            piece.price = (int)Math.Round(20 * Rewards.SoulStonesPerMonster(piece.level.Value) * ((int)piece.rarity + 1));

        // The integer division adds one for every ten levels: level 9 costs 1, level 10 costs 2
        // and level 25 costs 3.
        if (piece.reforgeCost.Value == 0)
            piece.reforgeCost = 1 + piece.level.Value / 10;
    }

    /// <summary>
    /// Computes the range of each random stat from the coefficients. A quarter of the highest value is fixed. The tier of the roll
    /// determines how much of the rest is added.
    /// </summary>
    public static void Complete(RandomStateTemplate random)
    {
        if (random.stateCoefficientTemplate is not { } coefficients)
            return;
        // ConvertAll builds a new list from the returned states, so the changes arrive even if the
        // state is a value type.
        random.randomSubStates = random.randomSubStates.ConvertAll(state =>
        {
            if (state.maxValue.Value == 0
                && coefficients.stateCoefficientValues.Find(value => value.stateType == state.stateType)?.At(random.targetLevel.Value) is { } highest)
            {
                // The fixed part is rounded up and the rest is the difference, so both add up to
                // the highest value: 10 gives 3 and 7.
                state.baseValue = (highest + 3) / 4;
                state.maxValue = highest - (highest + 3) / 4;
            }
            return state;
        });
    }

    /// <summary>
    /// Overwrites these fields even if the entry states them. Both hands share one set of random
    /// stats, and the other slots use the second.
    /// </summary>
    static void CopySeriesValues(EquipmentTemplate piece, SeriesTemplate series)
    {
        piece.level = series.level;
        piece.rarity = series.rarity;
        piece.spriteColor = series.spriteColor;
        piece.randomStateTemplate = piece.equipmentType is EquipmentType.MainHands or EquipmentType.SubHands ? series.weaponStates : series.otherStates;
    }

    static void SetWeaponValues(EquipmentTemplate piece)
    {
        // The row is chosen by the numeric value of the weapon type, so the table needs a row for
        // each type in the order of the enum. Strength is skipped here because MainStats applies
        // it to the attack.
        var (speed, _, distance, element) = weapons[(int)piece.weaponType];
        piece.attackDamageElementType = element;
        if (piece.mainAttackSpeed.Value == 0)
            piece.mainAttackSpeed = speed;
        if (piece.attackDistance.Value == 0)
            piece.attackDistance = distance;

        // Percent of the attack. The values of both hands are added, and off-hands have 0 by default.
        if (piece.meleeDamageScale.Value == 0)
            piece.meleeDamageScale = 100;
        if (piece.rangeDamageScale.Value == 0)
            piece.rangeDamageScale = 100;
        if (piece.magicDamageScale.Value == 0)
            piece.magicDamageScale = 100;
    }

    /// <summary>
    /// A written stat with a value other than 0 is taken as it is, without the rarity factor.
    /// Computed ones are rounded and are at least 1: plate boots of level 10 have 0.14 * 14 * 1.1 =
    /// 2.156, which a factor of 1.2 turns into 3.
    /// </summary>
    static void SetMainStats(EquipmentTemplate piece, float rarityFactor)
    {
        var writtenStats = piece.mainState;
        piece.mainState = [];
        foreach (var (stat, value) in MainStats(piece, piece.level.Value))
            piece.mainState.Add(writtenStats.Find(state => state.stateType == stat) is { fixedValue.Value: not 0 } writtenStat
                ? writtenStat
                : new() { stateType = stat, fixedValue = (int)MathF.Max(1, MathF.Round(value * rarityFactor)) });
        // Written stats that the slot does not compute would otherwise be lost, because the list
        // was rebuilt.
        piece.mainState.AddRange(writtenStats.Where(state => !piece.mainState.Exists(known => known.stateType == state.stateType)));
    }

    /// <summary>
    /// Returns values before rarity and rounding. The "is var" in the first case is always true and
    /// only names the attack: at level 10 with strength 1 it is 14, which gives 11.2 to 16.8. Slots
    /// without a formula return an empty array.
    /// </summary>
    static (StateType Stat, float Value)[] MainStats(EquipmentTemplate piece, int level) => piece.equipmentType switch
    {
        EquipmentType.MainHands when (7 + 0.7f * level) * weapons[(int)piece.weaponType].Strength is var attack =>
            [(StateType.MinAttack, 0.8f * attack), (StateType.MaxAttack, 1.2f * attack)],
        EquipmentType.SubHands => piece.subHandsType switch
        {
            SubHandsType.Shield => [(StateType.Defence, 0.22f * (4 + level)), (StateType.Block, 4 + 0.08f * level)],
            SubHandsType.Arrow => [(StateType.RangeAttack, 2 + 0.22f * level)],
            SubHandsType.MagicBook => [(StateType.MagicAttack, 2 + 0.22f * level)],
            _ => [(StateType.MeleeAttack, 2 + 0.22f * level)],
        },
        EquipmentType.Armor => [Defence(piece, 0.36f), (StateType.MaxHp, 15 + 4.5f * level)],
        EquipmentType.Hat => [Defence(piece, 0.18f), (StateType.MaxHp, 8 + 2.3f * level)],
        EquipmentType.Boots => [Defence(piece, 0.14f)],
        EquipmentType.Gloves or EquipmentType.Cloak => [Defence(piece, 0.12f)],
        EquipmentType.Belt => [(StateType.MaxHp, 12 + 3.8f * level), (StateType.HpRecover, 1 + level / 2f)],
        EquipmentType.Amulet => [(StateType.MaxHp, 8 + 2.3f * level)],
        EquipmentType.Ring or EquipmentType.Necklace => [(StateType.MaxAttack, 1 + 0.18f * level)],
        EquipmentType.Earring => [(StateType.MpRecover, 1 + level / 20f), (StateType.MaxMp, 10 + level)],
        _ => [],
    };

    /// <summary>
    /// The switch applies to the armor type alone, and its result is the last factor. Cloth armor
    /// of level 6 gets 0.36 * 10 * 0.9 = 3.24.
    /// </summary>
    static (StateType, float) Defence(EquipmentTemplate piece, float factor) => (StateType.Defence, factor * (4 + piece.level.Value) * piece.armorType switch
    {
        ArmorType.Plate => 1.1f,
        ArmorType.Cloth => 0.9f,
        _ => 1,
    });
}
