namespace Lantern.Engine.Sound;

/// <summary>Where sound goes. Nothing that the program does depends on whether anything is heard.</summary>
public interface IAudioOutput
{
    /// <summary>Plays the clip from start to end, over whatever is playing.</summary>
    void PlayOnce(AudioClip clip, float volume);

    /// <summary>Plays the clip round and round until the loop is stopped.</summary>
    IAudioLoop PlayLoop(AudioClip clip, float volume);
}
