using System.Diagnostics.CodeAnalysis;
using Lantern.Engine.Sound;

namespace Lantern.Game.Foundation.Audio;

/// <summary>Plays the short sounds, chosen by number or given as a clip. None starts twice in a moment, and none lasts long.</summary>
public sealed class AudioManager : SceneSingleton<AudioManager>
{
    const float EffectClipMaxLength = 0.75f;

    /// <summary>Blows within so many seconds are heard as one noise.</summary>
    const float CrowdTime = 0.25f;

    /// <summary>In octaves, up or down: the same blow a thousand times over would tire.</summary>
    const float Variation = 0.06f;

    /// <summary>Its own, since the fight draws from one that must not depend on what is heard.</summary>
    readonly Random random = new();

    readonly Queue<double> blows = [];
    readonly Dictionary<AudioClip, double> startedAt = [];
    readonly Dictionary<AudioClip, AudioClip> trimmedClips = [];
    AudioSource source = null!;

    /// <summary>The effects by sound number.</summary>
    public IReadOnlyList<AudioClip?> Clips { get; set; } = SoundLibrary.Effects;

    /// <summary>The same clip is not started again within so many seconds.</summary>
    public float OffsetDuring { get; set; } = 0.05f;

    /// <summary>A volume of 0 switches the effects off and gives their data back.</summary>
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

    /// <summary>The cut copies stay.</summary>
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

    /// <summary>For the sounds of a fight: the more of them there are, the softer each is, so that a crowd is as loud as a duel.</summary>
    public void PlayInFight(AudioClip? audioClip)
    {
        if (!MayStart(audioClip))
            return;
        var now = App.Clock.RealSeconds;
        while (blows.TryPeek(out var first) && now - first > CrowdTime)
            blows.Dequeue();
        // What is heard follows the square of a volume.
        source.PlayOnce(Trim(audioClip), MathF.Pow(1 + blows.Count, -0.25f), Variation * (2 * random.NextSingle() - 1));
        blows.Enqueue(now);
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
        if (startedAt.TryGetValue(audioClip, out var last) && now - last < OffsetDuring)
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
            var length = (int)(EffectClipMaxLength * clip.SampleRate) * clip.Channels;
            return trimmedClips[clip] = new AudioClip(clip.Name + "_trimmed", clip.Channels, clip.SampleRate, clip.Samples[..length].ToArray());
        }
        catch (Exception)
        {
            // A clip that can't be read is the source's to report.
            return clip;
        }
    }
}
