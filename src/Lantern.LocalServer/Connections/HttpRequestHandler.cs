using System.Globalization;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Lantern.LocalServer.Connections;

/// <summary>Serves HTTP requests.</summary>
sealed class HttpRequestHandler(World world) : IHttpApplication<HttpContext>
{
    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    public async Task ProcessRequestAsync(HttpContext context)
    {
        // The client begins some paths with two slashes.
        var path = context.Request.Path.Value!.TrimStart('/');
        // Only browsers send an Origin header. No web page may use this server.
        var (status, body) = context.Request.Headers.Origin.Count > 0 ? (403, []) : await Serve(path, context.Request);
        context.Response.StatusCode = status;
        context.Response.ContentLength = body.Length;
        await context.Response.Body.WriteAsync(body);
    }

    async Task<(int Status, byte[] Body)> Serve(string path, HttpRequest request)
    {
        if (world.Routes.FindPage(path) is { } page)
            return ServePage(request.Headers, page);
        if (!request.HasFormContentType)
            return (404, []);
        try
        {
            var form = await request.ReadFormAsync();
            if (world.Routes.FindJson(path) is { } serveJson)
                return ServeRecord(form["data"].ToString(), serveJson);
            return path == "ApiHttp2Udp" && form.Files["data"] is { } file ? await ServeEnvelope(file) : (404, []);
        }
        catch (Exception error) when (error is InvalidDataException or InvalidProtocolBufferException)
        {
            return (400, []);
        }
    }

    /// <summary>Serves a page. The headers identify the player, and the response body is a single message without an envelope.</summary>
    (int, byte[]) ServePage(IHeaderDictionary headers, Func<Session, IMessage> serve)
    {
        // The "Time" header contains the secret login number, not a time.
        var reply = world.Serve(new Caller(Number("AccountId"), Number("Time"), Number("RoleId"), (LanguageType)(Number("Lang") - 1)), serve);
        return (reply.Status, reply.Content is IMessage message ? ByteSwap.Of(message) : []);

        long Number(string name) => long.TryParse(headers[name], CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    /// <summary>Serves a request that contains a JSON record. The HTTP status is 200 even after a refusal; the actual one is in the response body.</summary>
    (int, byte[]) ServeRecord(string text, Func<Session, string, object> serve)
    {
        var json = TextDisguise.Decode(text);
        var reply = world.Serve(Caller.Nobody, session => serve(session, json), isForAnyone: true);
        var result = new ResponseData(reply.Status, reply.Status == 200 ? JsonSerializer.Serialize(reply.Content, JsonSerializerOptions.Web) : "");
        return (200, Encoding.UTF8.GetBytes(TextDisguise.Encode(JsonSerializer.Serialize(result))));
    }

    /// <summary>Serves a request in the same envelope as over TCP. A message in the response has an envelope, too.</summary>
    async Task<(int, byte[])> ServeEnvelope(IFormFile file)
    {
        var bytes = new byte[file.Length];
        await file.OpenReadStream().ReadExactlyAsync(bytes);
        ByteSwap.Trans(bytes);
        var envelope = CommonData.Parser.ParseFrom(bytes);
        if (world.Routes.Find(envelope.DataType) is not { } serve)
            return (404, []);
        var reply = world.Serve(Caller.Of(envelope), session => serve(session, envelope.Data));
        return (reply.Status, reply.Content switch
        {
            IMessage message => ByteSwap.Of(CommonData.Of(envelope.DataType, message)),
            int reason => Encoding.ASCII.GetBytes(reason.ToString(CultureInfo.InvariantCulture)),
            _ => [],
        });
    }
}
