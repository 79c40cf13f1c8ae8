namespace Lantern.Sounds;

/// <summary>
/// A plucked string: the shape that the finger gives it runs round and round, and loses its bright part first.
/// </summary>
sealed class StringInstrument
{
    /// <summary>Seconds until a note of 220 Hz has died away; deeper ones last longer.</summary>
    public double Sustain { get; init; } = 3;

    /// <summary>0 a soft fingertip, 1 a hard pick.</summary>
    public double Brightness { get; init; } = 0.5;

    /// <summary>Where the string is plucked, as a share of its length.</summary>
    public double PluckPoint { get; init; } = 0.18;

    /// <summary>Tones of the wooden body in Hz, that colour every note.</summary>
    public double[] Body { get; init; } = [];

    /// <param name="bend">Semitones from the note's pitch at a time in seconds: slides and vibrato.</param>
    public float[] Play(double frequency, double seconds, Random random, Func<double, double>? bend = null)
    {
        // Short strings would be dull at once if they lost as much in each round as long ones.
        var dullness = Math.Min(0.45, 270 / frequency);
        var sound = new float[(int)(seconds * Mix.Rate)];
        var line = new float[8192];
        var pluck = Pluck(frequency, random);
        var loss = Math.Pow(10, -3 / (frequency * Sustain * Math.Sqrt(220 / frequency)));
        for (var i = 0; i < sound.Length; i++)
        {
            var pitch = frequency * Math.Pow(2, (bend?.Invoke(i / (double)Mix.Rate) ?? 0) / 12);
            var delay = Mix.Rate / pitch - dullness;
            var moved = loss * ((1 - dullness) * Read(line, i - delay) + dullness * Read(line, i - delay - 1));
            line[i & 8191] = (float)(moved + (i < pluck.Length ? pluck[i] : 0));
            sound[i] = line[i & 8191];
        }
        AddBody(sound);
        Round(sound);
        return sound;
    }

    /// <summary>One round of the string: pulled aside at one point, rounded by the finger, with a little of its noise.</summary>
    double[] Pluck(double frequency, Random random)
    {
        var shape = new double[(int)(Mix.Rate / frequency)];
        var softness = Math.Min(1, (0.06 + 0.5 * Brightness * Brightness) * Math.Sqrt(frequency / 220));
        var (first, second) = (0.0, 0.0);
        for (var i = 0; i < shape.Length * 3; i++)
        {
            var place = i % shape.Length;
            var pulled = place < shape.Length * PluckPoint ? 1 - PluckPoint : -PluckPoint;
            first += (pulled + 0.3 * (random.NextDouble() - 0.5) - first) * softness;
            second += (first - second) * softness;
            shape[place] = second;
        }
        var mean = shape.Average();
        return [.. shape.Select(value => value - mean)];
    }

    /// <summary>Between the samples, on a smooth curve through the four around the place.</summary>
    static double Read(float[] line, double place)
    {
        var whole = (int)Math.Floor(place);
        var t = place - whole;
        double a = line[whole - 1 & 8191], b = line[whole & 8191], c = line[whole + 1 & 8191], d = line[whole + 2 & 8191];
        return b + 0.5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
    }

    void AddBody(float[] sound)
    {
        var dry = (float[])sound.Clone();
        foreach (var tone in Body)
        {
            var resonator = new Resonator(tone, tone / 6);
            for (var i = 0; i < sound.Length; i++)
                sound[i] += 0.5f * (float)resonator.Next(dry[i]);
        }
    }

    /// <summary>Neither the touch nor the end is a click.</summary>
    static void Round(float[] sound)
    {
        var rise = Mix.Rate / 700;
        var fall = Math.Min(sound.Length - rise, Mix.Rate / 8);
        for (var i = 0; i < rise; i++)
            sound[i] *= i / (float)rise;
        for (var i = 0; i < fall; i++)
            sound[^(i + 1)] *= i / (float)fall;
    }
}
