using Lantern.Engine.Animation;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>The toast: one text for a moment, above everything and in nobody's way. A newer text takes the place of the old one.</summary>
public sealed class RequestTextDialog : BaseDialog<RequestTextDialog>
{
    const int FixedMsgDuring = 2000;

    Label txMsg = null!;
    StackLayout frame = null!;

    protected internal override Node Home => UiRoot.GetInstance().Notices;

    /// <summary>For so many milliseconds. Without a text the last one is shown again.</summary>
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

    /// <summary>Until someone hides it.</summary>
    public void Show(Phrase textString) => Show(() => txMsg.Text = textString.ToString());

    /// <summary>One of the messages that have a number, in the display language.</summary>
    public void ShowFixedMsg(int msgIndex)
    {
        Show(() => txMsg.Text = FixedMsgTemplate.GetMsgString(msgIndex));
        ShowWithAutoHide(null, FixedMsgDuring);
    }

    public void RequestHide() => Hide();

    protected override void SetUp()
    {
        SetMute(true);
        frame.GetComponent<Panel>()!.CatchesPointer = false;
    }

    protected override void OnShow()
    {
        // The time of the text before is none of this one's.
        Agenda.GetInstance().Cancel(this);
        frame.Settle();
    }

    protected override Node Build() => Layer(Layer(
        frame = Row(txMsg = Text("", 30).Centered()).Padding(new Insets(40, 24)).On(Theme.Toast).Pin(0.5f, 0.7f))
        .Stretch(new Insets(80, 0))).Stretch();
}
