/*
 * Pairs a point of raid progress with the drop earned there.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class ProgressDrop
{
    public IntValue progress;
    [Flat] public DropDetail dropDetail = new();
}
