using System.Buffers.Binary;

namespace Lantern.Game.Net;

/// <summary>
/// Gathers the bytes of one connection and cuts them into frames: four bytes of length, little-endian, then the body.
/// It doesn't matter where the network splits the stream.
/// </summary>
public sealed class FrameBuffer
{
    public const int HeadLength = 4;

    /// <summary>Far above what the server sends in one frame: a longer one means that the stream is out of step.</summary>
    public const int LongestBody = 1 << 20;

    byte[] bytes = new byte[1 << 16];
    int start;
    int end;

    public FrameBuffer()
    {
    }

    /// <summary>Cuts what is there already.</summary>
    public FrameBuffer(byte[] received)
    {
        bytes = received;
        end = received.Length;
    }

    /// <summary>Where the next bytes go; never short.</summary>
    public Memory<byte> Free
    {
        get
        {
            if (start == end)
                start = end = 0;
            else if (bytes.Length - end < bytes.Length / 4)
                MakeRoom();
            return bytes.AsMemory(end);
        }
    }

    /// <summary>So many bytes were written to <see cref="Free"/>.</summary>
    public void Add(int count) => end += count;

    /// <summary>Takes the next whole frame. The body may be changed, and is good until the next bytes are added.</summary>
    public bool TryTake(out Span<byte> body)
    {
        body = default;
        if (end - start < HeadLength)
            return false;
        var length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(start));
        if (length is < 0 or > LongestBody)
            throw new InvalidDataException($"A frame of {length} bytes can't be.");
        if (end - start - HeadLength < length)
            return false;
        body = bytes.AsSpan(start + HeadLength, length);
        start += HeadLength + length;
        return true;
    }

    /// <summary>Moves what waits for its end to the front, into a larger array when it fills this one.</summary>
    void MakeRoom()
    {
        var waiting = bytes.AsSpan(start, end - start);
        var target = waiting.Length > bytes.Length / 2 ? new byte[bytes.Length * 2] : bytes;
        waiting.CopyTo(target);
        bytes = target;
        end -= start;
        start = 0;
    }
}
