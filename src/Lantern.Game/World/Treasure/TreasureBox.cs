using Proto;

namespace Lantern.Game.World;

/// <summary>How a treasure box looks: open as long as it fills the air with dust, then shut and ready. The rare ones glow.</summary>
static class TreasureBox
{
    /// <summary>From here on nobody knows how much is in somebody else's.</summary>
    const int Unknown = 1_000_032;

    public static string ShareIn(MapCompleteBoxValue box) => box.Value < Unknown ? $"{box.Value / 100}%" : "";

    public static void ShowBox(this ItemSlot slot, int rarity, bool isReady)
    {
        slot.Show(Icons.Get(isReady ? "locked-chest" : "open-treasure-chest"), ItemUtil.GetInstance().GetRarityColor((Rarity)rarity));
        slot.Glows = rarity > (int)Rarity.SuperRare;
    }
}
