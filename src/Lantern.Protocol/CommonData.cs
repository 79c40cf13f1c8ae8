using Google.Protobuf;
using Lantern.Protocol;

namespace Proto;

/// <summary>The envelope of every message.</summary>
public sealed partial class CommonData
{
    /// <summary>Creates the envelope of a message from the server.</summary>
    public static CommonData Of<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => Of(message.Code, payload);

    public static CommonData Of(IServerMessage message) => Of(message.Code);

    /// <summary>Creates the envelope for a code that is only known at run time.</summary>
    public static CommonData Of(int code, IMessage? payload = null) => new() { DataType = code, Data = payload?.ToByteString() ?? ByteString.Empty };
}
