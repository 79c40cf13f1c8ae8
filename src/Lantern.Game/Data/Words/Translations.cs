namespace Lantern.Game.Data.Words;

public static class Translations
{
    /// <summary>The first entry for that language; an empty one counts.</summary>
    public static string? In(this List<KeyValue<LanguageType, string>> translations, LanguageType languageType)
    {
        foreach (var translation in translations)
            if (translation.key == languageType)
                return translation.value;
        return null;
    }
}
