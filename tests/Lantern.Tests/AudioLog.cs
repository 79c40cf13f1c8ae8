using Lantern.Engine.Sound;

namespace Lantern.Tests;

/// <summary>An audio output that records what is played.</summary>
public sealed class AudioLog : IAudioOutput
{
    /// <summary>Clips that were played once, in order.</summary>
    public List<AudioClip> Played { get; } = [];

    /// <summary>Loops that are playing now.</summary>
    public List<Loop> Loops { get; } = [];

    /// <summary>Volume of each clip in <see cref="Played"/>.</summary>
    public List<float> Volumes { get; } = [];

    public void PlayOnce(AudioClip clip, float volume, float pitch)
    {
        Assert.NotEqual(0, clip.Length);
        Played.Add(clip);
        Volumes.Add(volume);
    }

    public IAudioLoop PlayLoop(AudioClip clip, float volume)
    {
        var loop = new Loop(this, clip) { Volume = volume };
        Loops.Add(loop);
        return loop;
    }

    public sealed class Loop(AudioLog log, AudioClip clip) : IAudioLoop
    {
        public AudioClip Clip { get; } = clip;
        public float Volume { get; set; }

        public void Stop() => log.Loops.Remove(this);
    }
}
