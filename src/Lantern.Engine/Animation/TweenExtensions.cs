using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Animation;

/// <summary>Starts short animations of components.</summary>
public static class TweenExtensions
{
    /// <summary>
    /// Calls <paramref name="step"/> now with 0, then on every frame with the progress of the change (0 = start, 1 = end), finally with exactly 1. If
    /// the component is or becomes hidden, the tween finishes at once. A tween with a key replaces a running one with the same key on the same node.
    /// </summary>
    public static Tween Tween(this Component component, float seconds, Action<float> step, Ease ease = Ease.Out, string? key = null)
    {
        var tween = new Tween(key, seconds, ease, step);
        (component.GetComponent<TweenHost>() ?? component.Node.AddComponent<TweenHost>()).Add(tween);
        return tween;
    }

    /// <summary>Plays the opening animation of a window or panel: it grows slightly to its full size and fades in.</summary>
    public static Tween PlayOpening(this Component view) => view.Tween(0.18f, t => view.Node.Pose = Pose.Rest with
    {
        Scale = new Vector2(0.94f + 0.06f * t),
        Tint = Color.White.WithAlpha(Math.Min(1, 0.2f + t)),
    }, Ease.Out, nameof(PlayOpening));

    /// <summary>Shakes the component sideways, to show that the player has to enter something else or confirm something first.</summary>
    public static Tween Shake(this Component component) => component.Tween(0.24f, t => component.Node.Pose = Pose.Rest with
    {
        Shift = new Vector2(12 * (1 - t) * MathF.Sin(t * MathF.Tau * 2), 0),
    }, Ease.Linear, nameof(Shake));
}
