namespace Lantern.Game.World;

/// <summary>How a duel has ended.</summary>
static class DuelResult
{
    /// <summary>In Chinese a lost duel has "failed", like anything else that does. Other languages have a word of their own for it.</summary>
    public static string Of(bool isWon) => isWon ? "胜利" : DisplayLanguage.Current == LanguageType.CN ? "失败" : "战败";
}
