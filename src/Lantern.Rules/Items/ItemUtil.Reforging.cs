using Proto;

namespace Lantern.Rules.Items;

/// <summary>What it takes to draw the rolled stats of a piece anew, and how likely each of them is.</summary>
public sealed partial class ItemUtil
{
    const int ReforgeStoneIndex = 793;

    /// <summary>In place of each stone that is missing.</summary>
    public const int GemsAReforgeStone = 10;

    public static ItemTemplate ReforgeStone => ScriptObjectManager.GetInstance().GetItemTemplate(ReforgeStoneIndex)!;

    /// <summary>In stones. Pieces that could still be traded cost more.</summary>
    public static int GetReforgeCost(EquipmentTemplate equipmentTemplate, bool isBinding) =>
        Math.Max(1, isBinding || equipmentTemplate.cantTrade ? equipmentTemplate.bindingReforgeCost.Value : equipmentTemplate.reforgeCost.Value);

    /// <summary>Only what has been found out can be drawn anew.</summary>
    public static bool CanReforge(EquipmentTemplate equipmentTemplate, int itemParam, bool isBroken) =>
        equipmentTemplate.IsRolled && itemParam >= 0 && !isBroken;

    /// <summary>
    /// Makes a piece one of another kind. How it was forged and enchanted stays. What was rolled does where both roll alike, else it has to
    /// be found out.
    /// </summary>
    public static void Transfer(ItemData item, EquipmentTemplate from, EquipmentTemplate to)
    {
        item.ItemIndex = to.index.Value;
        if (to.IsRolled && (!from.IsRolled || (from.randomStateTemplate is null) != (to.randomStateTemplate is null)))
            item.ItemParam = -1;
    }

    /// <summary>How likely a stat that can be so much higher than its least value is that much higher.</summary>
    public static float RateTest(int maxValue, int targetValue) =>
        targetValue < 0 || targetValue > maxValue ? 0 : (2f * (maxValue - targetValue) + 1) / ((maxValue + 1f) * (maxValue + 1f));
}
