namespace Lantern.Rules.Data.World;

/// <summary>Rules of treasure boxes that client and server share.</summary>
public static class TreasureRules
{
    /// <summary>Index of the item 藏宝图残片, the treasure map fragment. Treasure boxes can contain it.</summary>
    public const int MapFragment = 906;

    /// <summary>Amount of treasure in a box, by its rarity. 100 percent is the amount in a box of the lowest rarity.</summary>
    public static readonly IReadOnlyList<int> boxAmounts = [100, 140, 200, 280, 380, 600];

    /// <summary>The shares of another player's box that a robber can choose from, in percent.</summary>
    public static readonly IReadOnlyList<int> robberyShares = [2, 5, 10, 15, 25];

    /// <summary>Price of one more robbery in gems.</summary>
    public const int RobberyPrice = 25;

    /// <summary>Returns the amount of treasure in a box, in percent. <paramref name="bonus"/> is the fraction added for the owner's hunter value.</summary>
    public static int BoxAmount(int rarity, float bonus) => (int)MathF.Round(boxAmounts[rarity] * (1 + bonus));
}
