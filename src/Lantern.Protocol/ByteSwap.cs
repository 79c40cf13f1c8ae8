using Google.Protobuf;

namespace Lantern.Protocol;

/// <summary>The disguise of every binary message body. Applied twice it gives the bytes back.</summary>
public static class ByteSwap
{
    /// <summary>Exchanges every second byte of the first half with its mirror image, in place.</summary>
    public static void Trans(Span<byte> bytes)
    {
        for (int left = 0, right = bytes.Length - 1; left < right; left += 2, right -= 2)
            (bytes[left], bytes[right]) = (bytes[right], bytes[left]);
    }

    /// <summary>The message as it travels.</summary>
    public static byte[] Of(IMessage message)
    {
        var bytes = message.ToByteArray();
        Trans(bytes);
        return bytes;
    }
}
