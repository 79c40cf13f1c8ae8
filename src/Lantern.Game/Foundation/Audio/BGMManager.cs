using Lantern.Engine.Sound;
using Lantern.Engine.Timing;

namespace Lantern.Game.Foundation.Audio;

/// <summary>Plays a music track in a loop, or two tracks alternately. To change the music, it fades the old one out and then the new one in.</summary>
public sealed class BGMManager : SceneSingleton<BGMManager>, IFixedStep
{
    readonly HashSet<AudioClip> startedTracks = [];
    AudioSource source = null!;
    AudioClip? currentTrack;
    MusicState state;
    float chosenVolume = 1;
    float fadeVolume;

    public enum MusicState
    {
        /// <summary>The old track is silent and the new one starts.</summary>
        None,

        /// <summary>The new track fades in.</summary>
        Start,

        /// <summary>The old track fades out.</summary>
        Disappear,
    }

    /// <summary>Speed of fading, in volume per second.</summary>
    public float ChangeMusicSpeed { get; set; } = 0.5f;

    /// <summary>Sets the volume, from 0 to 1. At 0 the music is off. When it is switched on again, the current track starts from its beginning.</summary>
    public void SetAudioValue(float value)
    {
        chosenVolume = value;
        // The next fade-out starts from this volume, and a fade that is in progress doesn't exceed it.
        if (currentTrack is not null && (!Enabled || fadeVolume > value))
            fadeVolume = value;
        source.Volume = Enabled ? fadeVolume : value;
        source.Enabled = value != 0;
        if (!source.Enabled)
            ClearCache();
    }

    /// <summary>Releases the samples of all tracks. The track that is playing continues.</summary>
    public void ClearCache()
    {
        foreach (var track in startedTracks)
            track.Release();
        startedTracks.Clear();
    }

    /// <summary>Changes the track; null stops the music. If the music is switched off, the track starts when the music is switched on.</summary>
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
                if (fadeVolume >= chosenVolume)
                {
                    fadeVolume = chosenVolume;
                    Enabled = false;
                }
                source.Volume = fadeVolume;
                break;
        }
    }

    protected override void Init()
    {
        source = GetComponent<AudioSource>() ?? Node.AddComponent<AudioSource>();
        source.Volume = chosenVolume;
        Enabled = false;
    }

    /// <summary>Starts the current track. If it alternates with a second track, a random one of the two comes first.</summary>
    void Begin()
    {
        source.Clip = App.Random.Range(0, 2) == 0 ? currentTrack : currentTrack?.Next;
        source.Play();
    }
}
