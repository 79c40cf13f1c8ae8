namespace Lantern.Game.World;

/// <summary>How a treasure box looks: open as long as it fills the air with dust, then shut and ready. The rare ones glow.</summary>
static class TreasureBox
{
    public static void ShowBox(this ItemSlot slot, int rarity, bool isReady)
    {
        slot.Show(Icons.Get(isReady ? "locked-chest" : "open-treasure-chest"), ItemUtil.GetInstance().GetRarityColor((Rarity)rarity));
        slot.Glows = rarity > (int)Rarity.SuperRare;
    }
}
