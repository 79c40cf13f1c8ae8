using Proto;

namespace Lantern.Rules.Items;

/// <summary>Forging and repairs: chances, costs and results.</summary>
public sealed partial class ItemUtil
{
    /// <summary>Maximum number of forge levels above the safe level.</summary>
    public const int MaxLevelsAboveSafe = 9;

    /// <summary>Factor for the main stats, by forge level.</summary>
    public static readonly float[] forgeScale = [1, 1.075f, 1.15f, 1.225f, 1.3f, 1.375f, 1.45f, 1.55f, 1.65f, 1.8f, 2, 2.2f, 2.4f, 2.6f, 2.8f, 3];

    /// <summary>The part of <see cref="forgeScale"/> that forging adds. Not computed, because a subtraction would round differently.</summary>
    public static readonly float[] addForgeScale = [0, 0.075f, 0.15f, 0.225f, 0.3f, 0.375f, 0.45f, 0.55f, 0.65f, 0.8f, 1, 1.2f, 1.4f, 1.6f, 1.8f, 2];

    /// <summary>Forge levels up to which forging always succeeds, by slot. Each higher level counts as a forge star.</summary>
    public static readonly int[] safeForgeLevels = [6, 5, 3, 4, 3, 0, 0, 0, 0, 2, 0, 0, 0];

    /// <summary>Number of forge stones for one step, by slot.</summary>
    public static readonly int[] forgeNumber = [3, 3, 2, 2, 2, 1, 1, 1, 1, 2, 3, 3, 1];

    /// <summary>Chances of the steps above the safe level. The last one also applies to all further steps.</summary>
    static readonly float[] riskyRates = [0.4f, 0.3f, 0.2f, 0.1f, 0.05f];

    /// <summary>Added to every chance while the server event for forging runs.</summary>
    const float ForgeEventBonus = 0.05f;

    const int RepairStoneIndex = 792, FirstForgeStoneIndex = 5, ForgeStoneKinds = 7, LevelsPerStone = 10;

    static readonly float[] repairCostsOfWeapons = [225, 450, 900, 1800, 3600, 10800];
    static readonly float[] repairCostsOfArmor = [112, 225, 450, 900, 1800, 5400];
    static readonly float[] repairCostsOfAccessories = [56, 112, 225, 450, 900, 2700];
    static readonly int[] repairStoneFactors = [3, 3, 2, 2, 2, 1, 1, 1, 1, 2, 1, 1, 1];

    /// <summary>Value of a luck scroll in gems. The index is the level of the piece divided by ten.</summary>
    static readonly float[] scrollCosts = [90, 135, 270, 405, 540, 1080, 2160];

    /// <summary>Returns the chance to reach the next forge level without any bonus.</summary>
    static float GetForgeRate(EquipmentType slot, int forgeLevel) =>
        forgeLevel < safeForgeLevels[(int)slot] ? 1 : riskyRates[Math.Min(forgeLevel - safeForgeLevels[(int)slot], riskyRates.Length - 1)];

    /// <summary>
    /// Returns the chance to reach the next forge level, from 0 to 1 and rounded to whole percents. The server uses the same chance that players
    /// see.
    /// </summary>
    public static double GetForgeChance(EquipmentType slot, int forgeLevel, bool hasLuckScroll, bool hasForgeEvent = false)
    {
        var rate = GetForgeRate(slot, forgeLevel);
        return Math.Round(Math.Min(1, (hasLuckScroll ? 0.1f + 1.5f * rate : rate) + (hasForgeEvent ? ForgeEventBonus : 0)), 2);
    }

    /// <summary>Returns whether the piece can be forged. Broken pieces must be repaired first, and earrings can never be forged.</summary>
    public static bool CanForge(EquipmentTemplate piece, ItemData item) =>
        !item.IsBroken && piece.equipmentType != EquipmentType.Earring && piece.defaultForgeLevel.Value <= 0 && FindForgeStone(piece) is not null
        && item.ItemExtraValue >= 0 && item.ItemExtraValue < safeForgeLevels[(int)piece.equipmentType] + MaxLevelsAboveSafe;

    /// <summary>Returns the stone for forging pieces of this level, or null if there is none.</summary>
    public static ItemTemplate? FindForgeStone(EquipmentTemplate piece) =>
        piece.level.Value is > 0 and < ForgeStoneKinds * LevelsPerStone and var level
            ? ScriptObjectManager.GetInstance().GetItemTemplate(FirstForgeStoneIndex + level / LevelsPerStone)
            : null;

    /// <summary>Returns the luck scroll for pieces of this level, or null if there is none.</summary>
    public static ItemTemplate? FindLuckScroll(EquipmentTemplate piece) => ScriptObjectManager.GetInstance().GetItemTemplates()
        .Where(static item => item.craftSortType == CraftSortType.EnchantScrollForge).ElementAtOrDefault(piece.level.Value / LevelsPerStone);

    /// <summary>Returns the number of forge levels above the safe level. Negative if the piece is below it.</summary>
    public int GetForgeStarNum(EquipmentTemplate equipmentTemplate, int forgeLevel) =>
        (equipmentTemplate.defaultForgeLevel.Value > 0
            ? equipmentTemplate.defaultForgeLevel.Value
            : forgeLevel) - safeForgeLevels[(int)equipmentTemplate.equipmentType];

    /// <summary>
    /// Returns the price in gems for a repair to a number of levels above the safe one. If a bound piece has at least this much forge experience,
    /// even the cheapest repair restores the same level.
    /// </summary>
    public long GetRepairGemCost(EquipmentTemplate equipmentTemplate, int repairLevel)
    {
        const float TriesOfFurtherSteps = 1.5015014f;
        // Estimates how many luck scrolls and pieces it takes to forge to this level.
        var (scrolls, pieces) = (0f, 0f);
        for (var step = 0; step < Math.Min(repairLevel, MaxLevelsAboveSafe); step++)
        {
            var tries = step < 4 ? 1 / (0.15f + 1.5f * riskyRates[step]) : TriesOfFurtherSteps;
            pieces = tries - 1 + pieces * tries;
            scrolls = tries + scrolls * tries;
        }
        var piece = GetPieceCost(equipmentTemplate);
        var scroll = scrollCosts[Math.Clamp(equipmentTemplate.level.Value / LevelsPerStone, 0, scrollCosts.Length - 1)];
        return (long)MathF.Ceiling(scrolls * scroll + pieces * piece * 0.9f + piece * 0.9f);
    }

    /// <summary>
    /// Returns the price of a repair in gems. A repair to the safe level can cost as many repair stones instead, and is cheaper if another
    /// piece of the same kind is used up.
    /// </summary>
    public long GetRepairCost(EquipmentTemplate equipmentTemplate, int repairLevel, bool hasCopy) =>
        repairLevel > 0 ? GetRepairGemCost(equipmentTemplate, repairLevel)
        : hasCopy ? Math.Max(1, (long)(GetPieceCost(equipmentTemplate) * 0.25f))
        : (long)GetPieceCost(equipmentTemplate);

    public static ItemTemplate RepairStone => ScriptObjectManager.GetInstance().GetItemTemplate(RepairStoneIndex)!;

    /// <summary>Returns whether the repair of an item can use up the other one: an intact, unlocked piece of the same kind.</summary>
    public static bool CanRepairWith(ItemData item, ItemData copy) =>
        copy is { IsBroken: false, IsLocked: false } && copy.ItemIndex == item.ItemIndex && copy.Id != item.Id;

    /// <summary>
    /// Returns the forge experience that a bound piece gains from a repair paid in stones. A repair paid in gems gives as much as it costs.
    /// </summary>
    public static long GetStoneRepairExp(long stones) => stones * 7 / 10;

    /// <summary>Returns the forge level after a repair. For a bound piece it is at least the level that its forge experience allows.</summary>
    public int GetRepairedLevel(EquipmentTemplate equipmentTemplate, bool isBinding, int repairLevel, long forgeExp) => Math.Max(
        safeForgeLevels[(int)equipmentTemplate.equipmentType] + repairLevel, isBinding ? GetRepairForgeLevel(equipmentTemplate, forgeExp) : 0);

    /// <summary>Replaces the forge experience of a piece. Its highest level then follows from the experience, and its current level is 0.</summary>
    public void SetForgeExp(EquipmentTemplate equipmentTemplate, ItemData item, long forgeExp) =>
        (item.ItemExtraValue, item.ItemExtraValue2, item.ForgeExp) = (0, GetRepairForgeLevel(equipmentTemplate, forgeExp), forgeExp);

    /// <summary>Returns the price in gems for exchanging the forge experience of two pieces.</summary>
    public static long GetForgeExpTransferCost(long one, long other) => Math.Min(10_000, Math.Max(one, other) / 20);

    /// <summary>Returns whether the two pieces can exchange their forge experience.</summary>
    public static bool CanTransferForgeExp(ItemData item, EquipmentTemplate otherTemplate, ItemData other) =>
        other is { IsBroken: false, IsBinding: true } && other.Id != item.Id && otherTemplate.defaultForgeLevel.Value <= 0
            && (item.ForgeExp != 0 || other.ForgeExp != 0);

    /// <summary>Returns the forge level that a repair can restore with the given forge experience.</summary>
    public int GetRepairForgeLevel(EquipmentTemplate equipmentTemplate, long forgeExp)
    {
        var reached = 0;
        while (reached < MaxLevelsAboveSafe && GetRepairGemCost(equipmentTemplate, reached + 1) <= forgeExp)
            reached++;
        return safeForgeLevels[(int)equipmentTemplate.equipmentType] + reached;
    }

    /// <summary>Returns whether the piece counts as forged to the required level: it has exactly this level, or enough forge experience for it.</summary>
    public bool IsForgedTo(EquipmentTemplate equipmentTemplate, int forgeLevel, long forgeExp, int required) =>
        forgeLevel == required || (forgeExp > 0 && GetRepairForgeLevel(equipmentTemplate, forgeExp) >= required);

    static float GetPieceCost(EquipmentTemplate piece)
    {
        var (slot, level, rarity) = (piece.equipmentType, piece.level.Value, Math.Clamp((int)piece.rarity, 0, (int)Rarity.Ancient));
        return RepairBaseValues(slot)[rarity] * (level * level) / 3600 + repairStoneFactors[(int)slot] * (float)((rarity + 1) * level);
    }

    static float[] RepairBaseValues(EquipmentType slot) => slot switch
    {
        EquipmentType.MainHands or EquipmentType.SubHands => repairCostsOfWeapons,
        EquipmentType.Hat or EquipmentType.Armor or EquipmentType.Boots or EquipmentType.Gloves => repairCostsOfArmor,
        _ => repairCostsOfAccessories,
    };
}
