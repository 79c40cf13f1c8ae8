using System.Net.Sockets;
using System.Text;
using System.Text.Json;
using Lantern.Engine.Timing;

namespace Lantern.Game.Net;

/// <summary>Sends requests over HTTP. Each request ends on the main thread, with or without a reply, within <see cref="TimeoutSeconds"/>.</summary>
public sealed class HttpNetWorkModule : Singleton<HttpNetWorkModule>
{
    const float TimeoutSeconds = 30;
    const int MaxReplyBytes = 16 << 20;

    /// <summary>
    /// Ignores any proxy of the system, as the TCP connection does. Doesn't follow redirects, because they could send the login number, which
    /// works like a password, to another server.
    /// </summary>
    readonly HttpClient client = new(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false, UseProxy = false })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    int pendingRequests;

    /// <summary>Whether any request is waiting for its reply.</summary>
    public bool IsWaiting => pendingRequests > 0;

    /// <summary>Returns the URL of a path on the game server. The path begins with a slash.</summary>
    public static string GetUrl(string path) => $"http://{GameManager.GetInstance().GetHttpHost()}{path}";

    /// <summary>Posts a record as disguised JSON. The callback gets the reply and its code, or null and 0 if there is no valid reply.</summary>
    public void EncryptionPost<T>(string url, T record, Action<int, ResponseData?> callback) => App.Current.MainThread.Run(async () =>
    {
        var form = new FormUrlEncodedContent([new("data", TextDisguise.Encode(JsonSerializer.Serialize(record, JsonSerializerOptions.Web)))]);
        var reply = await Send(new HttpRequestMessage(HttpMethod.Post, url) { Content = form });
        var data = reply is { IsOk: true, Body: { } body } ? Read<ResponseData>(TextDisguise.Decode(Encoding.UTF8.GetString(body))) : null;
        callback(data?.code ?? 0, data);
    });

    /// <summary>Deserialises a record. Returns null if the text isn't valid JSON for it.</summary>
    public static T? Read<T>(string json) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(json, JsonSerializerOptions.Web);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    internal async Task<HttpReply> Send(HttpRequestMessage request)
    {
        pendingRequests++;
        try
        {
            var reply = await GetReply(request);
            // Continue only after the caller has returned, even if the reply is already there, because the caller may have more to set up.
            await Task.Yield();
            return reply;
        }
        finally
        {
            pendingRequests--;
        }
    }

    protected override void Init() => App.Current.Quitting += client.Dispose;

    async Task<HttpReply> GetReply(HttpRequestMessage request)
    {
        using var cancel = new CancellationTokenSource();
        var timeout = App.Current.Routines.Start(CancelLater(cancel));
        var status = 0;
        try
        {
            await GameManager.GetInstance().serverStart.WaitAsync(cancel.Token);
            using var response = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, cancel.Token);
            // Some servers report success with another status, such as 204 for an empty reply.
            status = response.IsSuccessStatusCode ? SyncUtils.Ok : (int)response.StatusCode;
            await response.Content.LoadIntoBufferAsync(MaxReplyBytes, cancel.Token);
            return new HttpReply(status, await response.Content.ReadAsByteArrayAsync(cancel.Token), response.ReasonPhrase);
        }
        // If the server disappears just while the connection is made, an AggregateException is thrown.
        catch (Exception error) when (error is HttpRequestException or IOException or OperationCanceledException
                                          or AggregateException { InnerException: SocketException })
        {
            return new HttpReply(status, null, error.Message);
        }
        finally
        {
            timeout.Stop();
            request.Dispose();
        }
    }

    static IEnumerator<Wait> CancelLater(CancellationTokenSource cancel)
    {
        yield return Wait.RealSeconds(TimeoutSeconds);
        cancel.Cancel();
    }
}
