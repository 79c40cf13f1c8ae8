/*
 * Turns single notes into samples. The methods share the signature of Voice, so a Track can play
 * its melodies with any of them. The plucked strings sound longer than the written note and ring
 * into the next one, while the flute receives the exact length and the previous pitch.
 */
namespace Lantern.Sounds;

/// <summary>The instruments of the music.</summary>
static class Voices
{
    /// <summary>
    /// Tracks rendered in parallel share these instruments. That works because Play keeps its
    /// changing state in local variables.
    /// </summary>
    static readonly StringInstrument guqinStrings = new() { Sustain = 4.5, PluckHardness = 0.6, PluckPoint = 0.22, Body = [160, 310, 520] };
    static readonly StringInstrument zhengStrings = new() { Sustain = 3.2, PluckHardness = 0.8, PluckPoint = 0.13, Body = [240, 480] };
    static readonly StringInstrument pipaStrings = new() { Sustain = 2.2, PluckHardness = 0.95, PluckPoint = 0.16, Body = [330, 620, 1100] };

    /// <summary>A guqin: a zither with deep, long notes, slides and vibrato.</summary>
    public static float[] Guqin(double frequency, double seconds, double previousFrequency, char ornament, Random random) =>
        guqinStrings.Play(frequency, seconds + 1.6, random, time =>
            (ornament == '~' ? -2 * Math.Clamp(1 - (time - 0.06) / 0.14, 0, 1) : 0)
            + (seconds > 0.9 ? 0.22 * Math.Sin(2 * Math.PI * 4.2 * time) * Math.Clamp((time - 0.3) / 0.3, 0, 1) * Math.Exp(-time / 1.2) : 0));

    /// <summary>A zheng: a bright zither.</summary>
    public static float[] Zheng(double frequency, double seconds, double previousFrequency, char ornament, Random random) =>
        zhengStrings.Play(frequency, seconds + 1.2, random, ornament == '~' ? time => -2 * Math.Clamp(1 - (time - 0.05) / 0.1, 0, 1) : null);

    /// <summary>A pipa: a lute with short, clear notes. Notes with the ornament '*' are repeated quickly.</summary>
    public static float[] Pipa(double frequency, double seconds, double previousFrequency, char ornament, Random random)
    {
        // Other ornaments, '~' included, are played as a plain note.
        if (ornament != '*')
            return pipaStrings.Play(frequency, seconds + 0.35, random);
        const double RepeatSeconds = 0.078;
        var sound = new float[(int)((seconds + 0.4) * Mix.Rate)];
        // Stopping half an interval early avoids a stroke right at the end: a note of 1 s gets 13
        // strokes, the last at 0.936 s.
        for (var at = 0.0; at < seconds - RepeatSeconds / 2; at += RepeatSeconds)
        {
            var pluck = pipaStrings.Play(frequency, RepeatSeconds + 0.25, random);
            // The first stroke is the accent. The others swell from 0.42 to about 0.62 in the
            // middle of the note and sink again, each varied by up to 10%.
            var gain = (float)((at == 0 ? 0.8 : 0.42 + 0.2 * Math.Sin(Math.PI * at / seconds)) * (0.9 + 0.2 * random.NextDouble()));
            // Each stroke starts up to 8 ms late and lasts 0.328 s, so it overlaps the following
            // ones and must be added, not assigned.
            for (int i = 0, position = (int)((at + 0.008 * random.NextDouble()) * Mix.Rate); i < pluck.Length && position < sound.Length; i++, position++)
                sound[position] += pluck[i] * gain;
        }
        return sound;
    }

    /// <summary>
    /// Rings for 3.3 s, three times its decay, however short the note is.
    /// </summary>
    public static float[] Bell(double frequency, double seconds, double previousFrequency, char ornament, Random random) => Percussion.Bell(frequency, 1.1);

    /// <summary>A xiao: a bamboo flute.</summary>
    public static float[] Xiao(double frequency, double seconds, double previousFrequency, char ornament, Random random) =>
        Flute.Play(frequency, seconds, random, previousFrequency);
}
