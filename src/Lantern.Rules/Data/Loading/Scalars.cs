/*
 * Turns words from the data files into boxed values of a requested field type. Read sends enums to
 * ParseEnum and other types through the readers table, whose entries take their words from a
 * WordReader. Bad text ends in a FormatException that quotes the word.
 */
using System.Globalization;
using System.Numerics;

namespace Lantern.Rules.Data.Loading;

/// <summary>Parses plain values: numbers, members of an enum, colours and points.</summary>
static class Scalars
{
    /// <summary>
    /// Each reader must take exactly the words of its value, because the WordReader stays where it
    /// stops: Vector2 takes two, the others one.
    /// </summary>
    static readonly Dictionary<Type, Func<WordReader, object>> readers = new()
    {
        [typeof(string)] = words => words.Next(),
        [typeof(int)] = words => ParseInt(words.Next()),
        [typeof(long)] = words => ParseLong(words.Next()),
        [typeof(float)] = words => ParseFloat(words.Next()),
        [typeof(IntValue)] = words => new IntValue(ParseInt(words.Next())),
        [typeof(LongValue)] = words => new LongValue(ParseLong(words.Next())),
        [typeof(FloatValue)] = words => new FloatValue(ParseFloat(words.Next())),
        [typeof(GrowIntValue)] = words => ParseGrowth(words.Next(), ParseInt) is var (start, step, top)
            ? new GrowIntValue { baseValue = start, everyLevelValue = step, maxLevelValue = top } : default,
        [typeof(GrowFloatValue)] = words => ParseGrowth(words.Next(), ParseFloat) is var (start, step, top)
            ? new GrowFloatValue { baseValue = start, everyLevelValue = step, maxLevelValue = top } : default,
        [typeof(Color)] = words => Color.FromHex(words.Next()),
        [typeof(Vector2)] = words => new Vector2(ParseFloat(words.Next()), ParseFloat(words.Next())),
    };

    public static bool CanRead(Type type) => type.IsEnum || readers.ContainsKey(type);

    /// <summary>
    /// Check CanRead first: a type that is neither an enum nor in the table throws
    /// KeyNotFoundException.
    /// </summary>
    public static object Read(Type type, WordReader words) => type.IsEnum ? ParseEnum(type, words.Next()) : readers[type](words);

    public static object Read(Type type, string word) => Read(type, new WordReader(word));

    /// <summary>
    /// IsDefined accepts only exact, case-sensitive names, so numbers such as "3" and lists with
    /// commas, which Enum.Parse alone would take, are rejected.
    /// </summary>
    static object ParseEnum(Type type, string word) => Enum.IsDefined(type, word)
        ? Enum.Parse(type, word)
        : throw new FormatException($"'{word}' is no {type.Name}; there are {string.Join(", ", Enum.GetNames(type))}");

    /// <summary>
    /// Spaces, separators and decimal points are refused, and a number beyond the type's range
    /// fails the same way.
    /// </summary>
    public static int ParseInt(string word) => int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
        ? value
        : throw new FormatException($"'{word}' is no whole number");

    static long ParseLong(string word) => long.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
        ? value
        : throw new FormatException($"'{word}' is no whole number");

    static float ParseFloat(string word)
    {
        // "25%" becomes 0.25, also within each part of a growing number.
        var isPercent = word.EndsWith('%');
        if (!float.TryParse(word.AsSpan().TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            throw new FormatException($"'{word}' is no number");
        return isPercent ? value / 100 : value;
    }

    /// <summary>Parses a growing number. "100+20-5" is 100 at level 1, 20 more for each further level, and 5 less at the top level.</summary>
    static (T Start, T Step, T Top) ParseGrowth<T>(string word, Func<string, T> read) where T : struct
    {
        // The search starts at 1 so that a leading sign stays with the start value: "-5+2" gives
        // -5 and 2. Without further signs both positions equal the length, and step and top stay
        // 0.
        var stepStart = NextSign(word, 1);
        var topStart = NextSign(word, stepStart + 1);
        return (
            read(word[..stepStart]),
            stepStart < word.Length ? read(word[stepStart..topStart].TrimStart('+')) : default,
            topStart < word.Length ? read(word[topStart..].TrimStart('+')) : default);
    }

    static int NextSign(string word, int from)
    {
        // The start can lie one past the end, where AsSpan would throw. The index found is
        // relative to the slice, hence the addition.
        var index = from < word.Length ? word.AsSpan(from).IndexOfAny('+', '-') : -1;
        return index < 0 ? word.Length : from + index;
    }
}
