/*
 * Binds each connection-level message number to its payload type, if any.
 */
using Proto;

namespace Lantern.Protocol;

/// <summary>Messages that keep the connection itself working.</summary>
public static partial class Messages
{
    public static readonly Message UdpGreeting = new(10000);
    public static readonly Request<Int32Array2Data> HeartBeat = new(10001);
    /// <summary>
    /// SplitFrames and SplitPayloads join BigPackage parts by version.
    /// </summary>
    public static readonly Message<BigPackage> SplitPart = new(10004);
    public static readonly Message Disconnected = new(70000);
}
