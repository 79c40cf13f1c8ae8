using Lantern.Engine.Animation;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>
/// Blocks the screen while the game waits for an answer. After a moment it darkens the screen and shows a swaying lantern. Earlier, the screen would only
/// flash, because most answers come at once.
/// </summary>
public sealed class WaitingDialog : BaseDialog<WaitingDialog>
{
    const float SecondsUntilVisible = 0.3f, FadeSeconds = 0.2f;

    protected override void SetUp() => SetMute(true);

    protected override void OnEnable() => this.Tween(SecondsUntilVisible + FadeSeconds, t => Node.Pose = Pose.Rest with
    {
        Tint = Color.White.WithAlpha(Math.Max(0, 1 - (1 - t) * (SecondsUntilVisible + FadeSeconds) / FadeSeconds)),
    }, Ease.Linear);

    protected override Node Build() => Layer(SwayingLantern(160).Pin(0.5f, 0.5f)).Background(Theme.Veil).Stretch();
}
