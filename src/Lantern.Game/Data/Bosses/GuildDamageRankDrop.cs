/*
 * Pairs a damage figure with guild exp and a flat drop.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class GuildDamageRankDrop
{
    public LongValue damage;
    public IntValue guildExp;
    [Flat] public DropDetail dropDetail = new();
}
