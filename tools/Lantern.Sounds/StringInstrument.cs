namespace Lantern.Sounds;

/// <summary>A plucked string (Karplus-Strong synthesis): its shape is repeated with every vibration and loses its high frequencies first.</summary>
sealed class StringInstrument
{
    /// <summary>Seconds until a note of 220 Hz has faded. Lower notes last longer.</summary>
    public double Sustain { get; init; } = 3;

    /// <summary>Hardness of the pluck, from 0 (soft fingertip) to 1 (hard pick).</summary>
    public double PluckHardness { get; init; } = 0.5;

    /// <summary>Point at which the string is plucked, as a fraction of its length.</summary>
    public double PluckPoint { get; init; } = 0.18;

    /// <summary>Resonances of the wooden body in Hz.</summary>
    public double[] Body { get; init; } = [];

    /// <param name="bend">Returns the deviation from the pitch in semitones at a time in seconds, for slides and vibrato.</param>
    public float[] Play(double frequency, double seconds, Random random, Func<double, double>? bend = null)
    {
        // The shape of high notes is repeated more often, so it must lose less of its high frequencies each time.
        var dullness = Math.Min(0.45, 270 / frequency);
        var sound = new float[(int)(seconds * Mix.Rate)];
        var delayLine = new float[8192];
        var pluck = Pluck(frequency, random);
        var remaining = Math.Pow(10, -3 / (frequency * Sustain * Math.Sqrt(220 / frequency)));
        for (var i = 0; i < sound.Length; i++)
        {
            var pitch = frequency * Math.Pow(2, (bend?.Invoke(i / (double)Mix.Rate) ?? 0) / 12);
            var delay = Mix.Rate / pitch - dullness;
            var repeated = remaining * ((1 - dullness) * Read(delayLine, i - delay) + dullness * Read(delayLine, i - delay - 1));
            delayLine[i & 8191] = (float)(repeated + (i < pluck.Length ? pluck[i] : 0));
            sound[i] = delayLine[i & 8191];
        }
        AddBody(sound);
        FadeEnds(sound);
        return sound;
    }

    /// <summary>Returns the initial shape of the string: pulled aside at one point, rounded by the finger, with some noise.</summary>
    double[] Pluck(double frequency, Random random)
    {
        var shape = new double[(int)(Mix.Rate / frequency)];
        var sharpness = Math.Min(1, (0.06 + 0.5 * PluckHardness * PluckHardness) * Math.Sqrt(frequency / 220));
        var (smoothedOnce, smoothedTwice) = (0.0, 0.0);
        for (var i = 0; i < shape.Length * 3; i++)
        {
            var position = i % shape.Length;
            var pulled = position < shape.Length * PluckPoint ? 1 - PluckPoint : -PluckPoint;
            smoothedOnce += (pulled + 0.3 * (random.NextDouble() - 0.5) - smoothedOnce) * sharpness;
            smoothedTwice += (smoothedOnce - smoothedTwice) * sharpness;
            shape[position] = smoothedTwice;
        }
        var mean = shape.Average();
        return [.. shape.Select(value => value - mean)];
    }

    /// <summary>Reads between two samples by cubic interpolation.</summary>
    static double Read(float[] delayLine, double position)
    {
        var whole = (int)Math.Floor(position);
        var t = position - whole;
        double a = delayLine[whole - 1 & 8191], b = delayLine[whole & 8191], c = delayLine[whole + 1 & 8191], d = delayLine[whole + 2 & 8191];
        return b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
    }

    void AddBody(float[] sound)
    {
        var withoutBody = (float[])sound.Clone();
        foreach (var tone in Body)
        {
            var resonator = new Resonator(tone, tone / 6);
            for (var i = 0; i < sound.Length; i++)
                sound[i] += 0.5f * (float)resonator.Next(withoutBody[i]);
        }
    }

    /// <summary>Fades the beginning and the end, so that neither is heard as a click.</summary>
    static void FadeEnds(float[] sound)
    {
        var rise = Mix.Rate / 700;
        var fall = Math.Min(sound.Length - rise, Mix.Rate / 8);
        for (var i = 0; i < rise; i++)
            sound[i] *= i / (float)rise;
        for (var i = 0; i < fall; i++)
            sound[^(i + 1)] *= i / (float)fall;
    }
}
