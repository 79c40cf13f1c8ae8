namespace Lantern.Game.Equipment;

/// <summary>How dialogs write enchanted skills.</summary>
static class EnchantTexts
{
    /// <summary>The place for a skill, with the levels that it can have there.</summary>
    public static string EmptySlot(int highestLevel) => $"[Lv.{(highestLevel > 1 ? "1~" : "")}{highestLevel} {Word("附魔槽")}]";
}
