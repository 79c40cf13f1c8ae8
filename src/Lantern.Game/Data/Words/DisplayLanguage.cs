namespace Lantern.Game.Data.Words;

/// <summary>
/// The language in which the texts of the data read on this thread: that of the running program, and on a server's thread that of
/// the player whom it serves. So rules and names are the same functions at both ends.
/// </summary>
public static class DisplayLanguage
{
    [ThreadStatic] static LanguageType served;

    public static LanguageType Current => App.IsRunning ? LanguageManager.GetInstance().GetCurrentLanguageType() : served;

    /// <summary>On a thread of a server, until it serves someone else.</summary>
    public static void Serve(LanguageType languageType) => served = Enum.IsDefined(languageType) ? languageType : LanguageType.CN;

    public static string GetWord(string keyString) => GetWord(keyString, Current);

    /// <summary>The text in that language, or the Chinese text where there is no translation.</summary>
    public static string GetWord(string keyString, LanguageType languageType) =>
        languageType == LanguageType.CN ? keyString : LangTemplate.Shipped.Find(keyString)?.values.In(languageType) ?? keyString;
}
