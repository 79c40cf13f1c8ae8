namespace Lantern.Sounds;

/// <summary>A note or rest of a melody, with its start and length in beats.</summary>
/// <param name="Ratio">Frequency relative to the tonic; 0 = rest.</param>
/// <param name="Ornament">'~' slides up to the note, '*' repeats it quickly while it lasts.</param>
readonly record struct Note(double Start, double Length, double Ratio, char Ornament)
{
    /// <summary>Frequencies of the seven notes of the scale relative to the first, the tonic. Index 0 is a rest.</summary>
    static readonly double[] degrees = [0, 1, 9 / 8.0, 81 / 64.0, 4 / 3.0, 3 / 2.0, 27 / 16.0, 243 / 128.0];

    /// <summary>
    /// Parses numbered notation. 1 to 7 are the notes of the scale and 0 is a rest. "'" raises the note by an octave and "," lowers it. "_" halves its
    /// length and "=" quarters it, "-" adds a beat, and "." adds half of the length. "|" separates bars of four beats.
    /// </summary>
    public static IEnumerable<Note> Read(string text)
    {
        var beat = 0.0;
        foreach (var bar in text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var start = beat;
            foreach (var symbol in bar.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                var note = ReadNote(symbol, beat);
                beat += note.Length;
                yield return note;
            }
            if (Math.Abs(beat - start - 4) > 0.001)
                throw new FormatException($"'{bar}' has {beat - start} beats.");
        }
    }

    static Note ReadNote(string symbol, double beat)
    {
        var ratio = degrees[symbol[0] - '0'];
        var beats = 1.0;
        var ornament = ' ';
        foreach (var mark in symbol[1..])
        {
            switch (mark)
            {
                case '\'': ratio *= 2; break;
                case ',': ratio /= 2; break;
                case '_': beats /= 2; break;
                case '=': beats /= 4; break;
                case '-': beats++; break;
                case '.': beats *= 1.5; break;
                default: ornament = mark; break;
            }
        }
        return new Note(beat, beats, ratio, ornament);
    }
}
