namespace Lantern.Sounds;

/// <summary>Percussion and noises. Frequencies are in Hz. Each decay is a time constant in seconds.</summary>
static class Percussion
{
    public static float[] Woodblock(double frequency = 900) =>
        Struck(0.16, 0, (frequency, 0.035, 1), (frequency * 1.53, 0.022, 0.5), (frequency * 2.61, 0.012, 0.25), (frequency * 0.42, 0.02, 0.3));

    /// <summary>A barrel drum. Its tone falls a little at the beginning.</summary>
    public static float[] Drum(double frequency = 110, double decay = 0.16) => Struck(decay * 4, 0.35,
        (frequency, decay, 1), (frequency * 1.59, decay * 0.6, 0.45), (frequency * 2.14, decay * 0.4, 0.25), (frequency * 2.92, decay * 0.25, 0.15));

    public static float[] Gong(double frequency = 130, double decay = 1.4) => Struck(decay * 3, 0.012,
        (frequency, decay, 1), (frequency * 1.007, decay, 0.6), (frequency * 1.52, decay * 0.7, 0.5), (frequency * 2.03, decay * 0.6, 0.5),
        (frequency * 2.045, decay * 0.6, 0.35), (frequency * 2.74, decay * 0.4, 0.3), (frequency * 3.41, decay * 0.3, 0.2),
        (frequency * 4.26, decay * 0.2, 0.12));

    /// <summary>A small gong whose tone rises after the stroke.</summary>
    public static float[] SmallGong() => Struck(0.9, -0.13, 0.07,
        (590, 0.3, 1), (590 * 1.012, 0.3, 0.5), (590 * 1.51, 0.18, 0.4), (590 * 2.24, 0.15, 0.35), (590 * 3.08, 0.09, 0.2));

    /// <summary>A small bronze bell.</summary>
    public static float[] Bell(double frequency, double decay = 0.5) => Struck(decay * 3, 0,
        (frequency, decay, 1), (frequency * 1.003, decay, 0.4), (frequency * 2.4, decay * 0.4, 0.25), (frequency * 4.1, decay * 0.15, 0.08));

    /// <summary>Noise that glides from one frequency to another while it swells and fades.</summary>
    /// <param name="swell">Share of the duration after which the noise is loudest.</param>
    /// <param name="relativeWidth">Width of the noise band, as a share of its frequency.</param>
    public static float[] Air(double seconds, double from, double to, Random random, double swell = 0.3, double relativeWidth = 0.8)
    {
        var sound = new float[(int)(seconds * Mix.Rate)];
        var filter = new Resonator(from, from * relativeWidth);
        for (var i = 0; i < sound.Length; i++)
        {
            var t = i / (double)sound.Length;
            filter.Frequency = from * Math.Pow(to / from, t);
            filter.Width = filter.Frequency * relativeWidth;
            var loudness = t < swell ? t / swell : (1 - t) / (1 - swell);
            sound[i] = (float)(loudness * loudness * filter.Next(random.NextDouble() * 2 - 1));
        }
        return sound;
    }

    /// <summary>The rustle of thin paper: many small crackles.</summary>
    public static float[] Paper(double seconds, Random random)
    {
        var sound = new float[(int)(seconds * Mix.Rate)];
        for (var crackle = 0; crackle < seconds * 70; crackle++)
        {
            var progress = random.NextDouble();
            var crackleSound = Air(0.012 + 0.03 * random.NextDouble(), 1500 + 2500 * random.NextDouble(), 1200, random, 0.1);
            var gain = (float)(random.NextDouble() * random.NextDouble() * Math.Sin(Math.PI * progress));
            for (int i = 0, position = (int)(progress * sound.Length); i < crackleSound.Length && position < sound.Length; i++, position++)
                sound[position] += crackleSound[i] * gain;
        }
        return sound;
    }

    static float[] Struck(double seconds, double drop, params ReadOnlySpan<(double Frequency, double Decay, double Gain)> tones) =>
        Struck(seconds, drop, 0.02, tones);

    /// <param name="drop">How much higher the tone is at the beginning, as a fraction of its frequency. Negative = lower.</param>
    /// <param name="settling">Time constant in seconds with which this difference fades.</param>
    static float[] Struck(double seconds, double drop, double settling, params ReadOnlySpan<(double Frequency, double Decay, double Gain)> tones)
    {
        var sound = new float[(int)(seconds * Mix.Rate)];
        foreach (var (frequency, decay, gain) in tones)
        {
            var phase = 0.0;
            for (var i = 0; i < sound.Length; i++)
            {
                var time = i / (double)Mix.Rate;
                phase += 2 * Math.PI * frequency * (1 + drop * Math.Exp(-time / settling)) / Mix.Rate;
                sound[i] += (float)(gain * Math.Exp(-time / decay) * Math.Sin(phase));
            }
        }
        return sound;
    }
}
