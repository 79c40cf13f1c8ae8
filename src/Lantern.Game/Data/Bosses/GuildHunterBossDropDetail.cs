/*
 * Holds the rewards of a guild hunter boss: exp, guild coins, and drop groups for all or at
 * random.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildHunterBossDropDetail
{
    public IntValue exp;
    [Short("guildCoins")] public IntValue guildCoinsNumber;
    public IntValue calculateHP;
    [Short("forAll")] public DropInfoValue[] allDropValues = [];
    [Short("random")] public DropInfoValue[] randomDropValues = [];
}
