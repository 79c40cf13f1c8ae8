namespace Lantern.Engine.Sound;

/// <summary>
/// Plays sounds. Volumes are positions of a slider from 0 to 1. They are squared before they are applied, so that the whole length of the slider
/// makes a difference.
/// </summary>
public interface IAudioOutput
{
    /// <summary>Plays the clip once, in addition to other sounds.</summary>
    /// <param name="pitch">Change of the pitch in octaves, from -1 (lower) to 1 (higher).</param>
    void PlayOnce(AudioClip clip, float volume, float pitch);

    /// <summary>Plays the clip in a loop until the loop is stopped. Clips joined by <see cref="AudioClip.AlternateWith"/> are played in turn.</summary>
    IAudioLoop PlayLoop(AudioClip clip, float volume);
}
