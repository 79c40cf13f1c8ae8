using Google.Protobuf;

namespace Lantern.Protocol;

/// <summary>Scrambles the body of every binary message. Applying it twice restores the bytes.</summary>
public static class ByteSwap
{
    /// <summary>Swaps every second byte of the first half with the byte at the same distance from the end, in place.</summary>
    public static void Trans(Span<byte> bytes)
    {
        for (int left = 0, right = bytes.Length - 1; left < right; left += 2, right -= 2)
            (bytes[left], bytes[right]) = (bytes[right], bytes[left]);
    }

    /// <summary>Returns the scrambled bytes of a message.</summary>
    public static byte[] Of(IMessage message)
    {
        var bytes = message.ToByteArray();
        Trans(bytes);
        return bytes;
    }
}
