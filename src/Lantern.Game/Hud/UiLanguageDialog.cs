/*
 * Offers the languages as a scrolling list and applies the one tapped. Build creates the empty
 * column, SetUp then fills it with one UiLanguageItem per entry, and each item reports its tap to
 * OnClick, which sets the language and closes the dialog.
 */
namespace Lantern.Game.Hud;

public sealed class UiLanguageDialog : BaseDialog<UiLanguageDialog>
{
    /// <summary>The languages in the order of the list, each with a typical letter as icon.</summary>
    static readonly (LanguageType Language, string Letter)[] languages =
    [
        (LanguageType.CN, "简"), (LanguageType.CN_F, "繁"), // Not translated.
        (LanguageType.EN, "En"), (LanguageType.JP, "あ"), (LanguageType.KR, "한"), (LanguageType.RU, "Я"), (LanguageType.ES, "Ñ"), (LanguageType.IT, "It"),
    ];

    StackLayout parent = null!;

    protected override void SetUp()
    {
        // Needs the column from Build. A new entry in the array is enough to get another row.
        foreach (var (language, letter) in languages)
            parent.Node.Add<UiLanguageItem>().SetData(language, letter, OnClick);
    }

    void OnClick(LanguageType languageType)
    {
        LanguageManager.GetInstance().SetLanguageType(languageType);
        Hide();
    }

    protected override Node Build() => Window("选择语言", Scroll(parent = Column().Spacing(Theme.SmallGap))).WithWidth(720);
}
