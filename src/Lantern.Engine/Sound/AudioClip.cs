namespace Lantern.Engine.Sound;

/// <summary>
/// A recording. One from a file is decoded when it is first needed; it can be given back and is then decoded again at the
/// next need. Can be asked from any thread.
/// </summary>
public sealed class AudioClip
{
    readonly Func<AudioData> load;
    readonly Lock gate = new();
    AudioData? data;

    /// <summary>From an Ogg Vorbis file.</summary>
    public AudioClip(string name, string path)
    {
        (Name, Path, Next) = (name, path, this);
        load = () => OggFile.Read(path);
    }

    public AudioClip(string name, int channels, int sampleRate, short[] samples)
    {
        (Name, Next) = (name, this);
        var made = new AudioData(channels, sampleRate, samples);
        load = () => made;
    }

    public string Name { get; }

    /// <summary>Where its file is, if it has one.</summary>
    internal string? Path { get; }

    /// <summary>What follows it in a loop: itself, or the piece with which it takes turns.</summary>
    public AudioClip Next { get; private set; }

    public int Channels => Data.Channels;
    public int SampleRate => Data.SampleRate;

    /// <summary>Seconds.</summary>
    public float Length => Data.Samples.Length / (float)(Data.Channels * Data.SampleRate);

    /// <summary>The channels of each moment lie side by side.</summary>
    public ReadOnlySpan<short> Samples => Data.Samples;

    /// <summary>What was made of the samples elsewhere has to go too.</summary>
    internal event Action? Released;

    AudioData Data
    {
        get
        {
            lock (gate)
                return data ??= load();
        }
    }

    /// <summary>In a loop each follows the other without a gap.</summary>
    public void TakeTurnsWith(AudioClip other) => (Next, other.Next) = (other, this);

    /// <summary>Decodes it on another thread, so that the first use is quick. A failure shows at that use.</summary>
    public void Preload()
    {
        if (data is null)
            Task.Run(() => Data).ContinueWith(static task => task.Exception, TaskContinuationOptions.OnlyOnFaulted);
    }

    /// <summary>Gives the samples back. What is playing in a loop plays on.</summary>
    public void Release()
    {
        lock (gate)
            data = null;
        Released?.Invoke();
        Released = null;
    }

    public override string ToString() => Name;
}
