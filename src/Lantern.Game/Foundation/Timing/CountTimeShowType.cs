/*
 * Picks how a countdown label writes its remaining seconds: 3661 becomes 01:01:01, 61:01 or 3661.
 */
namespace Lantern.Game.Foundation.Timing;

public enum CountTimeShowType
{
    HourMinSecond,
    MinSecond,
    SecondOnly,
}
