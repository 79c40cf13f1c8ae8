using NVorbis;

namespace Lantern.Engine.Sound;

/// <summary>Reads the samples of a clip part by part. After its end, the reader continues without a gap with <see cref="AudioClip.Next"/>.</summary>
public sealed class EndlessReader : IDisposable
{
    readonly float[] decoded = new float[8192];
    AudioClip clip;
    VorbisReader? file;
    int position;

    public EndlessReader(AudioClip clip)
    {
        this.clip = clip;
        (Channels, SampleRate) = Open();
    }

    public int Channels { get; }
    public int SampleRate { get; }

    public void Read(Span<short> part)
    {
        while (part.Length > 0)
        {
            var count = file is null ? Copy(part) : Decode(file, part);
            if (count == 0)
                OpenNext();
            position += count;
            part = part[count..];
        }
    }

    public void Dispose() => file?.Dispose();

    void OpenNext()
    {
        if (position == 0)
            throw new InvalidDataException($"The recording {clip} is empty.");
        file?.Dispose();
        clip = clip.Next;
        if (Open() != (Channels, SampleRate))
            throw new InvalidDataException($"The recording {clip} has other channels or another rate than the one that it follows.");
    }

    (int Channels, int SampleRate) Open()
    {
        position = 0;
        file = clip.Path is { } path ? new VorbisReader(path) { ClipSamples = true } : null;
        return file is null ? (clip.Channels, clip.SampleRate) : (file.Channels, file.SampleRate);
    }

    int Copy(Span<short> part)
    {
        var count = Math.Min(part.Length, clip.Samples.Length - position);
        clip.Samples.Slice(position, count).CopyTo(part);
        return count;
    }

    int Decode(VorbisReader reader, Span<short> part)
    {
        var count = reader.ReadSamples(decoded, 0, Math.Min(part.Length, decoded.Length));
        for (var i = 0; i < count; i++)
            part[i] = (short)(decoded[i] * short.MaxValue);
        return count;
    }
}
