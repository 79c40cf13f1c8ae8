namespace Lantern.Engine.Sound;

/// <summary>
/// Where sound goes. Nothing that the program does depends on whether anything is heard. Volumes are those of a slider, 0 to 1: what is
/// heard follows their square, so that the whole way of the slider counts.
/// </summary>
public interface IAudioOutput
{
    /// <summary>Plays the clip from start to end, over whatever is playing.</summary>
    /// <param name="pitch">In octaves, up or down.</param>
    void PlayOnce(AudioClip clip, float volume, float pitch);

    /// <summary>Plays the clip and what follows it, round and round, until the loop is stopped.</summary>
    IAudioLoop PlayLoop(AudioClip clip, float volume);
}
