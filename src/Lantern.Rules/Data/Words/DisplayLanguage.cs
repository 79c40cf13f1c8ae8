namespace Lantern.Rules.Data.Words;

/// <summary>
/// The language in which the texts of the data read on this thread: that of the running program, and on a server's thread that of
/// the player whom it serves. So rules and names are the same functions at both ends.
/// </summary>
public static partial class DisplayLanguage
{
    static readonly int slot = Slots.New();
    [ThreadStatic] static LanguageType served;

    public static LanguageType Current => Slots.Current is not { } program ? served : program[slot] is LanguageType chosen ? chosen : LanguageType.CN;

    /// <summary>What the running program speaks from now on.</summary>
    public static void Choose(LanguageType languageType) => Slots.Current![slot] = languageType;

    /// <summary>On a thread of a server, until it serves someone else.</summary>
    public static void Serve(LanguageType languageType) => served = Enum.IsDefined(languageType) ? languageType : LanguageType.CN;

    /// <summary>The text in the display language, also $"魂力要求:{level}".</summary>
    public static string Word(Phrase text) => text.ToString();

    /// <summary>Between a word and its value: <c>$"{Word("魂力")}{Colon}{level}"</c>. Chinese letters leave room enough of their own.</summary>
    public static string Colon => ColonIn(Current);

    public static string ColonIn(LanguageType languageType) => languageType switch
    {
        LanguageType.CN or LanguageType.JP => ":",
        LanguageType.CN_F => "：",
        _ => ": ",
    };

    /// <summary>Between a word and what stands in brackets behind it: <c>$"{Word("战斗中")}{Space}(3/10)"</c>.</summary>
    public static string Space => Current is LanguageType.CN or LanguageType.CN_F or LanguageType.JP ? "" : " ";

    /// <summary>Spanish marks a call at its beginning, too.</summary>
    public static string Exclaim(string text) => Current switch
    {
        LanguageType.ES => $"¡{text}!",
        LanguageType.JP or LanguageType.CN_F => $"{text}！",
        _ => $"{text}!",
    };

    public static string GetWord(string keyString) => GetWord(keyString, Current);

    /// <summary>The text in that language, or the Chinese text where there is no translation.</summary>
    public static string GetWord(string keyString, LanguageType languageType) =>
        languageType == LanguageType.CN ? keyString : LangTemplate.Shipped.Find(keyString)?.values.In(languageType) ?? keyString;
}
