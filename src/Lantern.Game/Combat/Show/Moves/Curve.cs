namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Values that change over time, from which movements are built.</summary>
static class Curve
{
    /// <summary>Returns the value at a time. It changes smoothly from one key to the next; the keys must be sorted by time.</summary>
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
    /// Returns a value for an attack, which hits at phase 1 and ends at 2. It changes from 0 to <paramref name="back"/> to gain momentum, then fast to
    /// <paramref name="through"/>, which it reaches just after the hit, and returns to 0 at the end.
    /// </summary>
    public static float Blow(float phase, float back, float through) => At(phase, (0, 0), (0.72f, back), (1.04f, through), (1.3f, through * 0.86f), (2, 0));

    /// <summary>Returns a value for an action: from 0 it reaches the given one before the hit at phase 1, and returns to 0 until the end at 2.</summary>
    public static float Hold(float phase, float value) => At(phase, (0, 0), (0.75f, value), (1.35f, value), (2, 0));

    /// <summary>
    /// Returns the value of a sine wave, from -1 to 1. Its frequency is the number of waves per unit of time, such as a second or a stride, and its shift a
    /// share of a wave.
    /// </summary>
    public static float Swing(float time, float frequency, float shift = 0) => MathF.Sin((time * frequency + shift) * MathF.Tau);
}
