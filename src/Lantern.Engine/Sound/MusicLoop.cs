using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Lantern.Engine.Sound;

/// <summary>
/// Plays a clip in a loop. If it alternates with another clip, both are played. A file is decoded second by second while it plays, so that a long
/// one starts as quickly as a short one and needs no more memory.
/// </summary>
sealed class MusicLoop(AudioClip clip) : IAudioLoop
{
    /// <summary>Seconds that are decoded in advance. The game can stall for that long without a gap in the music.</summary>
    const int SecondsAhead = 4;

    static readonly TimeSpan checkInterval = TimeSpan.FromSeconds(0.25);

    DynamicSoundEffectInstance? instance;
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

    public void Stop()
    {
        isStopped = true;
        // Stop the sound here, because Play only continues in the next frame, and there is none if the program quits.
        instance?.Dispose();
    }

    /// <summary>Plays until <see cref="Stop"/> is called.</summary>
    public async Task Play()
    {
        using var reader = await Task.Run(() => new EndlessReader(clip));
        // Set the pitch, because a channel of the sound card otherwise keeps the pitch of the last sound effect that used it.
        using var playing = new DynamicSoundEffectInstance(reader.SampleRate, (AudioChannels)reader.Channels) { Volume = volume, Pitch = 0 };
        var oneSecond = new byte[reader.SampleRate * reader.Channels * sizeof(short)];
        instance = playing;
        while (!isStopped)
        {
            if (playing.PendingBufferCount >= SecondsAhead)
            {
                await Task.Delay(checkInterval);
                continue;
            }
            await Task.Run(() => reader.Read(MemoryMarshal.Cast<byte, short>(oneSecond.AsSpan())));
            if (isStopped)
                break;
            playing.SubmitBuffer(oneSecond);
            if (playing.State != SoundState.Playing)
                playing.Play();
        }
        instance = null;
    }
}
