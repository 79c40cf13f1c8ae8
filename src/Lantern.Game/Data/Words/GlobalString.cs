/*
 * Chooses its text by the current language of LanguageManager, not by the language that
 * DisplayLanguage serves on a server's thread.
 */
namespace Lantern.Game.Data.Words;

/// <summary>A text that carries its own translations.</summary>
public sealed class GlobalString
{
    public string originString = "";
    public List<KeyValue<LanguageType, string>> globalStrings = [];

    /// <summary>
    /// Only a missing entry falls back to originString; an empty translation is returned as it is.
    /// </summary>
    public string Value => LanguageManager.GetInstance().GetCurrentLanguageType() is var language and not LanguageType.CN
        ? globalStrings.In(language) ?? originString
        : originString;

    public override string ToString() => Value;
}
