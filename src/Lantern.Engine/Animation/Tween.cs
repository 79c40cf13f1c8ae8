namespace Lantern.Engine.Animation;

/// <summary>A change of a view over time, started by <see cref="TweenExtensions.Tween"/>.</summary>
public sealed class Tween
{
    readonly float seconds;
    readonly Ease ease;
    readonly Action<float> step;
    float elapsed;

    internal Tween(string? name, float seconds, Ease ease, Action<float> step)
    {
        Name = name;
        this.seconds = seconds;
        this.ease = ease;
        this.step = step;
    }

    public bool IsRunning { get; private set; } = true;

    internal string? Name { get; }

    /// <summary>Stops the tween and leaves the view as it is.</summary>
    public void Stop() => IsRunning = false;

    /// <summary>Jumps to the end of the change.</summary>
    public void Finish()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        step(1);
    }

    internal void Advance(float delta)
    {
        elapsed += delta;
        if (elapsed >= seconds)
            Finish();
        else if (IsRunning)
            step(ease.At(elapsed / seconds));
    }
}
