using System.Buffers.Binary;
using System.Diagnostics;
using Google.Protobuf;
using Proto;

namespace Lantern.Protocol;

/// <summary>
/// How envelopes travel over a line: four bytes of length, little-endian, then the disguised body. <see cref="FrameBuffer"/>
/// takes them apart, and <see cref="SplitPayloads"/> joins what went in parts.
/// </summary>
public static class Frames
{
    public const int HeadLength = 4;

    /// <summary>The client takes in so much at once; what is longer goes in parts.</summary>
    const int LongestFrame = 8192;
    const int LongestPart = 8000;

    /// <summary>The frame of a serialised envelope.</summary>
    public static byte[] Of(ReadOnlySpan<byte> envelope)
    {
        var frame = new byte[HeadLength + envelope.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, envelope.Length);
        envelope.CopyTo(frame.AsSpan(HeadLength));
        ByteSwap.Trans(frame.AsSpan(HeadLength));
        return frame;
    }

    /// <summary>What the server sends for an envelope: one frame, or several parts of a long one.</summary>
    public static IEnumerable<byte[]> InParts(CommonData envelope)
    {
        var frame = Of(envelope.ToByteArray());
        return frame.Length <= LongestFrame ? [frame] : Split(frame);
    }

    static IEnumerable<byte[]> Split(byte[] frame)
    {
        // Microseconds: parts of one payload share the number, and a later payload has a larger one.
        var version = Stopwatch.GetElapsedTime(0).Ticks / TimeSpan.TicksPerMicrosecond;
        var parts = frame.Chunk(Math.Max(LongestPart, (frame.Length + SplitPayloads.MostParts - 1) / SplitPayloads.MostParts)).ToList();
        return parts.Select((part, index) => Of(CommonData.Of(Messages.SplitPart,
            new BigPackage { Version = version, Index = index, TotalNum = parts.Count, Data = ByteString.CopyFrom(part) }).ToByteArray()));
    }
}
