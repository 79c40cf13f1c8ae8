/*
 * Tests the two lowest layers of the protocol: ByteSwap, which reorders the bytes of a message,
 * and FrameBuffer, which cuts a stream into frames of a four-byte length and a body. Split feeds
 * chunks to the buffer as a socket would and collects the bodies, so the tests can compare them
 * with what was put into the stream.
 */
namespace Lantern.Tests.Net;

public class FramingTests
{
    /// <summary>
    /// Bytes are paired from both ends, and every second pair trades places. In 010203040506, 01
    /// and 06 swap, 02 and 05 stay, 03 and 04 swap. Repeating this restores the input.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("01", "01")]
    [InlineData("0102", "0201")]
    [InlineData("010203", "030201")]
    [InlineData("0102030405", "0502030401")]
    [InlineData("010203040506", "060204030501")]
    [InlineData("0102030405060708", "0802060405030701")]
    public void Bytes_are_swapped_and_swapped_back(string plain, string swapped)
    {
        var bytes = Convert.FromHexString(plain);
        ByteSwap.Trans(bytes);
        Assert.Equal(swapped, Convert.ToHexString(bytes));
        ByteSwap.Trans(bytes);
        Assert.Equal(plain, Convert.ToHexString(bytes));
    }

    [Fact]
    public void Frames_are_the_same_wherever_the_stream_is_split()
    {
        // The empty body must still count as a frame, and the length 300 needs more than one byte.
        byte[][] bodies = [[1], [], [.. Enumerable.Range(0, 300).Select(number => (byte)number)], [2, 3, 4, 5, 6]];
        var stream = bodies.SelectMany(body => (byte[])[.. BitConverter.GetBytes(body.Length), .. body]).ToArray();
        // The first cut tries each position and the second moves on in steps of 7, so cuts also
        // fall inside length fields and at the very ends.
        for (var first = 0; first <= stream.Length; first++)
            for (var second = first; second <= stream.Length; second += 7)
                Assert.Equal(bodies, Split(stream[..first], stream[first..second], stream[second..]));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(70_000)]
    [InlineData(FrameBuffer.DefaultMaxBodyLength)]
    public void Frames_up_to_the_longest_allowed_can_be_read(int length)
    {
        var body = new byte[length];
        new Random(1).NextBytes(body);
        // A short frame with the body 9 follows, which shows that the buffer finds the next frame
        // after a long one. For 70,000 bytes the stream has 70,009 bytes in 9 chunks.
        var stream = (byte[])[.. BitConverter.GetBytes(length), .. body, 1, 0, 0, 0, 9];
        Assert.Equal([body, [9]], Split([.. stream.Chunk(8192)]));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(FrameBuffer.DefaultMaxBodyLength + 1)]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)]
    public void Invalid_frame_length_ends_the_stream(int length)
    {
        // A valid frame comes first: it must still be delivered, and only the attempt to read the
        // next one may throw.
        var frames = new FrameBuffer([1, 0, 0, 0, 9, .. BitConverter.GetBytes(length), 1, 2, 3]);
        Assert.True(frames.TryTake(out var body));
        Assert.Equal([9], body.ToArray());
        Assert.Throws<InvalidDataException>(() => frames.TryTake(out _));
    }

    static List<byte[]> Split(params byte[][] chunks)
    {
        var frames = new FrameBuffer();
        var bodies = new List<byte[]>();
        foreach (var chunk in chunks)
        {
            for (var rest = chunk.AsMemory(); !rest.IsEmpty;)
            {
                // The free space can be smaller than the chunk, so the chunk is copied in as many
                // pieces as needed.
                var free = frames.FreeSpace;
                var count = Math.Min(rest.Length, free.Length);
                rest[..count].CopyTo(free);
                frames.Add(count);
                rest = rest[count..];
                // One piece can complete several frames, so they are all taken before more data is
                // added. ToArray keeps the results independent of the buffer.
                while (frames.TryTake(out var body))
                    bodies.Add(body.ToArray());
            }
        }
        return bodies;
    }
}
