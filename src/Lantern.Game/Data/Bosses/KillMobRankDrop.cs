/*
 * Gives a drop to a span of kill ranks.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class KillMobRankDrop
{
    /// <summary>
    /// The short name from fills maxRank and to fills minRank, the reverse of HunterValueDrop,
    /// because a better rank is a smaller number.
    /// </summary>
    [Short("from")] public IntValue maxRank;
    [Short("to")] public IntValue minRank;
    [Flat] public DropDetail dropDetail = new();
}
