using Google.Protobuf;
using Lantern.Game.Net;

namespace Lantern.Tests;

/// <summary>Delivers messages to the client at once, as if the server had sent them.</summary>
static class ServerVoice
{
    public static void Hear(INews message) => ProtoBuffNotifyUtils.GetInstance().Notify(message);

    public static void Hear<T>(INews<T> message, T payload) where T : IMessage<T> => ProtoBuffNotifyUtils.GetInstance().Notify(message, payload);
}
