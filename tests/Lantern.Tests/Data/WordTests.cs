using System.Text.RegularExpressions;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Words;

namespace Lantern.Tests.Data;

/// <summary>Checks that all texts that players see are translated. assets/words/README.md explains how to add a translation.</summary>
public partial class WordTests
{
    /// <summary>Ends a line whose texts are the same in every language or never shown to players.</summary>
    const string Untranslated = "// Not translated.";

    [Fact]
    public void Every_Chinese_text_in_the_code_has_an_entry_in_the_word_files() =>
        AssertNoChineseText(static (_, text) => LangTemplate.Shipped.Find(text) is null);

    /// <summary>Labels show their text as it is, while the other building blocks of views, questions and notices translate it.</summary>
    [Fact]
    public void Texts_assigned_to_labels_are_translated() =>
        AssertNoChineseText(static (before, _) => TextAssignment().Match(before) is { Success: true } label && !before[label.Index..].Contains("Word("));

    [Fact]
    public void Interpolated_values_are_read_as_numbered_placeholders() =>
        Assert.Equal(["价格", "{0}:{1}", "每{0}个\"{{", "b"], SourceTexts.Of("""f('"', $"{Word("价格")}:{(a ? 1 : 2):N0}", $"每{x}个\"{{{{", "b"); // "c" """).Select(static found => found.Text));

    [Fact]
    public void Word_files_are_well_formed() => Assert.Empty(LangTemplate.Shipped.Mistakes);

    [Fact]
    public void Every_word_is_translated_into_every_language()
    {
        var languages = Enum.GetValues<LanguageType>().Where(language => language != LanguageType.CN).ToList();
        var mistakes = LangTemplate.Shipped.GlobalWords.Values.SelectMany(word => languages.Select(language =>
            word.values.In(language) is not { Length: > 0 } text ? $"{word.keyString} has no {language}"
            : !MarkupIn(text).SequenceEqual(MarkupIn(word.keyString)) ? $"{word.keyString} has other tags or numbers in {language}: {text}"
            : null));
        Assert.True(!mistakes.Any(mistake => mistake is not null), string.Join('\n', mistakes.OfType<string>()));
    }

    /// <summary>Also finds entries whose Chinese text has changed. Check whether their translations still fit.</summary>
    [Fact]
    public void Every_entry_of_the_word_files_is_used()
    {
        var used = Repository.SourceFiles("src").SelectMany(File.ReadLines).SelectMany(SourceTexts.Of).Select(static found => found.Text).ToHashSet();
        var data = string.Concat(Directory.EnumerateFiles(Path.Combine(Repository.Root, "assets/data"), "*.txt").Select(File.ReadAllText)).Replace("\\n", "\n");
        var unused = LangTemplate.Shipped.GlobalWords.Keys.Where(text => !used.Contains(text) && !data.Contains(text.Replace("{0}", "")));
        Assert.True(!unused.Any(), string.Join('\n', unused));
    }

    /// <summary>Enforces terms and punctuation of assets/words/README.md, except in tags and placeholders. After % a half-width ! is allowed.</summary>
    [Theory]
    [InlineData(LanguageType.EN, @"\.\.\.|’|Off-hand|Login Bonus", "… and ', Off Hand, Check-in")]
    [InlineData(LanguageType.RU, @"\.\.\.|[""“]", "… and «»")]
    [InlineData(LanguageType.ES, @"\.\.\.|[""“]|\bP[VM]\b|¿Seguir", "… and «», Vida, Maná, ¿Continuar?")]
    [InlineData(LanguageType.IT, @"\.\.\.|[""“’]|\bP[VM]\b|[Dd]eposito|[Dd]ebuff", "…, ' and «», Vita, Mana, Magazzino, Indebolimento")]
    [InlineData(LanguageType.JP, @"\.\.\.|[?,]|(?<!%)!|ショップ|バッグ|地牢|属性ポイント|(?<!易)難度|竜(?!巻)", "full width, 商店, かばん, ダンジョン, 能力ポイント, 難易度, 龍")]
    [InlineData(LanguageType.KR, @"\.\.\.|['""？！，]|\}\]?(을|를|은|는|이|가|과|와|으로|로)(?![가-힣(])|기술|속성 포인트|(?<!영)혼력", "half width, no particle behind a name, 스킬, 능력치 포인트, 영혼력")]
    [InlineData(LanguageType.CN_F, @"\.\.\.|[?,;:]|(?<!%)!|副本|服務器|登錄|幾率", "full width, 地牢, 伺服器, 登入, 機率")]
    public void Translations_use_the_agreed_terms_and_punctuation(LanguageType language, string banned, string instead) => Assert.Empty(
        LangTemplate.Shipped.GlobalWords.Values.Select(word => word.values.In(language)!)
            .Where(text => Regex.IsMatch(TagOrPlaceholder().Replace(text, static placeholder => placeholder.Value[0] == '{' ? "}" : ""), banned)).Select(text => $"{text} ({instead})"));

    static void AssertNoChineseText(Func<string, string, bool> isMistake)
    {
        var mistakes = new[] { "src/Lantern.Game", "src/Lantern", "src/Lantern.LocalServer" }.SelectMany(Repository.SourceFiles)
            .SelectMany(path => File.ReadLines(path).SelectMany((line, index) => line.Contains(Untranslated) ? [] : SourceTexts.Of(line)
                .Where(found => Chinese().IsMatch(found.Text) && isMistake(found.Before, found.Text))
                .Select(found => $"{Path.GetRelativePath(Repository.Root, path)}:{index + 1}: {found.Text}")));
        Assert.True(!mistakes.Any(), string.Join('\n', mistakes));
    }

    /// <summary>Returns the sorted tags and placeholders of a text. Its translations must contain the same ones, in any order.</summary>
    static IEnumerable<string> MarkupIn(string text) => TagOrPlaceholder().Matches(text).Select(match => match.Value).Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\.Text \+?= ")]
    private static partial Regex TextAssignment();

    [GeneratedRegex(@"[\u4e00-\u9fff]")]
    private static partial Regex Chinese();

    [GeneratedRegex(@"<[^>]+>|\{[^}]+\}")]
    private static partial Regex TagOrPlaceholder();
}
