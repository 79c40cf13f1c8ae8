/*
 * Plays clips once a background task has found a working device. PlayOnce turns a clip into a
 * sound effect on first use and keeps it until the clip is released, while PlayLoop hands the clip
 * to a MusicLoop. Both wait on or check the same task.
 */
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Lantern.Engine.Sound;

/// <summary>The sound output of the player's device. It is opened in the background. Until then, and if there is no sound card, nothing is heard.</summary>
public sealed class SoundCard : IAudioOutput
{
    readonly Task<bool> opening = Task.Run(Open);
    readonly Dictionary<AudioClip, SoundEffect> effects = [];

    public void PlayOnce(AudioClip clip, float volume, float pitch)
    {
        // Nothing is queued, so a sound requested too early is lost.
        if (opening is not { IsCompletedSuccessfully: true, Result: true } || SoundDevice.IsLost)
            return;
        if (!effects.TryGetValue(clip, out var effect))
        {
            effects[clip] = effect = Load(clip);
            clip.Released += () => Drop(clip);
        }
        // The volume is squared: 0.5 plays at 0.25.
        effect.Play(volume * volume, pitch, 0);
    }

    public IAudioLoop PlayLoop(AudioClip clip, float volume)
    {
        var loop = new MusicLoop(clip) { Volume = volume };
        // The caller gets the loop at once, though it may start later.
        App.Current.MainThread.Run(async () =>
        {
            if (await opening)
                await loop.Play();
        });
        return loop;
    }

    void Drop(AudioClip clip)
    {
        if (effects.Remove(clip, out var effect))
            effect.Dispose();
    }

    static bool Open()
    {
        try
        {
            // Creating one silent sample forces the audio system to start, so missing hardware or
            // libraries show up here.
            new SoundEffect(new byte[2], 44100, AudioChannels.Mono).Dispose();
            SoundDevice.Watch();
            return true;
        }
        catch (Exception error) when (error is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            return false;
        }
    }

    static SoundEffect Load(AudioClip clip) =>
        new(MemoryMarshal.AsBytes(clip.Samples).ToArray(), clip.SampleRate, (AudioChannels)clip.Channels);
}
