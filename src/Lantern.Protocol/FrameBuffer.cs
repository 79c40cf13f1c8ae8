using System.Buffers.Binary;

namespace Lantern.Protocol;

/// <summary>
/// Collects the bytes of one connection and splits them into frames, see <see cref="Frames"/>. The network can split the stream anywhere. If a
/// body would be longer than the limit, the stream is corrupt, and <see cref="TryTake"/> throws an exception.
/// </summary>
public sealed class FrameBuffer(int maxBodyLength = FrameBuffer.DefaultMaxBodyLength)
{
    /// <summary>Default limit for the length of a body in bytes, much more than the server ever sends.</summary>
    public const int DefaultMaxBodyLength = 1 << 20;

    byte[] bytes = new byte[1 << 16];
    int unreadStart;
    int unreadEnd;

    /// <summary>Creates a buffer that already contains the given bytes.</summary>
    public FrameBuffer(byte[] received) : this()
    {
        bytes = received;
        unreadEnd = received.Length;
    }

    /// <summary>Space for the next bytes, at least a quarter of the buffer.</summary>
    public Memory<byte> FreeSpace
    {
        get
        {
            if (unreadStart == unreadEnd)
                unreadStart = unreadEnd = 0;
            else if (bytes.Length - unreadEnd < bytes.Length / 4)
                MakeSpace();
            return bytes.AsMemory(unreadEnd);
        }
    }

    /// <summary>Reports how many bytes have been written to <see cref="FreeSpace"/>.</summary>
    public void Add(int count) => unreadEnd += count;

    /// <summary>Reads the next complete frame, if there is one. Its body is still scrambled, and valid until <see cref="FreeSpace"/> is used again.</summary>
    public bool TryTake(out Span<byte> body)
    {
        body = default;
        if (unreadEnd - unreadStart < Frames.HeaderLength)
            return false;
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(unreadStart));
        if (length < 0 || length > maxBodyLength)
            throw new InvalidDataException($"A frame of {length} bytes can't be.");
        if (unreadEnd - unreadStart - Frames.HeaderLength < length)
            return false;
        body = bytes.AsSpan(unreadStart + Frames.HeaderLength, length);
        unreadStart += Frames.HeaderLength + length;
        return true;
    }

    /// <summary>Moves the unread bytes to the front of the array, or to a larger array if they fill more than half of it.</summary>
    void MakeSpace()
    {
        var unread = bytes.AsSpan(unreadStart, unreadEnd - unreadStart);
        var target = unread.Length > bytes.Length / 2 ? new byte[bytes.Length * 2] : bytes;
        unread.CopyTo(target);
        bytes = target;
        unreadEnd -= unreadStart;
        unreadStart = 0;
    }
}
