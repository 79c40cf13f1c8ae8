namespace Lantern.Game.World;

/// <summary>The words for the result of a duel.</summary>
static class DuelResult
{
    /// <summary>Returns the word for the result. Chinese uses its general word for failure for a lost duel, other languages have one of their own.</summary>
    public static string Of(bool isWon) => isWon ? "胜利" : DisplayLanguage.Current == LanguageType.CN ? "失败" : "战败";
}
