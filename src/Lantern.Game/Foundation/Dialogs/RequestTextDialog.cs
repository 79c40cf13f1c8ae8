using Lantern.Engine.Animation;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>The toast: a short text above all views that doesn't block the pointer. A newer text replaces the old one.</summary>
public sealed class RequestTextDialog : BaseDialog<RequestTextDialog>
{
    const int FixedMsgMilliseconds = 2000;

    Label txMsg = null!;
    StackLayout frame = null!;

    protected internal override Node Parent => UiRoot.GetInstance().Notices;

    /// <summary>Shows the text for <paramref name="delayDuring"/> milliseconds. Null shows the previous text again.</summary>
    public void ShowWithAutoHide(Phrase? disMissString, int delayDuring)
    {
        if (disMissString is { } words)
            Show(words);
        else
            Show();
        if (delayDuring < 1)
            Hide();
        else
            Later(delayDuring / 1000f, RequestHide, this);
    }

    /// <summary>Shows the text until <see cref="RequestHide"/> is called or a newer text replaces it.</summary>
    public void Show(Phrase textString) => Show(() => txMsg.Text = textString.ToString());

    /// <summary>Shows the predefined message with this number, in the display language.</summary>
    public void ShowFixedMsg(int msgIndex)
    {
        Show(() => txMsg.Text = FixedMsgTemplate.GetMsgString(msgIndex));
        ShowWithAutoHide(null, FixedMsgMilliseconds);
    }

    public void RequestHide() => Hide();

    protected override void SetUp()
    {
        SetMute(true);
        frame.GetComponent<Panel>()!.CatchesPointer = false;
    }

    protected override void OnShow()
    {
        // Cancel the timer of the previous text, so that it doesn't hide this one.
        Agenda.GetInstance().Cancel(this);
        frame.PlayOpening();
    }

    protected override Node Build() => Layer(Layer(
        frame = Row(txMsg = Text("", 30).Centered()).Padding(new Insets(40, 24)).Background(Theme.Toast).Pin(0.5f, 0.78f))
        .Stretch(new Insets(80, 0))).Stretch();
}
