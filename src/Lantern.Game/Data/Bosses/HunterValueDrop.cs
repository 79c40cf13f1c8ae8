/*
 * Gives a drop to hunter values between a lower and an upper bound.
 */
using Lantern.Game.Data.Loading;

namespace Lantern.Game.Data.Bosses;

public sealed class HunterValueDrop
{
    [Short("from")] public IntValue minHunterValueRequire;
    [Short("to")] public IntValue maxHunterValueRequire;
    [Flat] public DropDetail dropDetail = new();
}
