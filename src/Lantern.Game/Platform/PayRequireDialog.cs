namespace Lantern.Game.Platform;

/// <summary>Blocks the screen from the start of a purchase until the store answers.</summary>
public sealed class PayRequireDialog : BaseDialog<PayRequireDialog>
{
    protected override void SetUp() => SetMute(true);

    protected override Node Build() =>
        Layer(Column(SwayingLantern(160), Muted("等商店回话…").Centered()).Aligned(Align.Center, Align.Center).Pin(0.5f, 0.5f)).Background(Theme.Veil).Stretch();
}
