using System.Buffers;
using System.Buffers.Binary;
using System.Diagnostics;
using Lantern.Game.Net;

namespace Lantern.LocalServer.Roads;

/// <summary>How messages travel over a line: four bytes of length, little-endian, then the disguised envelope.</summary>
static class Frames
{
    const int HeadLength = 4;

    /// <summary>Far more than any request takes: a longer one is no request.</summary>
    public const int LongestRequest = 1 << 16;

    /// <summary>The client takes in so much at once; what is longer goes in parts.</summary>
    const int LongestFrame = 8192;
    const int LongestPart = 8000;
    const int MostParts = 16;
    const int Part = 10004;

    public static IEnumerable<byte[]> Of(int code, IMessage? message)
    {
        var frame = Write(code, message);
        return frame.Length <= LongestFrame ? [frame] : Split(frame);
    }

    /// <summary>Puts the disguise on the bytes, or takes it off.</summary>
    public static byte[] Swap(byte[] bytes)
    {
        ByteSwap.Trans(bytes);
        return bytes;
    }

    public static CommonData Envelope(int code, IMessage? message) =>
        new() { DataType = code, Data = message?.ToByteString() ?? ByteString.Empty };

    /// <summary>Takes the next whole frame off the buffer.</summary>
    public static bool TryTake(ref ReadOnlySequence<byte> buffer, out byte[] body)
    {
        body = [];
        var head = new SequenceReader<byte>(buffer);
        if (!head.TryReadLittleEndian(out int length))
            return false;
        if (length is < 0 or > LongestRequest)
            throw new InvalidDataException($"A request of {length} bytes can't be.");
        if (buffer.Length < HeadLength + length)
            return false;
        body = Swap(buffer.Slice(HeadLength, length).ToArray());
        buffer = buffer.Slice(HeadLength + length);
        return true;
    }

    static byte[] Write(int code, IMessage? message)
    {
        var body = Swap(Envelope(code, message).ToByteArray());
        var frame = new byte[HeadLength + body.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, body.Length);
        body.CopyTo(frame, HeadLength);
        return frame;
    }

    static IEnumerable<byte[]> Split(byte[] frame)
    {
        // Microseconds: parts of one payload share the number, and a later payload has a larger one.
        var version = Stopwatch.GetElapsedTime(0).Ticks / TimeSpan.TicksPerMicrosecond;
        var parts = frame.Chunk(Math.Max(LongestPart, (frame.Length + MostParts - 1) / MostParts)).ToList();
        return parts.Select((part, index) =>
            Write(Part, new BigPackage { Version = version, Index = index, TotalNum = parts.Count, Data = ByteString.CopyFrom(part) }));
    }
}
