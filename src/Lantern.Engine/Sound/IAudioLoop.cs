namespace Lantern.Engine.Sound;

/// <summary>A clip that is playing in a loop. Its volume is a position of a slider, as in <see cref="IAudioOutput"/>.</summary>
public interface IAudioLoop
{
    float Volume { set; }

    void Stop();
}
