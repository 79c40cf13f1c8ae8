/*
 * Maps each prize tier to its icon, colour, prize list and chance through extension methods, which
 * the draw dialogs share. In each switch the last arm serves B, and would also catch any tier
 * added to the enum.
 */
namespace Lantern.Game.Market;

/// <summary>Tiers of prizes, from the rarest to the most common.</summary>
public enum DrawTier
{
    S,
    A,
    B,
}

/// <summary>Icon, colour, prizes and chance of each tier.</summary>
public static class DrawTiers
{
    public static string Icon(this DrawTier tier) => tier switch { DrawTier.S => "lotus", DrawTier.A => "lantern-flame", _ => "sky-lantern" };

    public static Color Color(this DrawTier tier) =>
        ItemUtil.GetInstance().GetRarityColor(tier switch { DrawTier.S => Rarity.Ancient, DrawTier.A => Rarity.Epic, _ => Rarity.Rare });

    public static List<EditorGachaRewardItem> Prizes(this GachaTemplate gacha, DrawTier tier) =>
        tier switch { DrawTier.S => gacha.gachaRewardItemsS, DrawTier.A => gacha.gachaRewardItemsA, _ => gacha.gachaRewardItemsB };

    /// <summary>
    /// B takes what S and A leave: chances of 0.02 and 0.1 give it 0.88.
    /// </summary>
    public static float Chance(this GachaTemplate gacha, DrawTier tier) =>
        tier switch { DrawTier.S => gacha.chanceS.Value, DrawTier.A => gacha.chanceA.Value, _ => 1 - gacha.chanceS.Value - gacha.chanceA.Value };
}
