using Proto;

namespace Lantern.Rules.Items;

/// <summary>Reforging: the cost of rolling the stats of a piece again, and their probabilities.</summary>
public sealed partial class ItemUtil
{
    const int ReforgeStoneIndex = 793;

    /// <summary>Price in gems of each reforge stone that the player lacks.</summary>
    public const int GemsPerReforgeStone = 10;

    public static ItemTemplate ReforgeStone => ScriptObjectManager.GetInstance().GetItemTemplate(ReforgeStoneIndex)!;

    /// <summary>Returns the number of reforge stones for one roll. Pieces that can still be traded have a price of their own.</summary>
    public static int GetReforgeCost(EquipmentTemplate equipmentTemplate, bool isBinding) =>
        Math.Max(1, isBinding || equipmentTemplate.cantTrade ? equipmentTemplate.bindingReforgeCost.Value : equipmentTemplate.reforgeCost.Value);

    /// <summary>Returns whether the piece can be reforged. It must be identified.</summary>
    public static bool CanReforge(EquipmentTemplate equipmentTemplate, int itemParam, bool isBroken) =>
        equipmentTemplate.HasRolledStats && itemParam >= 0 && !isBroken;

    /// <summary>
    /// Turns a piece into one of another kind. It keeps its forge level and enchantment, and also its rolled stats if both kinds pack them in the
    /// same way. Otherwise it must be identified again.
    /// </summary>
    public static void ChangeKind(ItemData item, EquipmentTemplate from, EquipmentTemplate to)
    {
        item.ItemIndex = to.index.Value;
        if (to.HasRolledStats && (!from.HasRolledStats || (from.randomStateTemplate is null) != (to.randomStateTemplate is null)))
            item.ItemParam = -1;
    }

    /// <summary>
    /// Returns the probability that a rolled stat is exactly <paramref name="targetValue"/> above its minimum, if <paramref name="maxValue"/> is
    /// the highest possible difference.
    /// </summary>
    public static float RateTest(int maxValue, int targetValue) =>
        targetValue < 0 || targetValue > maxValue ? 0 : (2f * (maxValue - targetValue) + 1) / ((maxValue + 1f) * (maxValue + 1f));
}
