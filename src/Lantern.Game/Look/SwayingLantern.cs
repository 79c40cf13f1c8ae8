using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>Makes the image on its node sway, to show that the game is waiting.</summary>
public sealed class SwayingLantern : Component
{
    protected override void OnEnable() => StartRoutine(Sway());

    protected override void OnDisable() => StopRoutines();

    IEnumerator<Wait> Sway()
    {
        var start = App.Clock.GameSeconds;
        while (true)
        {
            Node.Pose = Pose.Rest with { Angle = 8 * MathF.Sin((float)(App.Clock.GameSeconds - start) * 2.4f) };
            yield return Wait.Frame;
        }
    }
}
