/*
 * Fills the whole buffer with repeated short reads, decoding a clip that has a path and copying
 * the samples of one that hasn't. A read of zero means the clip has ended, so OpenNext switches to
 * its successor. Calls share the position and the open file without a lock, so they mustn't
 * overlap.
 */
using NVorbis;

namespace Lantern.Engine.Sound;

/// <summary>Reads the samples of a clip part by part. After its end, the reader continues without a gap with <see cref="AudioClip.Next"/>.</summary>
public sealed class EndlessReader : IDisposable
{
    readonly float[] decoded = new float[8192];
    AudioClip clip;
    VorbisReader? file;
    int samplesRead;

    public EndlessReader(AudioClip clip)
    {
        this.clip = clip;
        (Channels, SampleRate) = Open();
    }

    public int Channels { get; }
    public int SampleRate { get; }

    public void Read(Span<short> buffer)
    {
        while (buffer.Length > 0)
        {
            var count = file is null ? Copy(buffer) : Decode(file, buffer);
            if (count == 0)
                OpenNext();
            samplesRead += count;
            buffer = buffer[count..];
        }
    }

    public void Dispose() => file?.Dispose();

    void OpenNext()
    {
        // Nothing read since Open means an empty clip; without this check, a loop of empty clips
        // would keep Read spinning forever.
        if (samplesRead == 0)
            throw new InvalidDataException($"The recording {clip} is empty.");
        file?.Dispose();
        clip = clip.Next;
        if (Open() != (Channels, SampleRate))
            throw new InvalidDataException($"The recording {clip} has other channels or another rate than the one that it follows.");
    }

    (int Channels, int SampleRate) Open()
    {
        samplesRead = 0;
        // ClipSamples keeps decoded values within -1 to 1, so that the product in Decode fits a
        // short.
        file = clip.Path is { } path ? new VorbisReader(path) { ClipSamples = true } : null;
        return file is null ? (clip.Channels, clip.SampleRate) : (file.Channels, file.SampleRate);
    }

    int Copy(Span<short> buffer)
    {
        var count = Math.Min(buffer.Length, clip.Samples.Length - samplesRead);
        clip.Samples.Slice(samplesRead, count).CopyTo(buffer);
        return count;
    }

    int Decode(VorbisReader reader, Span<short> buffer)
    {
        // One call yields at most 8192 values, so a buffer of 20,000 takes at least three passes
        // of Read.
        var count = reader.ReadSamples(decoded, 0, Math.Min(buffer.Length, decoded.Length));
        for (var i = 0; i < count; i++)
            buffer[i] = (short)(decoded[i] * short.MaxValue);
        return count;
    }
}
