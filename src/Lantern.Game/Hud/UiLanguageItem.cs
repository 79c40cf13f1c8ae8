/*
 * Draws one tappable row with a letter and a language name, and passes its language to a callback
 * when tapped. Build creates empty labels, so SetData can fill them only afterwards.
 */
namespace Lantern.Game.Hud;

/// <summary>A language to choose, with its name in that language.</summary>
public sealed class UiLanguageItem : Component
{
    Label icon = null!;
    Label txName = null!;
    LanguageType languageType;
    Action<LanguageType>? onClick;

    public void SetData(LanguageType languageType, string letter, Action<LanguageType> onClick)
    {
        this.languageType = languageType;
        this.onClick = onClick;
        icon.Text = letter;
        txName.Text = EnumUtil.GetInstance().Enum2Name(languageType);
    }

    /// <summary>
    /// The lambda reads both fields at the tap, so it uses what SetData stored after the button was
    /// built; before that, a tap does nothing.
    /// </summary>
    protected override Node Build() => Button(
        Row(
            Layer(icon = Text("", 28, Theme.Gold).Bold().Centered().Stretch()).Size(60, 60).Background(Theme.Well),
            txName = Text("", 32).GrowX()).Spacing(Theme.Margin).Padding(new Insets(Theme.Margin, 0)).Height(Theme.TouchSize + 8),
        () => onClick?.Invoke(languageType));
}
