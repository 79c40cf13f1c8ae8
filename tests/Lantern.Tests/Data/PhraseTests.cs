/*
 * Checks that Word translates the fixed part of an interpolated string and then puts the values
 * in, without reading the values as placeholders. The class is itself the HeadlessApp that it
 * needs.
 */
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Data;

public sealed class PhraseTests : HeadlessApp
{
    /// <summary>Names that players have typed can contain text that looks like a placeholder.</summary>
    [Fact]
    public void Texts_are_translated_and_keep_their_interpolated_values()
    {
        LanguageManager.GetInstance().SetLanguageType(LanguageType.RU);
        // The translation moves the value to the front, and the {1} inside the value is kept
        // literally.
        Assert.Equal("{1} из бронзы", Word($"青铜{"{1}"}"));
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        var (name, word) = ("{1} {0}", "确定");
        Assert.Equal("OK", Word("确定"));
        Assert.Equal("OK", Word(word));
        Assert.Equal("{1} {0}: 1,250 (50%)", Word($"{name}: {1250:N0} ({0.5:0%})"));
        Assert.Equal("没有这句话 3", Word($"没有这句话 {3}"));
    }
}
