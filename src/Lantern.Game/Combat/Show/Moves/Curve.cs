namespace Lantern.Game.Combat.Show.Moves;

/// <summary>Values over time.</summary>
static class Curve
{
    /// <summary>The value at a time between keys, which stand in order; the way from one to the next starts and ends slowly.</summary>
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

    /// <summary>Drawn back until shortly before the blow, let go through it, and at rest again in the end.</summary>
    public static float Blow(float time, float back, float through) => At(time, (0, 0), (0.72f, back), (1.04f, through), (1.3f, through * 0.86f), (2, 0));

    /// <summary>Raised for the blow, held a moment, and at rest again in the end.</summary>
    public static float Hold(float time, float value) => At(time, (0, 0), (0.75f, value), (1.35f, value), (2, 0));

    /// <summary>A swing to and fro, so many times a second.</summary>
    public static float Swing(float seconds, float times, float shift = 0) => MathF.Sin((seconds * times + shift) * MathF.Tau);
}
