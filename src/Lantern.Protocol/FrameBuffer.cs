using System.Buffers.Binary;

namespace Lantern.Protocol;

/// <summary>
/// Collects the bytes of one connection and splits them into frames, see <see cref="Frames"/>. The network can split the stream anywhere. If a
/// body would be longer than the limit, the stream is corrupt, and <see cref="TryTake"/> throws an exception.
/// </summary>
public sealed class FrameBuffer(int longestBody = FrameBuffer.LongestBody)
{
    /// <summary>Default limit for the length of a body in bytes, much more than the server ever sends.</summary>
    public const int LongestBody = 1 << 20;

    byte[] bytes = new byte[1 << 16];
    int start;
    int end;

    /// <summary>Creates a buffer that already contains the given bytes.</summary>
    public FrameBuffer(byte[] received) : this()
    {
        bytes = received;
        end = received.Length;
    }

    /// <summary>Space for the next bytes, at least a quarter of the buffer.</summary>
    public Memory<byte> Free
    {
        get
        {
            if (start == end)
                start = end = 0;
            else if (bytes.Length - end < bytes.Length / 4)
                MakeSpace();
            return bytes.AsMemory(end);
        }
    }

    /// <summary>Reports how many bytes have been written to <see cref="Free"/>.</summary>
    public void Add(int count) => end += count;

    /// <summary>Reads the next complete frame, if there is one. Its body is still scrambled, and valid until <see cref="Free"/> is used again.</summary>
    public bool TryTake(out Span<byte> body)
    {
        body = default;
        if (end - start < Frames.HeadLength)
            return false;
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(start));
        if (length < 0 || length > longestBody)
            throw new InvalidDataException($"A frame of {length} bytes can't be.");
        if (end - start - Frames.HeadLength < length)
            return false;
        body = bytes.AsSpan(start + Frames.HeadLength, length);
        start += Frames.HeadLength + length;
        return true;
    }

    /// <summary>Moves the unread bytes to the front of the array, or to a larger array if they fill more than half of it.</summary>
    void MakeSpace()
    {
        var rest = bytes.AsSpan(start, end - start);
        var target = rest.Length > bytes.Length / 2 ? new byte[bytes.Length * 2] : bytes;
        rest.CopyTo(target);
        bytes = target;
        end -= start;
        start = 0;
    }
}
