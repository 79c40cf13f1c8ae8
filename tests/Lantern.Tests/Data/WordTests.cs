using System.Text.RegularExpressions;
using Lantern.Game.Data.Enums;
using Lantern.Game.Data.Words;

namespace Lantern.Tests.Data;

/// <summary>Every text that players see is translated. How to add one stands in assets/words/README.md.</summary>
public partial class WordTests
{
    /// <summary>Written behind a text that is the same in every language, or that no player sees.</summary>
    const string Untranslated = "// Not translated.";

    [Fact]
    public void Every_text_of_the_code_has_its_words()
    {
        var missing = new[] { "src/Lantern.Game", "src/Lantern", "src/Lantern.LocalServer" }.SelectMany(Repository.SourceFiles)
            .SelectMany(path => File.ReadLines(path).SelectMany((line, index) => TextsOf(line)
                .Where(text => LangTemplate.Shipped.Find(text) is null)
                .Select(text => $"{Path.GetRelativePath(Repository.Root, path)}:{index + 1}: {text}")));
        Assert.True(!missing.Any(), string.Join('\n', missing));
    }

    [Fact]
    public void Word_files_are_well_formed() => Assert.Empty(LangTemplate.Shipped.Mistakes);

    [Fact]
    public void Every_word_is_translated_into_every_language()
    {
        var languages = Enum.GetValues<LanguageType>().Where(language => language != LanguageType.CN).ToList();
        var mistakes = LangTemplate.Shipped.GlobalWords.Values.SelectMany(word => languages.Select(language =>
            word.values.In(language) is not { Length: > 0 } text ? $"{word.keyString} has no {language}"
            : !Marks(text).SequenceEqual(Marks(word.keyString)) ? $"{word.keyString} has other tags or numbers in {language}: {text}"
            : null));
        Assert.True(!mistakes.Any(mistake => mistake is not null), string.Join('\n', mistakes.OfType<string>()));
    }

    /// <summary>The Chinese texts of a line of code, as they are looked up.</summary>
    static IEnumerable<string> TextsOf(string line) => line.Contains(Untranslated)
        ? []
        : StringOrComment().Matches(line).Where(match => match.Value[0] == '"' && Chinese().IsMatch(match.Value))
            .Select(match => Regex.Unescape(match.Value[1..^1]));

    /// <summary>Tags and places for numbers, which a translation may put in another order but must keep.</summary>
    static IEnumerable<string> Marks(string text) => Mark().Matches(text).Select(match => match.Value).Order(StringComparer.Ordinal);

    [GeneratedRegex("""//.*|"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])+'""")]
    private static partial Regex StringOrComment();

    [GeneratedRegex(@"[\u4e00-\u9fff]")]
    private static partial Regex Chinese();

    [GeneratedRegex(@"<[^>]+>|\{[^}]+\}")]
    private static partial Regex Mark();
}
