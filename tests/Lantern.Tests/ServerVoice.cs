using Google.Protobuf;
using Lantern.Game.Net;

namespace Lantern.Tests;

/// <summary>The test speaks for the server, and the game hears it at once.</summary>
static class ServerVoice
{
    public static void Hear(INews message) => ProtoBuffNotifyUtils.GetInstance().Notify(message);

    public static void Hear<T>(INews<T> message, T payload) where T : IMessage<T> => ProtoBuffNotifyUtils.GetInstance().Notify(message, payload);
}
