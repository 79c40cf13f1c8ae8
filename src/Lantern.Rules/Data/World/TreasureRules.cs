namespace Lantern.Rules.Data.World;

/// <summary>Rules of treasure boxes that client and server share.</summary>
public static class TreasureRules
{
    /// <summary>Item number of 藏宝图残片, the treasure map fragment. It drops in all places with treasure.</summary>
    public const int MapFragment = 906;

    /// <summary>Content of a box by its rarity, in percent.</summary>
    public static readonly IReadOnlyList<int> boxShares = [100, 140, 200, 280, 380, 600];

    /// <summary>The shares of another player's box that a robbery can try for, in percent.</summary>
    public static readonly IReadOnlyList<int> robberyShares = [2, 5, 10, 15, 25];

    /// <summary>Price of one more robbery in gems.</summary>
    public const int RobberyPrice = 25;

    /// <summary>Returns the content of a box in percent. <paramref name="bonus"/> is the bonus for the owner's hunter value, as a fraction.</summary>
    public static int BoxShare(int rarity, float bonus) => (int)MathF.Round(boxShares[rarity] * (1 + bonus));
}
