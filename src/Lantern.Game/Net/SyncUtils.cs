using System.Globalization;
using System.Runtime.InteropServices;
using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>
/// Sends requests to the server. The reply to a request over TCP arrives as a separate message. If the connection breaks
/// before that, only questions are sent again: requests that change nothing on the server. Sign-in and requests over HTTP are in
/// SyncUtils.SignIn.cs and SyncUtils.Http.cs.
/// </summary>
public sealed partial class SyncUtils : Singleton<SyncUtils>
{
    const string RoleKey = "_currentRoleId";
    const string AccountKey = "_currentAccountId";

    /// <summary>Marks of the unanswered requests, by message code. A mark is a number for the reason of a request.</summary>
    readonly Dictionary<int, List<int>> requestMarks = [];
    ResponseLoginData? responseLoginData;
    long currentRoleId;
    long currentAccountId;

    static App App => App.Current;

    // ---- Account and role

    /// <summary>Returns the id of the current role. Before a role enters the game, this is the role of the previous session.</summary>
    public long GetRoleId() => currentRoleId != 0 ? currentRoleId : currentRoleId = Remembered(RoleKey);

    public void SetRoleId(long id) => Remember(RoleKey, currentRoleId = id);

    public long GetAccountId() => currentAccountId != 0 ? currentAccountId : currentAccountId = Remembered(AccountKey);

    /// <summary>Returns the login number, which authenticates requests. It must not be stored or logged.</summary>
    public long GetPass() => responseLoginData?.Pass ?? 0;

    public void SetResponseLoginData(ResponseLoginData data)
    {
        responseLoginData = data;
        Remember(AccountKey, currentAccountId = data.AccountId);
    }

    // ---- Requests

    public void BaseRequest<T>(T payload, IRequest<T> message) where T : IMessage<T>
    {
        if (message is IQuestion)
            RDPUtils.GetInstance().SendQuestion(payload, message.Code, message.Code);
        else
            Send(message.Code, payload);
    }

    /// <summary>Sends a request without a payload. If <paramref name="roleId"/> is above 0, it is sent for that role instead of the current one.</summary>
    public void BaseRequest(IRequest message, long roleId = 0)
    {
        if (message is IQuestion && roleId == 0)
            RDPUtils.GetInstance().SendQuestion(null, message.Code, message.Code);
        else
            Send(message.Code, null, roleId);
    }

    /// <summary>Sends a request with a mark: a number by which the handler of the reply knows the reason of the request, see <see cref="CheckMark"/>.</summary>
    public void BaseRequestWithMark<T>(T payload, IRequest<T> message, int mark) where T : IMessage<T>
    {
        AddMark(message.Code, mark);
        BaseRequest(payload, message);
    }

    public void BaseRequestWithMark(IRequest message, int mark)
    {
        AddMark(message.Code, mark);
        BaseRequest(message);
    }

    public void AddMark(MessageKind message, int mark) => AddMark(message.Code, mark);

    /// <summary>Removes the marks of all requests with this code, and calls the callback with each of them, or once with 0 if there are none.</summary>
    public void CheckMark(MessageKind message, Action<int>? callback)
    {
        if (!requestMarks.Remove(message.Code, out var marks))
            marks = [0];
        foreach (var mark in marks)
            callback?.Invoke(mark);
    }

    /// <summary>Parses a message. Returns null if <paramref name="bytes"/> is null or invalid. A length of 0 is valid and gives default values.</summary>
    public static T? Deserialize<T>(ByteString? bytes) where T : class, IMessage<T>, new() => bytes is null ? null : Deserialize<T>(bytes.Span);

    public static T? Deserialize<T>(ReadOnlySpan<byte> bytes) where T : class, IMessage<T>, new()
    {
        var message = new T();
        try
        {
            message.MergeFrom(bytes);
            return message;
        }
        catch (InvalidProtocolBufferException error)
        {
            LogUtil.E($"Deserialize error:{error.Message} ({typeof(T).Name})");
            return null;
        }
    }

    internal void Send(int dataType, IMessage? message, long roleId = 0) =>
        TcpUtil.GetInstance().SocketSend(NewEnvelope(dataType, message, roleId).ToByteArray());

    void AddMark(int dataType, int mark)
    {
        var marks = CollectionsMarshal.GetValueRefOrAddDefault(requestMarks, dataType, out _) ??= [];
        if (!marks.Contains(mark))
            marks.Add(mark);
    }

    CommonData NewEnvelope(int dataType, IMessage? message, long roleId) => new()
    {
        DataType = dataType,
        Data = message?.ToByteString() ?? ByteString.Empty,
        AccountId = responseLoginData?.AccountId ?? 0,
        Platform = (int)App.Device.Platform,
        VersionCode = GameManager.GetInstance().versionCode,
        Pass = GetPass(),
        RoleId = roleId > 0 ? roleId : GetRoleId(),
        Lang = Language,
    };

    /// <summary>Number of the display language for the server, which counts from 1.</summary>
    internal static int Language => (int)LanguageManager.GetInstance().GetCurrentLanguageType() + 1;

    static long Remembered(string key) =>
        long.TryParse(App.Preferences.GetString(key), CultureInfo.InvariantCulture, out var id) ? id : 0;

    static void Remember(string key, long id)
    {
        App.Preferences.SetString(key, id.ToString(CultureInfo.InvariantCulture));
        App.Preferences.Save();
    }
}
