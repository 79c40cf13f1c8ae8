/*
 * Decodes a whole Ogg Vorbis file into interleaved 16-bit samples, with the channel count and
 * sample rate that playback needs.
 */
using NVorbis;

namespace Lantern.Engine.Sound;

static class OggFile
{
    public static AudioData Read(string path)
    {
        using var reader = new VorbisReader(path) { ClipSamples = true };
        var samples = new short[reader.TotalSamples * reader.Channels];
        var part = new float[8192 * reader.Channels];
        var index = 0;
        // Clipped input keeps the cast within range. If decoding ends early, the remaining samples
        // stay silent.
        while (index < samples.Length && reader.ReadSamples(part, 0, part.Length) is > 0 and var count)
            for (var i = 0; i < count && index < samples.Length; i++)
                samples[index++] = (short)(part[i] * short.MaxValue);
        return new AudioData(reader.Channels, reader.SampleRate, samples);
    }
}
