/*
 * Turns the frames waiting in the buffer into envelopes, one per call of TryRead. False means that
 * no complete frame is left, not that an envelope was damaged.
 */
using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Reads message envelopes from received frames. Skips damaged envelopes.</summary>
sealed class EnvelopeReader(App app, FrameBuffer frames)
{
    bool hasBadFrame;

    public bool TryRead([NotNullWhen(true)] out CommonData? envelope)
    {
        while (frames.TryTake(out var body))
        {
            // Protobuf would parse an empty body as a valid message with default values.
            if (body.IsEmpty)
                continue;
            // Changes the bytes in place, so it must run exactly once, before parsing.
            ByteSwap.Trans(body);
            try
            {
                envelope = CommonData.Parser.ParseFrom(body);
                return true;
            }
            catch (InvalidProtocolBufferException error)
            {
                LogOnce(error);
            }
        }
        envelope = null;
        return false;
    }

    void LogOnce(Exception error)
    {
        // Only the first damaged envelope of this reader is logged, as the flag is never reset.
        if (!hasBadFrame)
            app.MainThread.Post(() => LogUtil.E($"Deserialize error:{error.Message}"));
        hasBadFrame = true;
    }
}
