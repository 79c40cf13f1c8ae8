using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>
/// Makes the image on its node sway, to show that the game is waiting. It only appears after a moment, because most answers come at once, and it would
/// just flash.
/// </summary>
public sealed class SwayingLantern : Component
{
    const double HiddenSeconds = 0.3, FadeSeconds = 0.2;

    protected override void OnEnable() => StartRoutine(Sway());

    protected override void OnDisable() => StopRoutines();

    IEnumerator<Wait> Sway()
    {
        var start = App.Clock.GameSeconds;
        while (true)
        {
            var seconds = App.Clock.GameSeconds - start;
            Node.Pose = Pose.Rest with
            {
                Angle = 8 * MathF.Sin((float)seconds * 2.4f),
                Tint = Color.White.WithAlpha((float)Math.Clamp((seconds - HiddenSeconds) / FadeSeconds, 0, 1)),
            };
            yield return Wait.Frame;
        }
    }
}
