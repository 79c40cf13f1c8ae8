using System.Buffers.Binary;
using System.Diagnostics;
using Google.Protobuf;
using Proto;

namespace Lantern.Protocol;

/// <summary>
/// The format of envelopes on a TCP connection: the length of the body in four bytes, little-endian, then the scrambled body.
/// <see cref="FrameBuffer"/> splits the stream into frames, and <see cref="SplitFrames"/> joins frames that were sent in parts.
/// </summary>
public static class Frames
{
    public const int HeaderLength = 4;

    /// <summary>Longest frame in bytes that the server sends whole. Longer ones are sent in parts.</summary>
    const int MaxWholeFrameLength = 8192;

    /// <summary>Normal length of a part in bytes. The parts of a very long frame are longer, because their number is limited.</summary>
    const int NormalPartLength = 8000;

    /// <summary>Returns the frame for a serialised envelope.</summary>
    public static byte[] Of(ReadOnlySpan<byte> envelope)
    {
        var frame = new byte[HeaderLength + envelope.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, envelope.Length);
        envelope.CopyTo(frame.AsSpan(HeaderLength));
        ByteSwap.Trans(frame.AsSpan(HeaderLength));
        return frame;
    }

    /// <summary>Returns the frames that the server sends for an envelope: a single one, or several parts if it is long.</summary>
    public static IEnumerable<byte[]> SplitIfLong(CommonData envelope)
    {
        var frame = Of(envelope.ToByteArray());
        return frame.Length <= MaxWholeFrameLength ? [frame] : Split(frame);
    }

    static IEnumerable<byte[]> Split(byte[] frame)
    {
        // The time in microseconds. It is the same for all parts of a frame, and higher for later frames.
        var version = Stopwatch.GetElapsedTime(0).Ticks / TimeSpan.TicksPerMicrosecond;
        var parts = frame.Chunk(Math.Max(NormalPartLength, (frame.Length + SplitFrames.MaxParts - 1) / SplitFrames.MaxParts)).ToList();
        return parts.Select((part, index) => Of(CommonData.Of(Messages.SplitPart,
            new BigPackage { Version = version, Index = index, TotalNum = parts.Count, Data = ByteString.CopyFrom(part) }).ToByteArray()));
    }
}
