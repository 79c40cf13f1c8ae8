using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Dialogs;

/// <summary>Keeps the player's hands off everything while the game waits for an answer. A lantern sways meanwhile.</summary>
public sealed class WaitingDialog : BaseDialog<WaitingDialog>
{
    Image lantern = null!;

    protected override void SetUp() => SetMute(true);

    protected override void OnShow()
    {
        StopRoutines();
        StartRoutine(Sway());
    }

    IEnumerator<Wait> Sway()
    {
        var start = App.Clock.GameSeconds;
        while (true)
        {
            lantern.Node.Pose = Pose.Rest with { Turn = 8 * MathF.Sin((float)(App.Clock.GameSeconds - start) * 2.4f) };
            yield return Wait.Frame;
        }
    }

    protected override Node Build() => Layer(
        Layer(lantern = Icon("asian-lantern", 160).Pin(0.5f, 1)).Size(160, 160).Pin(0.5f, 0.5f)).On(Theme.Veil).Stretch();
}
