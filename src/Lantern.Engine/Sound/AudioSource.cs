using Lantern.Engine.Scene;

namespace Lantern.Engine.Sound;

/// <summary>Plays clips once, and one clip in a loop. The loop stops while the source is disabled or hidden, then starts again from the beginning.</summary>
public sealed class AudioSource : Component
{
    IAudioLoop? loop;
    bool isPlayRequested;
    float volume = 1;

    /// <summary>The clip that <see cref="Play"/> plays.</summary>
    public AudioClip? Clip { get; set; }

    /// <summary>Volume from 0 to 1. Values outside this range are clamped.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (loop is not null)
                loop.Volume = ClampedVolume;
        }
    }

    float ClampedVolume => Math.Clamp(volume, 0, 1);

    /// <summary>Plays the clip in a loop from the beginning. Clips joined by <see cref="AudioClip.AlternateWith"/> are played in turn.</summary>
    public void Play()
    {
        isPlayRequested = true;
        StopLoop();
        StartLoop();
    }

    /// <param name="volumeShare">Factor by which the source's <see cref="Volume"/> is multiplied.</param>
    /// <param name="pitch">Change of the pitch in octaves, from -1 (lower) to 1 (higher).</param>
    public void PlayOnce(AudioClip clip, float volumeShare = 1, float pitch = 0)
    {
        if (!Enabled || !IsShown || ClampedVolume == 0)
            return;
        try
        {
            App.Audio?.PlayOnce(clip, ClampedVolume * volumeShare, pitch);
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    protected override void OnEnable()
    {
        if (isPlayRequested)
            StartLoop();
    }

    protected override void OnDisable() => StopLoop();

    void StartLoop()
    {
        if (Clip is not null && Enabled && IsShown)
            loop = App.Audio?.PlayLoop(Clip, ClampedVolume);
    }

    void StopLoop()
    {
        loop?.Stop();
        loop = null;
    }
}
