using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Lantern.Engine.Sound;

/// <summary>
/// Plays a recording and what follows it, round and round. It is decoded second by second as it is heard, so that a long piece begins as
/// quickly as a short one and is never in memory as a whole.
/// </summary>
sealed class MusicLoop(AudioClip clip) : IAudioLoop
{
    /// <summary>In seconds: the game may stall for so long without a gap in the music.</summary>
    const int Ahead = 4;

    static readonly TimeSpan look = TimeSpan.FromSeconds(0.25);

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
        // At once: the program that plays it may have had its last frame.
        instance?.Dispose();
    }

    /// <summary>Ends when it is stopped.</summary>
    public async Task Play()
    {
        using var reader = await Task.Run(() => new EndlessReader(clip));
        // A voice of the sound card keeps the pitch of the blow that has used it last, until it is told another.
        using var playing = new DynamicSoundEffectInstance(reader.SampleRate, (AudioChannels)reader.Channels) { Volume = volume, Pitch = 0 };
        var second = new byte[reader.SampleRate * reader.Channels * sizeof(short)];
        instance = playing;
        while (!isStopped)
        {
            if (playing.PendingBufferCount >= Ahead)
            {
                await Task.Delay(look);
                continue;
            }
            await Task.Run(() => reader.Read(MemoryMarshal.Cast<byte, short>(second.AsSpan())));
            if (isStopped)
                break;
            playing.SubmitBuffer(second);
            if (playing.State != SoundState.Playing)
                playing.Play();
        }
        instance = null;
    }
}
