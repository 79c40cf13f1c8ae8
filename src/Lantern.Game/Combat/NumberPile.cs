namespace Lantern.Game.Combat;

/// <summary>Stacks the numbers over a fighter: numbers that appear within 75 ms of each other start higher, so that they don't hide each other.</summary>
struct NumberPile
{
    const int Interval = 75;

    /// <summary>After this many numbers, the pile starts again at the bottom.</summary>
    const int Capacity = 12;

    long latestTime;
    int count;

    /// <summary>Adds this many numbers to the pile and returns how many are below them.</summary>
    public int Add(long now, int addedCount)
    {
        var below = now - latestTime < Interval ? count : 0;
        latestTime = now;
        count = (below + addedCount) % Capacity;
        return below;
    }
}
