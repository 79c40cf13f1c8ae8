using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Lantern.Engine.Sound;

/// <summary>
/// Plays a clip in a loop. Clips that alternate are played in turn. A file is decoded second by second while it plays, so that a long
/// one starts as quickly as a short one and needs no more memory.
/// </summary>
sealed class MusicLoop(AudioClip clip) : IAudioLoop
{
    /// <summary>Seconds that are decoded in advance. The game can stall for that long without a gap in the music.</summary>
    const int SecondsAhead = 4;

    static readonly TimeSpan checkInterval = TimeSpan.FromSeconds(0.25);

    DynamicSoundEffectInstance? instance;
    float gain;
    bool isStopped;

    public float Volume
    {
        set
        {
            gain = value * value;
            if (instance is not null)
                instance.Volume = gain;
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
        using var sound = new DynamicSoundEffectInstance(reader.SampleRate, (AudioChannels)reader.Channels) { Volume = gain, Pitch = 0 };
        var oneSecond = new byte[reader.SampleRate * reader.Channels * sizeof(short)];
        instance = sound;
        while (!isStopped)
        {
            if (sound.PendingBufferCount >= SecondsAhead)
            {
                await Task.Delay(checkInterval);
                continue;
            }
            await Task.Run(() => reader.Read(MemoryMarshal.Cast<byte, short>(oneSecond.AsSpan())));
            if (isStopped)
                break;
            sound.SubmitBuffer(oneSecond);
            if (sound.State != SoundState.Playing)
                sound.Play();
        }
        instance = null;
    }
}
