/*
 * Checks that texts appear in the chosen language, both in the client, where LanguageManager holds
 * the choice, and on the server, where DisplayLanguage does. The client tests start a HeadlessApp
 * first and change the language through the manager, while the server test reads item and skill
 * names directly from the data.
 */
using Lantern.Rules.Data;
using Lantern.Rules.Data.Enums;
using Lantern.Rules.Data.Words;

namespace Lantern.Tests.Data;

public class LanguageTests
{
    [Fact]
    public void Texts_change_with_the_display_language()
    {
        using var game = new HeadlessApp();
        var languages = LanguageManager.GetInstance();
        var seen = new List<string>();
        var label = "";
        game.Scene.Add<TranslatedText>().Set("取消", text => label = text);
        // The listener records the label as well, which shows that the label is already translated
        // when the listener runs. The first entry is for EN, so adding a listener doesn't call it.
        languages.AddChangeLanguageTypeListener(language => seen.Add($"{language} {label}"));

        Assert.Equal("确定", languages.GetWord("确定"));
        languages.SetLanguageType(LanguageType.EN);
        Assert.Equal("OK", languages.GetWord("确定"));
        // Naming a language affects this one call and leaves the chosen language as it is. A text
        // without a translation comes back unchanged.
        Assert.Equal("決定", languages.GetWord("确定", LanguageType.JP));
        Assert.Equal("没有这句话", languages.GetWord("没有这句话"));
        languages.SetLanguageType(LanguageType.CN);

        Assert.Equal(["EN Cancel", "CN 取消"], seen);
    }

    /// <summary>
    /// The body runs on a pool thread and has no await, so it stays on that thread from the first
    /// SetOnServer to the end.
    /// </summary>
    [Fact]
    public Task Server_threads_use_the_language_of_the_player_they_serve() => Task.Run(() =>
    {
        var data = ScriptObjectManager.GetInstance().dataTemplate;
        var book = data.itemTemplates.First(item => item.suppliesDetail.skillUnlockDetails.Length > 0);
        var taught = book.suppliesDetail.skillUnlockDetails[0];
        var skill = taught.skillTemplate;

        DisplayLanguage.SetOnServer(LanguageType.EN);
        Assert.Equal($"{LangTemplate.Shipped.Find(skill.name)!.values.In(LanguageType.EN)} Lv.{taught.skillLevel}", book.GetName());
        Assert.Contains("Attack Speed", ItemUtil.GetInstance().GetStateString(StateType.AttackSpeed, 20));
        // 99 is no defined language, and the name falls back to the text in the data.
        DisplayLanguage.SetOnServer((LanguageType)99);
        Assert.Equal($"{skill.name} Lv.{taught.skillLevel}", book.GetName());
        Assert.NotEmpty(skill.GetDesc(1));
    });

    /// <summary>
    /// Only an exact match is translated: an unknown number, a small letter or a trailing space
    /// leaves the text as it was received. Null becomes an empty text.
    /// </summary>
    [Theory]
    [InlineData("[5]", "Bag Full")]
    [InlineData("挑战奖励(Rewards)", "Challenge Rewards")]
    [InlineData("System", "System")]
    [InlineData("system", "system")]
    [InlineData("[15]", "[15]")]
    [InlineData("系统 ", "系统 ")]
    [InlineData("", "")]
    [InlineData(null, "")]
    public void Mail_codes_are_shown_as_translated_texts(string? received, string shown)
    {
        using var game = new HeadlessApp();
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        Assert.Equal(shown, LanguageManager.GetInstance().GetTransWords(received));
    }
}
