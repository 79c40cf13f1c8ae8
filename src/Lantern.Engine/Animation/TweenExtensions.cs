using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Animation;

/// <summary>Short movements of views, started in one line.</summary>
public static class TweenExtensions
{
    /// <summary>
    /// Calls <paramref name="step"/> now with the start and then on every frame with the share of the change made so far,
    /// at last with exactly 1; at once when the view is or becomes hidden. A name makes it replace the running one of that name.
    /// </summary>
    public static Tween Tween(this Component view, float seconds, Action<float> step, Ease ease = Ease.Out, string? name = null)
    {
        var tween = new Tween(name, seconds, ease, step);
        (view.GetComponent<TweenHost>() ?? view.Node.AddComponent<TweenHost>()).Add(tween);
        return tween;
    }

    /// <summary>A window or a panel that opens: it comes a little nearer and clears up.</summary>
    public static Tween Settle(this Component view) => view.Tween(0.18f, t => view.Node.Pose = Pose.Rest with
    {
        Scale = new Vector2(0.94f + 0.06f * t),
        Tint = Color.White.WithAlpha(Math.Min(1, 0.2f + t)),
    }, Ease.Out, nameof(Settle));

    /// <summary>Something that was hit or refused: it jolts sideways.</summary>
    public static Tween Jolt(this Component view) => view.Tween(0.24f, t => view.Node.Pose = Pose.Rest with
    {
        Shift = new Vector2(12 * (1 - t) * MathF.Sin(t * MathF.Tau * 2), 0),
    }, Ease.Linear, nameof(Jolt));
}
