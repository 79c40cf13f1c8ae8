namespace Lantern.Game.Combat;

/// <summary>Numbers over a fighter that follow each other within a moment climb, so that none hides another.</summary>
struct NumberPile
{
    const int Moment = 75;

    /// <summary>After so many the pile begins anew.</summary>
    const int DamageNumberSplit = 12;

    long time;
    int count;

    /// <summary>How many lie below those that are put on now.</summary>
    public int Put(long now, int number)
    {
        var below = now - time < Moment ? count : 0;
        time = now;
        count = (below + number) % DamageNumberSplit;
        return below;
    }
}
