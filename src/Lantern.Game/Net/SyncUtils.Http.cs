using System.Globalization;
using System.Text;
using Google.Protobuf;
using Proto;

namespace Lantern.Game.Net;

/// <summary>Requests over HTTP, for everything that needs an immediate answer. All callbacks run on the main thread.</summary>
public sealed partial class SyncUtils
{
    /// <summary>Status of a request that the server has carried out.</summary>
    public const int Ok = 200;

    const int ServerFailed = 500;

    /// <summary>Status of a request whose login number, the proof of the sign-in, is no longer valid. Trying again is useless.</summary>
    const int SignedOut = 401;

    /// <summary>Requests the roles of the account. Without an answer, the player can try again or quit.</summary>
    public void RequestRoleGetList(Action<RoleList?>? callback) => Get("/OnRequestRoleList", callback);

    /// <summary>Deletes the account. All messages wait for the answer, so that it is never outdated and the request not repeated.</summary>
    public void RequestDeleteAccount(Action<Int32Data?>? callback) => Get("/ApiAccountDelete", callback, waitsForever: true);

    /// <summary>Asks the player whether to try again, because the network is bad.</summary>
    public void BadNetWork(Action okAction, Action? cancelAction = null) => AskOnce(static () => "网络不佳,是否重新尝试?", okAction, cancelAction);

    /// <summary>
    /// Sends a request. The callback gets 200 or the reason of a failure: the result number of the server's refusal, otherwise the HTTP status, or 0
    /// without an answer. If the reply itself is needed, use <see cref="MixDPUtils"/>.
    /// </summary>
    public void ApiHttp2Udp<T>(T payload, IRequest<T> message, Action<int> callback) where T : IMessage<T> =>
        Post(message.Code, payload, 0, (status, _) => callback(status));

    public void ApiHttp2Udp(IRequest message, Action<int> callback, long roleId = 0) =>
        Post(message.Code, null, roleId, (status, _) => callback(status));

    /// <summary>Returns whether the server has carried out or refused a request. Otherwise it isn't known whether the request has arrived.</summary>
    public static bool IsAnswered(int status) => status is > 0 and < ServerFailed;

    /// <summary>
    /// Sends a GET request with headers that identify the player. The path begins with a slash. The callback gets 200 and the body, or another status and null.
    /// </summary>
    public void HttpBaseGet(string urlPath, Action<int, byte[]?> callback) => App.MainThread.Run(async () =>
    {
        // The server expects two slashes.
        var request = new HttpRequestMessage(HttpMethod.Get, HttpNetWorkModule.GetUrl("/" + urlPath));
        void Header(string name, long value) => request.Headers.Add(name, value.ToString(CultureInfo.InvariantCulture));
        Header("AccountId", responseLoginData?.AccountId ?? 0);
        Header("Platform", (int)App.Device.Platform);
        Header("VersionCode", GameManager.GetInstance().versionCode);
        // Despite its name, this header contains the login number.
        Header("Time", GetPass());
        Header("RoleId", GetRoleId());
        Header("Lang", Language);
        var reply = await HttpNetWorkModule.GetInstance().Send(request);
        var body = reply.Status == Ok ? Unswapped(reply.Body) : null;
        if (body is null)
            LogUtil.E($"请求错误:{urlPath},code:{reply.Status},err:{reply.Reason}"); // Not translated.
        callback(reply.Status == Ok && body is null ? ServerFailed : reply.Status, body);
    });

    /// <summary>Sends a request. With status 200, the callback also gets the envelope of the reply, or null if there is none.</summary>
    internal void Post(int dataType, IMessage? payload, long roleId, Action<int, CommonData?> callback) =>
        App.MainThread.Run(() =>
            Post(NewEnvelope(dataType, payload, roleId), (status, body) => callback(status, body is null ? null : Deserialize<CommonData>(body))));

    static async Task Post(CommonData envelope, Action<int, byte[]?> callback)
    {
        var form = new MultipartFormDataContent { { new ByteArrayContent(ByteSwap.Of(envelope)), "data", "data" } };
        var http = HttpNetWorkModule.GetInstance();
        var reply = await http.Send(new HttpRequestMessage(HttpMethod.Post, HttpNetWorkModule.GetUrl("/ApiHttp2Udp")) { Content = form });
        switch (reply.Status)
        {
            case Ok when reply.Body is null:
                callback(ServerFailed, null);
                Toast("网络不好,请重新尝试", 3);
                break;
            case 400:
                callback(ResultNumber(reply.Body), null);
                break;
            case SignedOut:
                ShowDisconnected();
                callback(SignedOut, null);
                break;
            default:
                callback(reply.Status, reply.Status == Ok ? Unswapped(reply.Body) : null);
                break;
        }
    }

    void Get<T>(string urlPath, Action<T?>? callback, bool waitsForever = false) where T : class, IMessage<T>, new()
    {
        var answer = ServerMsgManager.GetInstance().AwaitAnswer(waitsForever);
        HttpBaseGet(urlPath, (status, body) => answer.Complete(() =>
        {
            if (status == Ok && answer.IsOutdated)
                Get(urlPath, callback, waitsForever: true);
            else if (status == Ok)
                callback?.Invoke(Deserialize<T>(body));
            else if (status == SignedOut)
                ShowDisconnected();
            else
                BadNetWork(() => Get(urlPath, callback, waitsForever), App.Quit);
        }));
    }

    /// <summary>Restores the original bytes of a body. Returns null if it is empty.</summary>
    static byte[]? Unswapped(byte[]? body)
    {
        if (body is null or [])
            return null;
        ByteSwap.Trans(body);
        return body;
    }

    /// <summary>Returns the result number of a refusal. It is never 200, which would look like success.</summary>
    static int ResultNumber(byte[]? body) =>
        body is not null && int.TryParse(Encoding.UTF8.GetString(body), CultureInfo.InvariantCulture, out var number) && number != Ok ? number : 400;

    /// <summary>Tells the player that the connection has ended and lets them quit, or continue if <paramref name="onContinue"/> is given.</summary>
    internal static void ShowDisconnected(Action? onContinue = null) => View<ConfirmDialog>().Create()
        .SetTitle("提示")
        .SetContent("已断开连接")
        .AddOkButton(App.Quit)
        .AddCancelButton(onContinue)
        .ShowBlocking();
}
