namespace Lantern.Sounds;

/// <summary>A bamboo flute: few overtones, some breath noise, and a vibrato on long notes.</summary>
static class Flute
{
    /// <param name="previousFrequency">Frequency from which the tone glides to the note; the same as that of the note if it isn't connected to another.</param>
    public static float[] Play(double frequency, double seconds, Random random, double previousFrequency)
    {
        var sound = new float[(int)((seconds + 0.12) * Mix.Rate)];
        var breath = new Resonator(frequency * 2, frequency * 1.2);
        var phase = 0.0;
        // Connected notes start faster, because the player doesn't blow again.
        var riseSeconds = previousFrequency == frequency ? 0.08 : 0.035;
        for (var i = 0; i < sound.Length; i++)
        {
            var time = i / (double)Mix.Rate;
            var vibratoStrength = Math.Clamp((time - 0.35) / 0.5, 0, 1);
            var vibrato = vibratoStrength * Math.Sin(2 * Math.PI * 4.8 * time);
            // A short glide from the previous note.
            var glide = Math.Exp(-time / 0.025) * Math.Log2(previousFrequency / frequency);
            phase += 2 * Math.PI * frequency * Math.Pow(2, glide + vibrato * 0.008) / Mix.Rate;
            var loudness = Math.Min(1, time / riseSeconds) * Math.Clamp((seconds + 0.12 - time) / 0.14, 0, 1) * (0.85
                + 0.15 * vibrato) * (1 - 0.25 * Math.Min(1, time / 3));
            var tone = Math.Sin(phase) + 0.22 * Math.Sin(2 * phase) + 0.1 * Math.Sin(3 * phase) + 0.03 * Math.Sin(4 * phase);
            var air = breath.Next(random.NextDouble() * 2 - 1) * (0.3 + 1.2 * Math.Exp(-time / 0.03));
            sound[i] = (float)(loudness * (0.7 * tone + air));
        }
        return sound;
    }
}
