namespace Lantern.Rules.Data.World;

/// <summary>What both ends know of the boxes that fill where treasure lies.</summary>
public static class TreasureRules
{
    /// <summary>藏宝图残片, found wherever there is treasure.</summary>
    public const int MapPiece = 906;

    /// <summary>What a box holds, in percent, by its rarity.</summary>
    public static readonly IReadOnlyList<int> boxShares = [100, 140, 200, 280, 380, 600];

    /// <summary>What one may try to take out of somebody else's, in percent.</summary>
    public static readonly IReadOnlyList<int> robberyShares = [2, 5, 10, 15, 25];

    /// <summary>One more robbery, in gems.</summary>
    public const int RobberyPrice = 25;

    /// <summary>What a box holds for somebody whose power adds such a share, in percent.</summary>
    public static int BoxShare(int rarity, float more) => (int)MathF.Round(boxShares[rarity] * (1 + more));
}
