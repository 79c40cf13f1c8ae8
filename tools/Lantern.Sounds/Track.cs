namespace Lantern.Sounds;

/// <summary>A track of music. Timing and loudness vary slightly, as if people played it.</summary>
/// <param name="tonic">Frequency of note 1 in Hz.</param>
/// <param name="tempo">Beats per minute.</param>
sealed class Track(double tonic, double tempo, int bars, int seed)
{
    /// <summary>Frequencies of the five-note scale (notes 1, 2, 3, 5 and 6) relative to the tonic.</summary>
    static readonly double[] scale = [1, 9 / 8.0, 81 / 64.0, 3 / 2.0, 27 / 16.0];

    readonly Random random = new(seed);
    readonly Mix mix = new(bars * 4 * 60 / tempo, tail: 10);

    /// <summary>Changes the tonic of everything that is added afterwards.</summary>
    public Track ChangeTonic(double newTonic)
    {
        tonic = newTonic;
        return this;
    }

    public Mix Finish(double roomSize, double loudness) => mix.AddReverb(roomSize, 0.32).Finish(loudness);

    /// <summary>Adds a melody in the notation of <see cref="Note.Read"/>. It begins with this bar, counted from 0.</summary>
    /// <param name="octave">Number of octaves by which the melody is raised.</param>
    public Track Play(Voice voice, int bar, string melody, double gain, double pan = 0, int octave = 0)
    {
        var previousFrequency = 0.0;
        foreach (var note in Note.Read(melody))
        {
            if (note.Ratio == 0)
            {
                previousFrequency = 0;
                continue;
            }
            var frequency = tonic * note.Ratio * Math.Pow(2, octave);
            var sound = voice(frequency, note.Length * 60 / tempo, previousFrequency == 0 ? frequency : previousFrequency, note.Ornament, random);
            Add(sound, bar * 4 + note.Start, gain, pan);
            previousFrequency = frequency;
        }
        return this;
    }

    /// <summary>
    /// Repeats a pattern of notes, one bar for each root. Each digit of the pattern is a number of steps above the root on the five-note scale,
    /// a space is a rest.
    /// </summary>
    public Track Accompany(Voice voice, int bar, string roots, string pattern, double gain, double pan = 0)
    {
        var beats = 4.0 / pattern.Length;
        foreach (var root in Note.Read(roots))
        {
            for (var i = 0; i < pattern.Length; i++)
                if (pattern[i] != ' ')
                    Add(voice(tonic * Climb(root.Ratio, pattern[i] - '0'), beats * 60 / tempo, 0, ' ', random), bar * 4 + root.Start + i * beats, gain, pan);
        }
        return this;
    }

    /// <summary>Repeats a bar of strokes. Capital letters are loud strokes, small letters soft ones, spaces rests.</summary>
    public Track PlayPercussion(Func<float[]> sound, int bar, int barCount, string pattern, double gain, double pan = 0)
    {
        for (var i = 0; i < pattern.Length * barCount; i++)
            if (pattern[i % pattern.Length] is not ' ' and var stroke)
                Add(sound(), bar * 4 + i * 4.0 / pattern.Length, gain * (char.IsUpper(stroke) ? 1 : 0.5), pan);
        return this;
    }

    void Add(float[] sound, double beat, double gain, double pan)
    {
        var beatInBar = beat % 4;
        var accent = beatInBar == 0 ? 1 : beatInBar == 2 ? 0.93 : beatInBar % 1 == 0 ? 0.87 : 0.78;
        // Each phrase of four bars gets louder and slightly ahead of the beat towards its middle.
        var intensity = Math.Sin(Math.PI * (beat % 16) / 16);
        var swing = beatInBar % 1 == 0.5 ? 0.035 : 0;
        var time = (beat + swing) * 60 / tempo - 0.045 * intensity + 0.012 * (random.NextDouble() - 0.5);
        mix.Add(sound, Math.Max(0, time), gain * accent * (0.82 + 0.18 * intensity) * (0.94 + 0.12 * random.NextDouble()), pan);
    }

    static double Climb(double ratio, int steps)
    {
        var octave = Math.Pow(2, Math.Floor(Math.Log2(ratio) + 1e-9));
        var startIndex = Array.FindIndex(scale, step => Math.Abs(step - ratio / octave) < 0.001);
        return octave * scale[(startIndex + steps) % 5] * Math.Pow(2, (startIndex + steps) / 5);
    }
}
