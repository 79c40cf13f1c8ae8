using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Lantern.Engine.Sound;

/// <summary>The player's loudspeakers. It opens in the background; until then, and for ever without a sound card, it is silent.</summary>
public sealed class SoundCard : IAudioOutput
{
    readonly Task<bool> opening = Task.Run(Open);
    readonly Dictionary<AudioClip, SoundEffect> effects = [];

    public void PlayOnce(AudioClip clip, float volume, float pitch)
    {
        if (opening is not { IsCompletedSuccessfully: true, Result: true })
            return;
        if (!effects.TryGetValue(clip, out var effect))
        {
            effects[clip] = effect = Load(clip);
            clip.Released += () => Drop(clip);
        }
        effect.Play(volume * volume, pitch, 0);
    }

    public IAudioLoop PlayLoop(AudioClip clip, float volume)
    {
        var loop = new Loop { Volume = volume };
        Start(loop, clip, App.Current);
        return loop;
    }

    /// <summary>A whole piece of music takes a moment to decode; the samples are not needed once the sound card has them.</summary>
    async void Start(Loop loop, AudioClip clip, App app)
    {
        try
        {
            if (!await opening)
                return;
            var effect = await Task.Run(() => Load(clip));
            clip.Release();
            loop.Begin(effect);
        }
        catch (Exception error)
        {
            app.Report(error);
        }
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
            new SoundEffect(new byte[2], 44100, AudioChannels.Mono).Dispose();
            return true;
        }
        catch (Exception error) when (error is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            return false;
        }
    }

    static SoundEffect Load(AudioClip clip) =>
        new(MemoryMarshal.AsBytes(clip.Samples).ToArray(), clip.SampleRate, (AudioChannels)clip.Channels);

    sealed class Loop : IAudioLoop
    {
        SoundEffect? effect;
        SoundEffectInstance? instance;
        float volume;
        bool isStopped;

        public float Volume
        {
            set
            {
                volume = value * value;
                if (instance is not null)
                    instance.Volume = volume;
            }
        }

        public void Begin(SoundEffect loaded)
        {
            if (isStopped)
            {
                loaded.Dispose();
                return;
            }
            effect = loaded;
            instance = loaded.CreateInstance();
            instance.IsLooped = true;
            instance.Volume = volume;
            instance.Play();
        }

        public void Stop()
        {
            isStopped = true;
            instance?.Dispose();
            effect?.Dispose();
        }
    }
}
