using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Social;

/// <summary>Something that members can do for their guild so many times a day, and what it brings: experience to the guild, coins to the giver.</summary>
public sealed record GuildDonation(int Number, int Exp, int Coins, int TimesADay)
{
    const int StonesOfMonsters = 100;
    const long Gems = 10;

    public static readonly GuildDonation OfSoulStones = new(1, 100, 5, 3), OfGems = new(2, 300, 10, 1);

    /// <summary>公会币.</summary>
    public const int CoinItem = 783;

    public static GuildDonation? Find(int number) => number == OfSoulStones.Number ? OfSoulStones : number == OfGems.Number ? OfGems : null;

    /// <summary>Soul stones as a role of that level earns them, or gems.</summary>
    public long Price(int level) =>
        this == OfGems ? Gems : (long)Math.Round(StonesOfMonsters * Rewards.SoulStones(Math.Min(level, LevelTable.LastLevel)));
}
