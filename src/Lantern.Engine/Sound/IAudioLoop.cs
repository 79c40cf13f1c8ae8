namespace Lantern.Engine.Sound;

public interface IAudioLoop
{
    float Volume { set; }

    void Stop();
}
