using Lantern.Engine.Scene;

namespace Lantern.Engine.Sound;

/// <summary>Plays clips: short ones over each other, and one in a loop. Switched off it is silent; switched on again its loop begins anew.</summary>
public sealed class AudioSource : Component
{
    IAudioLoop? loop;
    bool isPlaying;
    float volume = 1;

    /// <summary>What <see cref="Play"/> plays.</summary>
    public AudioClip? Clip { get; set; }

    /// <summary>0 to 1; less counts as 0.</summary>
    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (loop is not null)
                loop.Volume = Loudness;
        }
    }

    float Loudness => Math.Clamp(volume, 0, 1);

    /// <summary>Plays the clip and what follows it, round and round.</summary>
    public void Play()
    {
        isPlaying = true;
        StopLoop();
        StartLoop();
    }

    /// <param name="share">Of the source's own volume.</param>
    /// <param name="pitch">In octaves, up or down.</param>
    public void PlayOnce(AudioClip clip, float share = 1, float pitch = 0)
    {
        if (!Enabled || !IsShown || Loudness == 0)
            return;
        try
        {
            App.Audio?.PlayOnce(clip, Loudness * share, pitch);
        }
        catch (Exception error)
        {
            App.Report(error);
        }
    }

    protected override void OnEnable()
    {
        if (isPlaying)
            StartLoop();
    }

    protected override void OnDisable() => StopLoop();

    void StartLoop()
    {
        if (Clip is not null && Enabled && IsShown)
            loop = App.Audio?.PlayLoop(Clip, Loudness);
    }

    void StopLoop()
    {
        loop?.Stop();
        loop = null;
    }
}
