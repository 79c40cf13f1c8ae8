using Lantern.Rules.Data.Loading;

namespace Lantern.Rules.Data;

/// <summary>Base of entries that players see. Name and description are Chinese; the word table holds their translations.</summary>
public abstract class IndexTemplate : DataAsset
{
    /// <summary>The name of an icon.</summary>
    [Short("icon"), Picture] public string sprite = "";
    [Short("tint")] public Color spriteColor;
    [Short("text"), Shown] public string description = "";

    public virtual string GetName() => DisplayLanguage.GetWord(name);

    public virtual string GetName(LanguageType languageType) => DisplayLanguage.GetWord(name, languageType);

    public string GetGlobalDesc() => GetGlobalDesc(DisplayLanguage.Current);

    /// <summary>
    /// Returns the translated description. Chinese and Japanese text may break between any two characters, so its spaces become
    /// non-breaking.
    /// </summary>
    public virtual string GetGlobalDesc(LanguageType languageType)
    {
        var text = DisplayLanguage.GetWord(description, languageType);
        return languageType is LanguageType.CN or LanguageType.CN_F or LanguageType.JP ? text.Replace(' ', '\u00A0') : text;
    }
}
