using Proto;

namespace Lantern.Rules.Items;

/// <summary>How pieces grow by forging, how likely that is, and what it takes to undo a failure. Client and server go by the same.</summary>
public sealed partial class ItemUtil
{
    /// <summary>Repairs reach up to so many levels above the safe one.</summary>
    public const int MostRepairLevels = 9;

    /// <summary>What a piece's main stats are multiplied with, by forge level.</summary>
    public static readonly float[] forgeScale = [1, 1.075f, 1.15f, 1.225f, 1.3f, 1.375f, 1.45f, 1.55f, 1.65f, 1.8f, 2, 2.2f, 2.4f, 2.6f, 2.8f, 3];

    /// <summary>The part of that which forging has added. Written out: a subtraction would round other values.</summary>
    public static readonly float[] addForgeScale = [0, 0.075f, 0.15f, 0.225f, 0.3f, 0.375f, 0.45f, 0.55f, 0.65f, 0.8f, 1, 1.2f, 1.4f, 1.6f, 1.8f, 2];

    /// <summary>Up to here forging always succeeds, by slot. What lies above counts as forge stars.</summary>
    public static readonly int[] safeForgeLevels = [6, 5, 3, 4, 3, 0, 0, 0, 0, 2, 0, 0, 0];

    /// <summary>The forge stones that one step takes, by slot.</summary>
    public static readonly int[] forgeNumber = [3, 3, 2, 2, 2, 1, 1, 1, 1, 2, 3, 3, 1];

    /// <summary>The chances of the first steps above the safe level; all further ones have the last.</summary>
    static readonly float[] riskyRates = [0.4f, 0.3f, 0.2f, 0.1f, 0.05f];

    const float HotForge = 0.05f;

    const int RepairStoneIndex = 792, FirstForgeStone = 5, ForgeStones = 7, LevelsAStone = 10;

    static readonly float[] repairCostsOfWeapons = [225, 450, 900, 1800, 3600, 10800];
    static readonly float[] repairCostsOfArmor = [112, 225, 450, 900, 1800, 5400];
    static readonly float[] repairCostsOfOthers = [56, 112, 225, 450, 900, 2700];
    static readonly int[] repairStones = [3, 3, 2, 2, 2, 1, 1, 1, 1, 2, 1, 1, 1];

    /// <summary>What a luck scroll is worth, for every ten levels of a piece.</summary>
    static readonly float[] scrollCosts = [90, 135, 270, 405, 540, 1080, 2160];

    /// <summary>The chance to get from this forge level to the next, without any help.</summary>
    static float GetForgeRate(EquipmentType slot, int forgeLevel) =>
        forgeLevel < safeForgeLevels[(int)slot] ? 1 : riskyRates[Math.Min(forgeLevel - safeForgeLevels[(int)slot], riskyRates.Length - 1)];

    /// <summary>The chance of the next step, as players read it and as the server rolls it. While the forge's fire is hot, all of them are better.</summary>
    public static double GetForgeChance(EquipmentType slot, int forgeLevel, bool hasLuckScroll, bool isHot = false)
    {
        var rate = GetForgeRate(slot, forgeLevel);
        return Math.Round(Math.Min(1, (hasLuckScroll ? 0.1f + 1.5f * rate : rate) + (isHot ? HotForge : 0)), 2);
    }

    /// <summary>Broken pieces wait for a repair, and the highest level ends it. Earrings are too fine for the anvil.</summary>
    public static bool CanForge(EquipmentTemplate piece, ItemData item) =>
        !item.IsBroken && piece.equipmentType != EquipmentType.Earring && piece.defaultForgeLevel.Value <= 0 && GetForgeMaterial(piece) is not null
        && item.ItemExtraValue >= 0 && item.ItemExtraValue < safeForgeLevels[(int)piece.equipmentType] + MostRepairLevels;

    /// <summary>The stone that forges pieces of such a level; none for those beyond all stones.</summary>
    public static ItemTemplate? GetForgeMaterial(EquipmentTemplate piece) =>
        piece.level.Value is > 0 and < ForgeStones * LevelsAStone and var level
            ? ScriptObjectManager.GetInstance().GetItemTemplate(FirstForgeStone + level / LevelsAStone)
            : null;

    /// <summary>What brings luck in forging pieces of such a level.</summary>
    public static ItemTemplate? GetLuckScroll(EquipmentTemplate piece) => ScriptObjectManager.GetInstance().GetItemTemplates()
        .Where(static item => item.craftSortType == CraftSortType.EnchantScrollForge).ElementAtOrDefault(piece.level.Value / LevelsAStone);

    /// <summary>The levels above the safe one; below it the number is negative.</summary>
    public int GetForgeStarNum(EquipmentTemplate equipmentTemplate, int forgeLevel) =>
        (equipmentTemplate.defaultForgeLevel.Value > 0
            ? equipmentTemplate.defaultForgeLevel.Value
            : forgeLevel) - safeForgeLevels[(int)equipmentTemplate.equipmentType];

    /// <summary>In gems, for a repair to so many levels above the safe one. So much forge experience makes the same level free.</summary>
    public long GetRepairGemCost(EquipmentTemplate equipmentTemplate, int repairLevel)
    {
        const float FurtherSteps = 1.5015014f;
        var (scrolls, pieces) = (0f, 0f);
        for (var step = 0; step < Math.Min(repairLevel, MostRepairLevels); step++)
        {
            var tries = step < 4 ? 1 / (0.15f + 1.5f * riskyRates[step]) : FurtherSteps;
            pieces = tries - 1 + pieces * tries;
            scrolls = tries + scrolls * tries;
        }
        var piece = GetPieceCost(equipmentTemplate);
        var scroll = scrollCosts[Math.Clamp(equipmentTemplate.level.Value / LevelsAStone, 0, scrollCosts.Length - 1)];
        return (long)MathF.Ceiling(scrolls * scroll + pieces * piece * 0.9f + piece * 0.9f);
    }

    /// <summary>In gems, or in as many repair stones: to the safe level, cheaper with another piece that is used up, or so many levels above it.</summary>
    public long GetRepairCost(EquipmentTemplate equipmentTemplate, int repairLevel, bool hasCopy) =>
        repairLevel > 0 ? GetRepairGemCost(equipmentTemplate, repairLevel)
        : hasCopy ? Math.Max(1, (long)(GetPieceCost(equipmentTemplate) * 0.25f))
        : (long)GetPieceCost(equipmentTemplate);

    public static ItemTemplate RepairStone => ScriptObjectManager.GetInstance().GetItemTemplate(RepairStoneIndex)!;

    /// <summary>Another one like it, carried and whole, can be used up in a repair.</summary>
    public static bool CanRepairWith(ItemData item, ItemData copy) =>
        copy is { IsBroken: false, IsLocked: false } && copy.ItemIndex == item.ItemIndex && copy.Id != item.Id;

    /// <summary>What paying with repair stones teaches a bound piece; gems teach what they are.</summary>
    public static long GetStoneRepairExp(long stones) => stones * 7 / 10;

    /// <summary>The forge level after a repair: so many above the safe one, and for a bound piece at least what it has learned.</summary>
    public int GetRepairedLevel(EquipmentTemplate equipmentTemplate, bool isBinding, int repairLevel, long forgeExp) => Math.Max(
        safeForgeLevels[(int)equipmentTemplate.equipmentType] + repairLevel, isBinding ? GetRepairForgeLevel(equipmentTemplate, forgeExp) : 0);

    /// <summary>Makes a piece what another one's forge experience allows. It has to be forged up to there anew.</summary>
    public void TakeForgeExp(EquipmentTemplate equipmentTemplate, ItemData item, long forgeExp) =>
        (item.ItemExtraValue, item.ItemExtraValue2, item.ForgeExp) = (0, GetRepairForgeLevel(equipmentTemplate, forgeExp), forgeExp);

    /// <summary>In gems, for two pieces that exchange their forge experience.</summary>
    public static long GetForgeExpTransferCost(long one, long other) => Math.Min(10_000, Math.Max(one, other) / 20);

    /// <summary>The pieces that can exchange it with this one.</summary>
    public static bool CanTransferForgeExp(ItemData item, EquipmentTemplate from, ItemData other) =>
        other is { IsBroken: false, IsBinding: true } && other.Id != item.Id && from.defaultForgeLevel.Value <= 0
            && (item.ForgeExp != 0 || other.ForgeExp != 0);

    /// <summary>The forge level that a repair can restore with the experience that the piece holds.</summary>
    public int GetRepairForgeLevel(EquipmentTemplate equipmentTemplate, long forgeExp)
    {
        var reached = 0;
        while (reached < MostRepairLevels && GetRepairGemCost(equipmentTemplate, reached + 1) <= forgeExp)
            reached++;
        return safeForgeLevels[(int)equipmentTemplate.equipmentType] + reached;
    }

    /// <summary>Whether it counts as a piece of that forge level: it is just there, or its experience would bring it that far.</summary>
    public bool IsForgedTo(EquipmentTemplate equipmentTemplate, int forgeLevel, long forgeExp, int required) =>
        forgeLevel == required || (forgeExp > 0 && GetRepairForgeLevel(equipmentTemplate, forgeExp) >= required);

    static float GetPieceCost(EquipmentTemplate piece)
    {
        var (slot, level, rarity) = (piece.equipmentType, piece.level.Value, Math.Clamp((int)piece.rarity, 0, (int)Rarity.Ancient));
        return RepairBaseValues(slot)[rarity] * (level * level) / 3600 + repairStones[(int)slot] * (float)((rarity + 1) * level);
    }

    static float[] RepairBaseValues(EquipmentType slot) => slot switch
    {
        EquipmentType.MainHands or EquipmentType.SubHands => repairCostsOfWeapons,
        EquipmentType.Hat or EquipmentType.Armor or EquipmentType.Boots or EquipmentType.Gloves => repairCostsOfArmor,
        _ => repairCostsOfOthers,
    };
}
