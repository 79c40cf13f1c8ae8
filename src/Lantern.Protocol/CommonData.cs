using Google.Protobuf;

namespace Proto;

/// <summary>The envelope of every message.</summary>
public sealed partial class CommonData
{
    public static CommonData Of(int code, IMessage? payload = null) => new() { DataType = code, Data = payload?.ToByteString() ?? ByteString.Empty };
}
