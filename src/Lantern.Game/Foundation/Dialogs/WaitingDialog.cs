namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Blocks the screen and shows a swaying lantern while the game waits for an answer.</summary>
public sealed class WaitingDialog : BaseDialog<WaitingDialog>
{
    protected override void SetUp() => SetMute(true);

    protected override Node Build() => Layer(SwayingLantern(160).Pin(0.5f, 0.5f)).Background(Theme.Veil).Stretch();
}
