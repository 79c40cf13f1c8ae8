namespace Lantern.Engine.Sound;

/// <summary>
/// A sound recording. A file is decoded when its samples are first needed, and again after <see cref="Release"/>. The samples can be read from any
/// thread.
/// </summary>
public sealed class AudioClip
{
    readonly Func<AudioData> load;
    readonly Lock dataLock = new();
    AudioData? data;

    /// <summary>Creates a clip from an Ogg Vorbis file.</summary>
    public AudioClip(string name, string path)
    {
        (Name, Path, Next) = (name, path, this);
        load = () => OggFile.Read(path);
    }

    public AudioClip(string name, int channels, int sampleRate, short[] samples)
    {
        (Name, Next) = (name, this);
        var audio = new AudioData(channels, sampleRate, samples);
        load = () => audio;
    }

    public string Name { get; }

    /// <summary>Path of the file; null if the clip was created from samples.</summary>
    internal string? Path { get; }

    /// <summary>The clip that a loop plays next: this one again, or the one with which it alternates.</summary>
    public AudioClip Next { get; private set; }

    public int Channels => Data.Channels;
    public int SampleRate => Data.SampleRate;

    /// <summary>Length in seconds.</summary>
    public float Length => Data.Samples.Length / (float)(Data.Channels * Data.SampleRate);

    /// <summary>The samples, with the channels interleaved.</summary>
    public ReadOnlySpan<short> Samples => Data.Samples;

    /// <summary>Raised by <see cref="Release"/>, so that data created from the samples elsewhere is freed as well. The listeners are then removed.</summary>
    internal event Action? Released;

    AudioData Data
    {
        get
        {
            lock (dataLock)
                return data ??= load();
        }
    }

    /// <summary>Makes the two clips alternate in a loop, without a gap.</summary>
    public void AlternateWith(AudioClip other) => (Next, other.Next) = (other, this);

    /// <summary>Decodes the file on another thread, so that the first use is quick. If that fails, the exception is thrown at the first use.</summary>
    public void Preload()
    {
        if (data is null)
            Task.Run(() => Data).ContinueWith(static task => task.Exception, TaskContinuationOptions.OnlyOnFaulted);
    }

    /// <summary>Frees the samples decoded from a file. Loops that are playing continue, but sounds that are played once stop.</summary>
    public void Release()
    {
        lock (dataLock)
            data = null;
        Released?.Invoke();
        Released = null;
    }

    public override string ToString() => Name;
}
