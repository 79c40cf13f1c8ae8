namespace Lantern.Game.World;

static class DuelResult
{
    static readonly Color wonColor = Color.FromHex("#63C234"), lostColor = Color.FromHex("#FF3333");

    /// <summary>Returns the colour of the result in the reports of the arenas.</summary>
    public static Color ColorOf(bool isWon) => isWon ? wonColor : lostColor;

    /// <summary>Returns the untranslated word for the result. For a lost duel, Chinese shows "failure", while other languages translate "defeat".</summary>
    public static string Of(bool isWon) => isWon ? "胜利" : DisplayLanguage.Current == LanguageType.CN ? "失败" : "战败";
}
