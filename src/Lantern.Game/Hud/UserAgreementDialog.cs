/*
 * Loads the agreement from a text file named after the current language, such as EN.txt for
 * LanguageType.EN, and shows an empty window if that file doesn't exist.
 */
namespace Lantern.Game.Hud;

/// <summary>The user agreement in the display language, from assets/agreement.</summary>
public sealed class UserAgreementDialog : BaseDialog<UserAgreementDialog>
{
    Label txContent = null!;

    protected override void Refresh()
    {
        var file = Assets.PathOf($"agreement/{LanguageManager.GetInstance().GetCurrentLanguageType()}.txt");
        txContent.Text = File.Exists(file) ? File.ReadAllText(file).TrimEnd() : "";
    }

    protected override Node Build() => Window("用户协议", Scroll(txContent = Text("", 28)));
}
