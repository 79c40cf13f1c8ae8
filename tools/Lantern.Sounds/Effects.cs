/*
 * Builds the short sounds of the game from synthesized drums, bells, plucks, flute notes and
 * noise. Each entry of All pairs a name with a function that calls Make, so nothing is computed
 * until that function runs. Make creates an empty mix and a random generator, lets the entry add
 * its layers, and finishes the result with reverb and a set loudness. Entries share no state, so
 * one can be changed without altering the others.
 */
namespace Lantern.Sounds;

/// <summary>The short sounds. None is longer than three quarters of a second.</summary>
static class Effects
{
    /// <summary>
    /// In each Add, the number after the sound is its start in seconds and the last one its
    /// strength relative to the other layers. The strengths only set the balance, as the second
    /// argument of Make decides how loud the whole is: from -26 for the tap, which is heard often,
    /// to -15 for the critical hit.
    /// </summary>
    public static readonly GameSound[] All =
    [
        // Results of an attack
        new("hit", () => Make(0.24, -19, (mix, random) => mix
            .Add(Percussion.Drum(150, 0.05), 0, 0.9).Add(Percussion.Woodblock(520), 0, 0.4).Add(Percussion.Air(0.07, 1800, 500, random, 0.05), 0, 0.5))),
        new("critical", () => Make(0.45, -15, (mix, random) => mix
            .Add(Percussion.Drum(95, 0.11)).Add(Percussion.Woodblock(700), 0, 0.5).Add(Pluck(293.66, 0.4, random), 0.012, 0.7)
            .Add(Percussion.Air(0.12, 2600, 500, random, 0.05), 0, 0.7))),
        new("block", () => Make(0.3, -20, (mix, _) => mix
            .Add(Percussion.Woodblock(640), 0, 0.7).Add(Percussion.Gong(587.33, 0.09), 0, 0.7))),
        new("miss", () => Make(0.26, -24, (mix, random) => mix.Add(Percussion.Air(0.22, 900, 350, random, 0.2, 0.4)))),

        // The curtain, views and buttons
        new("curtain", () => Make(0.74, -17, (mix, random) => mix
            .Add(Percussion.Gong(116, 0.42), 0, 0.6).Add(Percussion.Drum(72, 0.14), 0, 0.6).Add(Percussion.Air(0.6, 350, 1100, random, 0.5, 0.6), 0.02, 0.5))),
        new("open", () => Make(0.42, -21, (mix, random) => mix
            .Add(Percussion.Paper(0.18, random), 0, 1).Add(Pluck(440, 0.36, random), 0.02, 0.7).Add(Pluck(660, 0.3, random), 0.085, 0.8))),
        new("close", () => Make(0.34, -22, (mix, random) => mix
            .Add(Percussion.Paper(0.12, random), 0, 0.7).Add(Pluck(495, 0.28, random), 0.01, 0.7).Add(Pluck(330, 0.26, random), 0.07, 0.8))),
        new("press", () => Make(0.14, -23, (mix, _) => mix.Add(Percussion.Woodblock(560)).Add(Percussion.Woodblock(330), 0.002, 0.5))),
        new("tap", () => Make(0.1, -26, (mix, _) => mix.Add(Percussion.Woodblock(440)))),
        new("refuse", () => Make(0.28, -21, (mix, _) => mix.Add(Percussion.Woodblock(300)).Add(Percussion.Woodblock(250), 0.11, 0.9))),

        // Things used and gained
        new("use", () => Make(0.5, -20, (mix, random) => mix
            .Add(Percussion.Woodblock(480), 0, 0.5).Add(Pluck(440, 0.4, random), 0.03, 0.7).Add(Pluck(587.33, 0.4, random), 0.09, 0.7)
            .Add(Percussion.Bell(880, 0.16), 0.15, 0.3))),
        new("coin", () => Make(0.4, -22, (mix, _) => mix.Add(Percussion.Bell(1174.66, 0.09), 0, 0.7).Add(Percussion.Bell(1567.98, 0.13), 0.07, 0.6))),
        new("shine", () => Make(0.7, -18, (mix, random) =>
        {
            // The four bells rise in pitch and start 0.07 seconds apart, the last at 0.21. Their
            // strength grows from 0.35 to 0.53, so the run leads up to the highest one.
            double[] tones = [880, 1174.66, 1318.51, 1760];
            for (var i = 0; i < tones.Length; i++)
                mix.Add(Percussion.Bell(tones[i], 0.16 + 0.03 * i), 0.07 * i, 0.35 + 0.06 * i);
            mix.Add(Pluck(440, 0.6, random), 0, 0.5).Add(Percussion.Air(0.4, 1400, 3800, random, 0.2, 0.4), 0, 0.25);
        })),
        new("level-up", () => Make(0.74, -16, (mix, random) =>
        {
            // Five plucks start 0.06 seconds apart and grow from 0.6 to 0.92 in strength. The last
            // starts at 0.24 seconds, and the bell follows at 0.25 to crown it; if the number of
            // tones or their spacing changes, the bell must move too.
            double[] tones = [293.66, 330, 440, 495, 587.33];
            for (var i = 0; i < tones.Length; i++)
                mix.Add(Pluck(tones[i], 0.7, random), 0.06 * i, 0.6 + 0.08 * i);
            mix.Add(Percussion.Bell(1174.66, 0.2), 0.25, 0.25).Add(Percussion.Drum(98, 0.12), 0, 0.4);
        })),

        // Skills
        new("slash", () => Make(0.32, -18, (mix, random) => mix
            .Add(Percussion.Air(0.2, 2600, 800, random, 0.03, 0.5)).Add(Percussion.Bell(1760, 0.07), 0, 0.3).Add(Percussion.Bell(2640, 0.05), 0, 0.2))),
        new("arrow", () => Make(0.34, -18, (mix, random) => mix
            .Add(Pluck(147, 0.14, random), 0, 0.8).Add(Percussion.Air(0.24, 2200, 900, random, 0.15, 0.4), 0.02, 0.9))),
        new("fire", () => Make(0.62, -18, (mix, random) => mix
            .Add(Percussion.Air(0.6, 260, 900, random, 0.25, 0.9)).Add(Percussion.Paper(0.5, random), 0.08, 0.5).Add(Percussion.Drum(110, 0.06), 0, 0.3))),
        new("ice", () => Make(0.6, -18, (mix, random) =>
        {
            // Index pairs each tone with its position, which sets the start and the strength: 0,
            // 0.045, 0.09 and 0.135 seconds, with 0.35, 0.3, 0.25 and 0.2. A seventh tone would
            // have a strength of 0.05 and an eighth none.
            foreach (var (i, tone) in new[] { 1568.0, 1318.5, 1760, 1174.7 }.Index())
                mix.Add(Percussion.Bell(tone, 0.1), 0.045 * i, 0.35 - 0.05 * i);
            mix.Add(Percussion.Air(0.3, 2500, 1300, random, 0.1, 0.4), 0, 0.3);
        })),
        new("thunder", () => Make(0.72, -17, (mix, random) => mix
            .Add(Percussion.Air(0.07, 3000, 900, random, 0.02)).Add(Percussion.Drum(58, 0.22), 0.015, 0.9)
            .Add(Percussion.Air(0.65, 320, 110, random, 0.1, 1), 0.04, 1.6))),
        new("wind",
            () =>
                Make(0.66, -19, (mix, random) =>
                    mix.Add(Percussion.Air(0.6, 950, 380, random, 0.1, 0.35)).Add(Percussion.Air(0.5, 900, 420, random, 0.5, 0.3), 0.12, 0.7))),
        new("poison", () => Make(0.5, -19, (mix, random) =>
        {
            // Six very short drums, 0.07 seconds apart, fade from 0.8 to 0.35. Each gets its own
            // pitch between 210 and 400 Hz, which makes them sound like bubbles instead of a
            // steady beat.
            for (var i = 0; i < 6; i++)
                mix.Add(Percussion.Drum(210 + 190 * random.NextDouble(), 0.025), 0.07 * i, 0.8 - 0.09 * i);
        })),
        new("heal", () => Make(0.72, -20, (mix, random) => mix
            .Add(Flute.Play(587.33, 0.3, random, 440), 0, 0.3).Add(Flute.Play(880, 0.32, random, 587.33), 0.2, 0.3)
            .Add(Percussion.Bell(1174.66, 0.18), 0.22, 0.2))),
        new("shield", () => Make(0.6, -19, (mix, random) => mix
            .Add(Percussion.Gong(220, 0.18), 0, 0.7).Add(Pluck(220, 0.5, random), 0, 0.6).Add(Pluck(330, 0.5, random), 0.01, 0.5))),
        new("summon", () => Make(0.72, -17, (mix, random) => mix
            .Add(Percussion.Drum(88, 0.1), 0, 0.7).Add(Percussion.Drum(88, 0.12), 0.14, 0.9).Add(Flute.Play(440, 0.4, random, 293.66), 0.16, 0.25))),
    ];

    /// <param name="loudness">Loudness in LUFS (perceived loudness in decibels). Frequent sounds are softer.</param>
    static Mix[] Make(double seconds, double loudness, Action<Mix, Random> play)
    {
        var mix = new Mix(seconds);
        // The fixed seed gives the same random numbers in each run, so a sound doesn't change when
        // it is built again. The layers draw from one generator in the order they are added; a new
        // noisy layer therefore also changes the noise of those after it.
        play(mix, new Random(7));
        // The reverb comes before Finish, so that the loudness is set for the sound with its echo.
        // The array has a single element because GameSound also allows several tracks.
        return [mix.AddReverb(size: 0.1, amount: 0.12).Finish(loudness)];
    }

    /// <summary>
    /// Fills in the arguments that are the same for all plucks here, the repeated frequency and the
    /// blank character.
    /// </summary>
    static float[] Pluck(double frequency, double seconds, Random random) => Voices.Pipa(frequency, seconds, frequency, ' ', random);
}
