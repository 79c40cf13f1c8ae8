namespace Lantern.Game.Hud;

public sealed class AnnouncementDialog : BaseDialog<AnnouncementDialog>
{
    Label txTitle = null!;
    Label txContent = null!;
    ScrollView content = null!;

    public void Show(string titleString, string contentString)
    {
        txTitle.Text = titleString;
        txContent.Text = contentString;
        Show();
        content.VerticalPosition = 1;
    }

    protected override Node Build() => Window("", content = Scroll(txContent = Text("", 30).Plain()), PrimaryButton("知道了", Hide)).With(out txTitle, out _);
}
