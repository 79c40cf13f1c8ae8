using Google.Protobuf;
using Lantern.Game.Net;

namespace Lantern.Tests;

/// <summary>Delivers messages to the client at once, as if the server had sent them.</summary>
static class ServerVoice
{
    public static void Receive(IServerMessage message) => ProtoBuffNotifyUtils.GetInstance().Notify(message);

    public static void Receive<T>(IServerMessage<T> message, T payload) where T : IMessage<T> => ProtoBuffNotifyUtils.GetInstance().Notify(message, payload);
}
