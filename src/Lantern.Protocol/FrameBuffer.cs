using System.Buffers.Binary;

namespace Lantern.Protocol;

/// <summary>
/// Gathers the bytes of one connection and cuts them into frames, see <see cref="Frames"/>. It doesn't matter where the network
/// splits the stream. A body longer than the other end ever sends means that the stream is out of step.
/// </summary>
public sealed class FrameBuffer(int longestBody = FrameBuffer.LongestBody)
{
    /// <summary>Far above what the server sends in one frame.</summary>
    public const int LongestBody = 1 << 20;

    byte[] bytes = new byte[1 << 16];
    int start;
    int end;

    /// <summary>Cuts what is there already.</summary>
    public FrameBuffer(byte[] received) : this()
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
