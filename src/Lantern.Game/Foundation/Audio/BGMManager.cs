using Lantern.Engine.Sound;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Audio;

/// <summary>Plays a piece of music, or two in turn, round and round. Others take their place by fading: the old out, then the new in.</summary>
public sealed class BGMManager : SceneSingleton<BGMManager>, IFixedStep
{
    readonly HashSet<AudioClip> startedTracks = [];
    AudioSource source = null!;
    AudioClip? currentTrack;
    MusicState state;
    float defaultVolume = 1;
    float fadeVolume;

    public enum MusicState
    {
        /// <summary>The new track takes the place of the old one.</summary>
        None,

        /// <summary>The new track fades in.</summary>
        Start,

        /// <summary>The old track fades out.</summary>
        Disappear,
    }

    /// <summary>Volume a second.</summary>
    public float ChangeMusicSpeed { get; set; } = 0.5f;

    /// <summary>A volume of 0 switches the music off and gives its data back. Switched on again, the current track begins anew.</summary>
    public void SetAudioValue(float value)
    {
        defaultVolume = value;
        // The next change fades out from what is heard now, and one that is under way grows no louder than that.
        if (currentTrack is not null && (!Enabled || fadeVolume > value))
            fadeVolume = value;
        source.Volume = Enabled ? fadeVolume : value;
        source.Enabled = value != 0;
        if (!source.Enabled)
            ClearCache();
    }

    /// <summary>What is playing plays on.</summary>
    public void ClearCache()
    {
        foreach (var track in startedTracks)
            track.Release();
        startedTracks.Clear();
    }

    /// <summary>Changes the track; nothing is silence. While the music is off, the track waits until it is switched on.</summary>
    public void Play(AudioClip? audioClip)
    {
        if (audioClip == currentTrack)
            return;
        currentTrack = audioClip;
        if (!source.Enabled)
        {
            Begin();
            return;
        }
        if (audioClip is not null)
            startedTracks.Add(audioClip);
        state = MusicState.Disappear;
        Enabled = true;
    }

    /// <summary>Runs only while the track changes.</summary>
    public void FixedStep()
    {
        var change = App.Clock.FixedDelta * ChangeMusicSpeed;
        switch (state)
        {
            case MusicState.Disappear:
                fadeVolume -= change;
                if (fadeVolume <= 0)
                    state = MusicState.None;
                source.Volume = fadeVolume;
                break;
            case MusicState.None:
                fadeVolume = 0;
                Begin();
                state = MusicState.Start;
                break;
            case MusicState.Start:
                fadeVolume += change;
                if (fadeVolume >= defaultVolume)
                {
                    fadeVolume = defaultVolume;
                    Enabled = false;
                }
                source.Volume = fadeVolume;
                break;
        }
    }

    protected override void Init()
    {
        source = GetComponent<AudioSource>() ?? Node.AddComponent<AudioSource>();
        source.Volume = defaultVolume;
        Enabled = false;
    }

    /// <summary>Of two pieces that take turns either may be the first, so that not every evening has the same beginning.</summary>
    void Begin()
    {
        source.Clip = App.Random.Range(0, 2) == 0 ? currentTrack : currentTrack?.Next;
        source.Play();
    }
}
