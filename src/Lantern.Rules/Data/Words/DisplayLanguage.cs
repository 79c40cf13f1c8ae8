namespace Lantern.Rules.Data.Words;

/// <summary>
/// The language into which texts are translated on the current thread. In the client it is the language of the running program. On a thread of the
/// server it is the language of the player being served. This lets client and server share rules and names.
/// </summary>
public static partial class DisplayLanguage
{
    static readonly int slot = Slots.NewSlot();
    [ThreadStatic] static LanguageType serverLanguage;

    public static LanguageType Current => Slots.Current is not { } program ? serverLanguage : program[slot] is LanguageType chosen ? chosen : LanguageType.CN;

    /// <summary>Sets the language of the running program.</summary>
    public static void SetInClient(LanguageType languageType) => Slots.Current![slot] = languageType;

    /// <summary>Sets the language on a thread of the server, until the next call.</summary>
    public static void SetOnServer(LanguageType languageType) => serverLanguage = Enum.IsDefined(languageType) ? languageType : LanguageType.CN;

    /// <summary>Returns the text in the display language. The text can contain values: $"魂力要求:{level}".</summary>
    public static string Word(Phrase text) => text.ToString();

    /// <summary>Separates a word from its value: <c>$"{Word("魂力")}{Colon}{level}"</c>. Includes a space in languages that need one.</summary>
    public static string Colon => ColonIn(Current);

    public static string ColonIn(LanguageType languageType) => languageType switch
    {
        LanguageType.CN or LanguageType.JP => ":",
        LanguageType.CN_F => "：",
        _ => ": ",
    };

    /// <summary>Separates a word from a bracket behind it: <c>$"{Word("战斗中")}{Space}(3/10)"</c>. Empty in Chinese and Japanese.</summary>
    public static string Space => Current is LanguageType.CN or LanguageType.CN_F or LanguageType.JP ? "" : " ";

    /// <summary>Returns the text with an exclamation mark. Spanish has one on both sides.</summary>
    public static string Exclaim(string text) => Current switch
    {
        LanguageType.ES => $"¡{text}!",
        LanguageType.JP or LanguageType.CN_F => $"{text}！",
        _ => $"{text}!",
    };

    public static string GetWord(string keyString) => GetWord(keyString, Current);

    /// <summary>Returns the text in the given language, or the Chinese text if there is no translation.</summary>
    public static string GetWord(string keyString, LanguageType languageType) =>
        languageType == LanguageType.CN ? keyString : LangTemplate.Shipped.Find(keyString)?.values.In(languageType) ?? keyString;
}
