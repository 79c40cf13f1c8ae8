/*
 * Puts an announcement's title and content into the labels that Build creates, before the
 * parameterless Show opens the window with them.
 */
namespace Lantern.Game.Hud;

public sealed class AnnouncementDialog : BaseDialog<AnnouncementDialog>
{
    Label txTitle = null!;
    Label txContent = null!;

    public void Show(string titleString, string contentString)
    {
        txTitle.Text = titleString;
        txContent.Text = contentString;
        Show();
    }

    protected override Node Build() => Window("", Scroll(txContent = Text("", 30).Verbatim()), PrimaryButton("知道了", Hide)).With(out txTitle, out _);
}
