using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Social;

/// <summary>A kind of donation to the guild. It gives experience to the guild and coins to the member.</summary>
public sealed record GuildDonation(int Id, int Exp, int Coins, int TimesPerDay)
{
    /// <summary>Number of normal monsters of the role's level whose soul stones pay for a donation.</summary>
    const int PriceInMonsters = 100;
    const long PriceInGems = 10;

    public static readonly GuildDonation OfSoulStones = new(1, 100, 5, 3), OfGems = new(2, 300, 10, 1);

    /// <summary>Index of the item 公会币, the guild coin.</summary>
    public const int CoinItem = 783;

    public static GuildDonation? Find(int id) => id == OfSoulStones.Id ? OfSoulStones : id == OfGems.Id ? OfGems : null;

    /// <summary>Returns the price for a role. The price in soul stones rises with the role's level, the price in gems is fixed.</summary>
    public long Price(int level) =>
        this == OfGems ? PriceInGems : (long)Math.Round(PriceInMonsters * Rewards.SoulStonesPerMonster(Math.Min(level, LevelTable.LastCompletableLevel)));
}
