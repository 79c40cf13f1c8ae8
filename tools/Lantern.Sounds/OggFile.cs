/*
 * Encodes a mix as an Ogg Vorbis file. Write sends three header packets first, then feeds the
 * samples to the encoder block by block. After each block, Encode moves finished packets into the
 * stream and Flush writes finished pages to the file. A decoder needs the headers before any
 * sound, so this order must stay.
 */
using OggVorbisEncoder;

namespace Lantern.Sounds;

static class OggFile
{
    /// <summary>
    /// Number of samples per call of the encoder. The first call produces no sound, so it receives the end of the previous track, or silence.
    /// </summary>
    const int BlockSize = 1024;

    public static void Write(string path, Mix mix)
    {
        // Short sounds are mono. Music is stereo.
        float[][] channels = mix.PreviousTrack is { } previousTrack
            ? [[.. previousTrack.Left[^BlockSize..], .. mix.Left], [.. previousTrack.Right[^BlockSize..], .. mix.Right]]
            : [[.. new float[BlockSize], .. mix.Left]];
        var info = VorbisInfo.InitVariableBitRate(channels.Length, Mix.Rate, mix.PreviousTrack is null ? 0.5f : 0.3f);
        using var file = File.Create(path);
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        // Forced out now, so that the sound starts on a new page, as Ogg Vorbis requires.
        Flush(stream, file, force: true);

        var encoder = ProcessingState.Create(info);
        for (var start = 0; start < channels[0].Length; start += BlockSize)
        {
            // The last block may be shorter: 2500 samples are sent as 1024, 1024 and 452.
            var length = Math.Min(BlockSize, channels[0].Length - start);
            encoder.WriteData([.. channels.Select(channel => channel[start..(start + length)])], length);
            Encode(encoder, stream, file);
        }
        // Makes the encoder release what it still holds, which the next call collects.
        encoder.WriteEndOfStream();
        Encode(encoder, stream, file);
        Flush(stream, file, force: true);
    }

    static void Encode(ProcessingState encoder, OggStream stream, Stream file)
    {
        while (!stream.Finished && encoder.PacketOut(out var packet))
        {
            stream.PacketIn(packet);
            Flush(stream, file, force: false);
        }
    }

    /// <summary>
    /// With force, a partly filled page is written too.
    /// </summary>
    static void Flush(OggStream stream, Stream file, bool force)
    {
        while (stream.PageOut(out var page, force))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
