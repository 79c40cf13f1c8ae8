namespace Lantern.Game.Combat.Show.Cutouts;

/// <summary>A line of a figure file, read word by word.</summary>
struct FigureFileLine(string text)
{
    string rest = text.Trim();

    public readonly bool IsEmpty => rest.Length == 0;

    public string Word()
    {
        if (IsEmpty)
            throw new FormatException("Something is missing at the end.");
        var end = rest.IndexOf(' ');
        var word = end < 0 ? rest : rest[..end];
        rest = rest[word.Length..].TrimStart();
        return word;
    }

    public float Number() => Contour.ParseNumber(Word());

    public float Number(float defaultValue) => IsEmpty ? defaultValue : Number();

    public Joint Joint() => Word() is var word && Enum.TryParse<Joint>(word, out var joint) && joint != Cutouts.Joint.Count && !char.IsDigit(word[0])
        ? joint
        : throw new FormatException($"'{word}' is no joint.");

    /// <summary>Returns the rest of the line, a list of points for <see cref="Contour"/>.</summary>
    public string Points()
    {
        var points = rest;
        rest = "";
        return points;
    }

    public readonly void CheckEnd()
    {
        if (!IsEmpty)
            throw new FormatException($"'{rest}' is too much.");
    }
}
