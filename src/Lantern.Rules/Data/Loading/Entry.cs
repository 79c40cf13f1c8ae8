namespace Lantern.Rules.Data.Loading;

/// <summary>One line of a data file. The lines indented below it are its children.</summary>
public sealed class Entry(string file, int line, string text)
{
    public string File { get; } = file;
    public int Line { get; } = line;
    public string Text { get; } = text;
    public List<Entry> Children { get; } = [];

    /// <summary>The first word of the line.</summary>
    public string Key => FirstSpace < 0 ? Text : Text[..FirstSpace];

    /// <summary>What follows the first word.</summary>
    public string Value => FirstSpace < 0 ? "" : Text[(FirstSpace + 1)..].TrimStart();

    int FirstSpace => Text.IndexOf(' ');

    /// <summary>Parses a file and returns its unindented lines. Skips empty lines and lines that begin with "#".</summary>
    public static List<Entry> ReadAll(string file, string content, Problems problems)
    {
        var roots = new List<Entry>();
        var ancestors = new Stack<(int Indent, Entry Entry)>();
        var lineNumber = 0;
        foreach (var raw in content.AsSpan().EnumerateLines())
        {
            lineNumber++;
            var text = raw.Trim(' ');
            if (text.IsEmpty || text[0] == '#')
                continue;
            if (text[0] == '\t')
                problems.Add(file, lineNumber, "indent with spaces, not with tabs");
            var indent = raw.IndexOf(text[0]);
            while (ancestors.TryPeek(out var above) && above.Indent >= indent)
                ancestors.Pop();
            var entry = new Entry(file, lineNumber, text.ToString());
            (ancestors.TryPeek(out var parent) ? parent.Entry.Children : roots).Add(entry);
            ancestors.Push((indent, entry));
        }
        return roots;
    }
}
