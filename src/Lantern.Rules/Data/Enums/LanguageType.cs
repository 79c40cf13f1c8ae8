namespace Lantern.Rules.Data.Enums;

/// <summary>The display languages. Messages contain the value plus 1.</summary>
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
