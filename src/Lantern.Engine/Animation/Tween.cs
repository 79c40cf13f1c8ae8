namespace Lantern.Engine.Animation;

/// <summary>A gradual change on the screen, such as of a size or colour, started by <see cref="TweenExtensions.Tween"/>.</summary>
public sealed class Tween
{
    readonly float seconds;
    readonly Ease ease;
    readonly Action<float> step;
    float elapsed;

    internal Tween(string? key, float seconds, Ease ease, Action<float> step)
    {
        Key = key;
        this.seconds = seconds;
        this.ease = ease;
        this.step = step;
    }

    public bool IsRunning { get; private set; } = true;

    internal string? Key { get; }

    /// <summary>Stops the change where it is, without jumping to its end.</summary>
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
