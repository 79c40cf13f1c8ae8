namespace Lantern.Game.Foundation.Timing;

/// <summary>
/// With a server far away, what a tap has moved stays in sight for a moment: the second of two quick taps would ask for what isn't there
/// any more.
/// </summary>
public struct LastTap
{
    object? thing;
    double at;

    /// <summary>Whether the last one was on the same thing, just now.</summary>
    public bool IsRepeated(object thing)
    {
        var now = App.Current.Clock.RealSeconds;
        if (this.thing == thing && now - at < TimeToRead)
            return true;
        (this.thing, at) = (thing, now);
        return false;
    }
}
