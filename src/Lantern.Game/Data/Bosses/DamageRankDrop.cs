/*
 * Pairs a damage figure with a drop, nested rather than flat.
 */
namespace Lantern.Game.Data.Bosses;

public sealed class DamageRankDrop
{
    public LongValue damage;
    public DropDetail dropDetail = new();
}
