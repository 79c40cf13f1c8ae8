namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Keeps the player's hands off everything while the game waits for an answer. A lantern sways meanwhile.</summary>
public sealed class WaitingDialog : BaseDialog<WaitingDialog>
{
    protected override void SetUp() => SetMute(true);

    protected override Node Build() => Layer(SwayingLantern(160).Pin(0.5f, 0.5f)).On(Theme.Veil).Stretch();
}
