using NVorbis;

namespace Lantern.Engine.Sound;

/// <summary>Reads a recording part by part; behind its last sample stands its first.</summary>
public sealed class EndlessReader : IDisposable
{
    readonly VorbisReader? file;
    readonly short[] samples;
    readonly float[] decoded = new float[8192];
    int at;

    public EndlessReader(AudioClip clip)
    {
        file = clip.Path is { } path ? new VorbisReader(path) { ClipSamples = true } : null;
        samples = file is null ? clip.Samples.ToArray() : [];
        (Channels, SampleRate) = file is null ? (clip.Channels, clip.SampleRate) : (file.Channels, file.SampleRate);
        if (file is { TotalSamples: 0 } or null && samples.Length == 0)
            throw new InvalidDataException($"The recording {clip} is empty.");
    }

    public int Channels { get; }
    public int SampleRate { get; }

    public void Read(Span<short> part)
    {
        while (part.Length > 0)
            part = part[(file is null ? Copy(part) : Decode(file, part))..];
    }

    public void Dispose() => file?.Dispose();

    int Copy(Span<short> part)
    {
        var count = Math.Min(part.Length, samples.Length - at);
        samples.AsSpan(at, count).CopyTo(part);
        at = (at + count) % samples.Length;
        return count;
    }

    int Decode(VorbisReader reader, Span<short> part)
    {
        var count = reader.ReadSamples(decoded, 0, Math.Min(part.Length, decoded.Length));
        for (var i = 0; i < count; i++)
            part[i] = (short)(decoded[i] * short.MaxValue);
        if (count == 0)
            reader.SeekTo(0);
        return count;
    }
}
