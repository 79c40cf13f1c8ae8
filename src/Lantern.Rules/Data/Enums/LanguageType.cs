namespace Lantern.Rules.Data.Enums;

/// <summary>The display languages. The server counts them from 1.</summary>
public enum LanguageType
{
    CN,
    EN,
    JP,
    KR,
    CN_F,
    RU,
    ES,
    IT,
}
