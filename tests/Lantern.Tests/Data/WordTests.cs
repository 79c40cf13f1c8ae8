using System.Text.RegularExpressions;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Words;

namespace Lantern.Tests.Data;

/// <summary>Every text that players see is translated. How to add one stands in assets/words/README.md.</summary>
public partial class WordTests
{
    /// <summary>Written behind a text that is the same in every language, or that no player sees.</summary>
    const string Untranslated = "// Not translated.";

    [Fact]
    public void Every_text_of_the_code_has_its_words() =>
        AssertNone(static (_, text) => LangTemplate.Shipped.Find(text) is null);

    /// <summary>A label shows what it is given. Blocks, questions and notices translate by themselves.</summary>
    [Fact]
    public void No_text_reaches_a_label_without_its_translation() =>
        AssertNone(static (before, _) => Labelled().Match(before) is { Success: true } label && !before[label.Index..].Contains("Word("));

    [Fact]
    public void Values_inside_a_text_are_numbered() =>
        Assert.Equal(["价格", "{0}:{1}", "每{0}个\"{{", "b"], SourceTexts.Of("""f('"', $"{Word("价格")}:{(a ? 1 : 2):N0}", $"每{x}个\"{{{{", "b"); // "c" """).Select(static found => found.Text));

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

    /// <summary>A text that has only changed stands among these, too: whether its translations still say the same wants another look.</summary>
    [Fact]
    public void Every_word_is_said_somewhere()
    {
        var said = Repository.SourceFiles("src").SelectMany(File.ReadLines).SelectMany(SourceTexts.Of).Select(static found => found.Text).ToHashSet();
        var data = string.Concat(Directory.EnumerateFiles(Path.Combine(Repository.Root, "assets/data"), "*.txt").Select(File.ReadAllText)).Replace("\\n", "\n");
        var unsaid = LangTemplate.Shipped.GlobalWords.Keys.Where(text => !said.Contains(text) && !data.Contains(text.Replace("{0}", "")));
        Assert.True(!unsaid.Any(), string.Join('\n', unsaid));
    }

    /// <summary>As assets/words/README.md says. Tags and values don't count, and behind a percent sign all is half width.</summary>
    [Theory]
    [InlineData(LanguageType.EN, @"\.\.\.|’|Off-hand|Login Bonus", "… and ', Off Hand, Check-in")]
    [InlineData(LanguageType.RU, @"\.\.\.|[""“]", "… and «»")]
    [InlineData(LanguageType.ES, @"\.\.\.|[""“]|\bP[VM]\b|¿Seguir", "… and «», Vida, Maná, ¿Continuar?")]
    [InlineData(LanguageType.IT, @"\.\.\.|[""“’]|\bP[VM]\b|[Dd]eposito|[Dd]ebuff", "…, ' and «», Vita, Mana, Magazzino, Indebolimento")]
    [InlineData(LanguageType.JP, @"\.\.\.|[?,]|(?<!%)!|ショップ|バッグ|地牢|属性ポイント|(?<!易)難度|竜(?!巻)", "full width, 商店, かばん, ダンジョン, 能力ポイント, 難易度, 龍")]
    [InlineData(LanguageType.KR, @"\.\.\.|['""？！，]|\}\]?(을|를|은|는|이|가|과|와|으로|로)(?![가-힣(])|기술|속성 포인트|(?<!영)혼력", "half width, no particle behind a name, 스킬, 능력치 포인트, 영혼력")]
    [InlineData(LanguageType.CN_F, @"\.\.\.|[?,;:]|(?<!%)!|副本|服務器|登錄|幾率", "full width, 地牢, 伺服器, 登入, 機率")]
    public void Words_keep_to_their_terms_and_signs(LanguageType language, string taboo, string instead) => Assert.Empty(
        LangTemplate.Shipped.GlobalWords.Values.Select(word => word.values.In(language)!)
            .Where(text => Regex.IsMatch(Mark().Replace(text, static mark => mark.Value[0] == '{' ? "}" : ""), taboo)).Select(text => $"{text} ({instead})"));

    static void AssertNone(Func<string, string, bool> isMistake)
    {
        var mistakes = new[] { "src/Lantern.Game", "src/Lantern", "src/Lantern.LocalServer" }.SelectMany(Repository.SourceFiles)
            .SelectMany(path => File.ReadLines(path).SelectMany((line, index) => line.Contains(Untranslated) ? [] : SourceTexts.Of(line)
                .Where(found => Chinese().IsMatch(found.Text) && isMistake(found.Before, found.Text))
                .Select(found => $"{Path.GetRelativePath(Repository.Root, path)}:{index + 1}: {found.Text}")));
        Assert.True(!mistakes.Any(), string.Join('\n', mistakes));
    }

    /// <summary>Tags and places for numbers, which a translation may put in another order but must keep.</summary>
    static IEnumerable<string> Marks(string text) => Mark().Matches(text).Select(match => match.Value).Order(StringComparer.Ordinal);

    [GeneratedRegex(@"\.Text \+?= ")]
    private static partial Regex Labelled();

    [GeneratedRegex(@"[\u4e00-\u9fff]")]
    private static partial Regex Chinese();

    [GeneratedRegex(@"<[^>]+>|\{[^}]+\}")]
    private static partial Regex Mark();
}
