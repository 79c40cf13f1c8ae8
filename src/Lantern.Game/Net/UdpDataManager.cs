using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Keeps the newest reply of each step into the account: sign-in, role list, role creation.</summary>
public sealed class UdpDataManager : Singleton<UdpDataManager>
{
    public const int Login = 20000;
    public const int Roles = 30000;
    public const int RoleCreated = 30001;

    readonly Dictionary<int, long> _versions = [];
    readonly Dictionary<int, IMessage> _data = [];
    readonly Dictionary<int, Action> _listener = [];

    /// <summary>The listener finds the message with <see cref="GetData"/>.</summary>
    public void AddListener(int udpRequestType, Action listener) =>
        _listener[udpRequestType] = _listener.GetValueOrDefault(udpRequestType) + listener;

    /// <summary>The message kept for the code; nothing when there is none, or one of another type.</summary>
    public T? GetData<T>(int udpRequestType) where T : class, IMessage => _data.GetValueOrDefault(udpRequestType) as T;

    /// <summary>Drops a message that is older than the one kept.</summary>
    public void NotifyDataUpdate(int udpRequestType, CommonData commonData)
    {
        // A sign-in carries the time of this device, which may have been set back since the last one.
        if (udpRequestType != Login && commonData.Version < _versions.GetValueOrDefault(udpRequestType, long.MinValue))
            return;
        _versions[udpRequestType] = commonData.Version;
        if (Read(udpRequestType, commonData.Data) is not { } message)
            return;
        _data[udpRequestType] = message;
        _listener.GetValueOrDefault(udpRequestType)?.Invoke();
    }

    protected override void Init()
    {
        var messages = ServerMsgManager.GetInstance();
        foreach (var code in (int[])[Login, Roles, RoleCreated])
            messages.OnEnvelope(code, envelope => NotifyDataUpdate(code, envelope));
    }

    static IMessage? Read(int code, ByteString bytes) => code switch
    {
        Login => SyncUtils.Deserialize<ResponseLoginData>(bytes),
        Roles => SyncUtils.Deserialize<RoleList>(bytes),
        _ => SyncUtils.Deserialize<CommonResponse>(bytes),
    };
}
