using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data.Words;

/// <summary>The word table: each Chinese text that players see, with its translations. See the README in assets/words for the file format.</summary>
public sealed class LangTemplate
{
    static readonly Lazy<LangTemplate> shipped = new(() => Load(Assets.PathOf("words")));

    readonly Dictionary<string, GlobalWord> globalWords = [];
    readonly Problems problems = new();

    /// <summary>The table that ships with the game. Loaded at the first access, once per process.</summary>
    public static LangTemplate Shipped => shipped.Value;

    public IReadOnlyDictionary<string, GlobalWord> GlobalWords => globalWords;

    /// <summary>Mistakes in the files. They only lead to missing translations, so the game starts anyway. A test reports them.</summary>
    public IReadOnlyList<string> Mistakes => problems.Messages;

    public static LangTemplate Load(string folder)
    {
        var template = new LangTemplate();
        foreach (var path in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
            template.Read(Path.GetFileName(path), File.ReadAllText(path));
        return template;
    }

    public GlobalWord? Find(string keyString) => globalWords.GetValueOrDefault(keyString);

    void Read(string file, string content)
    {
        foreach (var entry in Entry.ReadAll(file, content, problems))
        {
            var word = new GlobalWord(Unescape(entry.Text), new(entry.Children.Count));
            if (!globalWords.TryAdd(word.keyString, word))
                problems.Add(file, entry.Line, $"'{entry.Text}' stands in the words twice");
            foreach (var line in entry.Children)
                ReadTranslation(line, word);
        }
    }

    void ReadTranslation(Entry line, GlobalWord word)
    {
        if (!Enum.TryParse<LanguageType>(line.Key, out var language) || !Enum.IsDefined(language))
            problems.Add(line.File, line.Line, $"'{word.keyString}': '{line.Key}' is no language");
        else if (word.values.Exists(value => value.key == language))
            problems.Add(line.File, line.Line, $"'{word.keyString}' has two translations into {language}");
        else
            word.values.Add(new() { key = language, value = Unescape(line.Value) });
    }

    /// <summary>Replaces each written "\n" by a line break and "\s" by a space.</summary>
    static string Unescape(string text) => text.Contains('\\') ? text.Replace("\\n", "\n").Replace("\\s", " ") : text;
}

/// <summary>A Chinese source text with its translations.</summary>
public sealed class GlobalWord(string keyString, List<KeyValue<LanguageType, string>> values)
{
    public readonly string keyString = keyString;
    public readonly List<KeyValue<LanguageType, string>> values = values;
}

public static class Translations
{
    /// <summary>Returns the first entry of the language, even if it is empty, or null if there is none.</summary>
    public static string? In(this List<KeyValue<LanguageType, string>> translations, LanguageType languageType)
    {
        foreach (var translation in translations)
            if (translation.key == languageType)
                return translation.value;
        return null;
    }
}
