namespace Lantern.Game.Combat;

/// <summary>Stacks the numbers over a fighter: numbers that appear within 75 ms of each other start higher, so that none hides another.</summary>
struct NumberPile
{
    const int Moment = 75;

    /// <summary>Number of entries after which the pile starts again at the bottom.</summary>
    const int DamageNumberSplit = 12;

    long time;
    int count;

    /// <summary>Adds numbers to the pile and returns how many are below them.</summary>
    public int Put(long now, int number)
    {
        var below = now - time < Moment ? count : 0;
        time = now;
        count = (below + number) % DamageNumberSplit;
        return below;
    }
}
