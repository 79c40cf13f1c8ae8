namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Values that change over time, from which movements are built.</summary>
static class Curve
{
    /// <summary>Returns the value at a time between keys, which must be sorted by time. The change between two keys starts and ends slowly.</summary>
    public static float At(float time, params ReadOnlySpan<(float Time, float Value)> keys)
    {
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time >= keys[i].Time)
                continue;
            var t = (time - keys[i - 1].Time) / (keys[i].Time - keys[i - 1].Time);
            return float.Lerp(keys[i - 1].Value, keys[i].Value, t * t * (3 - 2 * t));
        }
        return keys[^1].Value;
    }

    /// <summary>
    /// Returns a value for a blow: it changes from 0 to <paramref name="back"/> until shortly before the hit, then fast to
    /// <paramref name="through"/>, and returns to 0 at the end.
    /// </summary>
    public static float Blow(float time, float back, float through) => At(time, (0, 0), (0.72f, back), (1.04f, through), (1.3f, through * 0.86f), (2, 0));

    /// <summary>Returns a value that rises until shortly before the hit, stays until shortly after it, and returns to 0 at the end.</summary>
    public static float Hold(float time, float value) => At(time, (0, 0), (0.75f, value), (1.35f, value), (2, 0));

    /// <summary>Returns the value of a sine wave, from -1 to 1. The shift is a share of a period.</summary>
    public static float Swing(float seconds, float perSecond, float shift = 0) => MathF.Sin((seconds * perSecond + shift) * MathF.Tau);
}
