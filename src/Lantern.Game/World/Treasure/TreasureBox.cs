using Proto;

namespace Lantern.Game.World;

/// <summary>The look of a treasure box: open until it can be claimed, then closed. Rare ones glow.</summary>
static class TreasureBox
{
    /// <summary>Values from here on stand for unknown contents. Lower values are hundredths of a percent.</summary>
    const int MinUnknownValue = 1_000_032;

    public static string ShareText(MapCompleteBoxValue box) => box.Value < MinUnknownValue ? $"{box.Value / 100}%" : "";

    public static void ShowBox(this ItemSlot slot, int rarity, bool isReady)
    {
        slot.Show(Icons.Get(isReady ? "locked-chest" : "open-treasure-chest"), ItemUtil.GetInstance().GetRarityColor((Rarity)rarity));
        slot.Glows = rarity > (int)Rarity.SuperRare;
    }
}
