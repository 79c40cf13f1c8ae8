namespace Lantern.Game.World;

static class DuelResult
{
    /// <summary>Returns the untranslated word for the result. For a lost duel, Chinese shows "failure", while other languages translate "defeat".</summary>
    public static string Of(bool isWon) => isWon ? "胜利" : DisplayLanguage.Current == LanguageType.CN ? "失败" : "战败";
}
