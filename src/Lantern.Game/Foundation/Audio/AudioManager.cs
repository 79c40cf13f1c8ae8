using System.Diagnostics.CodeAnalysis;
using Lantern.Engine.Sound;

namespace Lantern.Game.Foundation.Audio;

/// <summary>Plays short sound effects, chosen by number or given as a clip.</summary>
public sealed class AudioManager : SceneSingleton<AudioManager>
{
    /// <summary>Seconds of a clip that are played. The rest is cut off.</summary>
    const float EffectClipMaxLength = 0.75f;

    /// <summary>Seconds for which a sound of a fight makes the following ones softer.</summary>
    const float SofteningTime = 0.25f;

    /// <summary>Maximum random change in the pitch of a sound of a fight, in octaves up or down.</summary>
    const float PitchVariation = 0.06f;

    /// <summary>Separate from App.Random, so that sounds don't affect the random numbers of the game.</summary>
    readonly Random random = new();

    /// <summary>Times at which the latest sounds of a fight started, oldest first.</summary>
    readonly Queue<double> fightSoundTimes = [];

    /// <summary>Real time at which each clip was last started, in seconds.</summary>
    readonly Dictionary<AudioClip, double> startedAt = [];

    readonly Dictionary<AudioClip, AudioClip> trimmedClips = [];
    AudioSource source = null!;

    /// <summary>The effects, indexed by sound number.</summary>
    public IReadOnlyList<AudioClip?> Clips { get; set; } = SoundLibrary.Effects;

    /// <summary>Minimum time between two plays of the same clip, in seconds.</summary>
    public float OffsetDuring { get; set; } = 0.05f;

    /// <summary>Sets the volume, from 0 to 1. At 0 the effects are switched off and their samples released.</summary>
    public void SetAudioValue(float value)
    {
        source.Volume = value;
        source.Enabled = value != 0;
        if (!source.Enabled)
            ClearCache();
        else
            foreach (var clip in Clips)
                clip?.Preload();
    }

    /// <summary>Releases the samples of all clips, except those of the shortened copies.</summary>
    public void ClearCache()
    {
        foreach (var clip in startedAt.Keys.Concat(Clips))
            clip?.Release();
        startedAt.Clear();
    }

    public void PlayOnce(int audioIndex)
    {
        if (audioIndex >= 0 && audioIndex < Clips.Count)
            PlayOnce(Clips[audioIndex]);
    }

    public void PlayOnce(AudioClip? audioClip)
    {
        if (MayStart(audioClip))
            source.PlayOnce(Trim(audioClip));
    }

    /// <summary>Plays a sound of a fight. It is softer if others have just started, so that a large fight is hardly louder than a duel.</summary>
    public void PlayInFight(AudioClip? audioClip)
    {
        if (!MayStart(audioClip))
            return;
        var now = App.Clock.RealSeconds;
        while (fightSoundTimes.TryPeek(out var oldest) && now - oldest > SofteningTime)
            fightSoundTimes.Dequeue();
        // The output squares the volume, so this gives the nth sound an amplitude of 1/√n.
        source.PlayOnce(Trim(audioClip), MathF.Pow(1 + fightSoundTimes.Count, -0.25f), PitchVariation * (2 * random.NextSingle() - 1));
        fightSoundTimes.Enqueue(now);
    }

    protected override void Init()
    {
        source = GetComponent<AudioSource>() ?? Node.AddComponent<AudioSource>();
        Enabled = false;
    }

    bool MayStart([NotNullWhen(true)] AudioClip? audioClip)
    {
        if (!source.Enabled || audioClip is null)
            return false;
        var now = App.Clock.RealSeconds;
        if (startedAt.TryGetValue(audioClip, out var previousStart) && now - previousStart < OffsetDuring)
            return false;
        startedAt[audioClip] = now;
        return true;
    }

    AudioClip Trim(AudioClip clip)
    {
        if (trimmedClips.TryGetValue(clip, out var trimmed))
            return trimmed;
        try
        {
            if (clip.Length <= EffectClipMaxLength)
                return clip;
            var sampleCount = (int)(EffectClipMaxLength * clip.SampleRate) * clip.Channels;
            return trimmedClips[clip] = new AudioClip(clip.Name + "_trimmed", clip.Channels, clip.SampleRate, clip.Samples[..sampleCount].ToArray());
        }
        catch (Exception)
        {
            // The audio source reports an unreadable clip when playing it.
            return clip;
        }
    }
}
