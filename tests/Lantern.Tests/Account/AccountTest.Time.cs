using System.Diagnostics;
using Lantern.Game.Net;
using Lantern.Tests.LocalServer;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.Account;

/// <summary>
/// Client and server share one clock, which only the test advances. All messages are delivered before the next frame begins, so that a test has the same
/// result on a busy machine.
/// </summary>
public abstract partial class AccountTest
{
    const double FrameSeconds = 0.02;

    readonly AutoResetEvent echoArrived = new(false);
    int echoesRequested, echoesReceived;

    /// <summary>Numbers of messages that client and server had sent at the last complete delivery.</summary>
    (int Game, int Server) deliveredCounts;

    protected ManualTime Time { get; } = new();

    static TcpUtil Connection => TcpUtil.GetInstance();

    static bool IsClientWaiting => HttpNetWorkModule.GetInstance().IsWaiting || Connection is { isConnected: true, IsUp: false };

    (int Game, int Server) SentCounts => (Connection.SentCount, server?.World.SentMessageCount ?? 0);

    /// <summary>Runs the client and the server for some seconds of their shared time.</summary>
    protected void RunBoth(double seconds)
    {
        for (var steps = Math.Round(seconds / FrameSeconds); steps > 0; steps--)
        {
            DeliverAll();
            Game.Frame(FrameSeconds);
        }
        DeliverAll();
    }

    /// <summary>Advances the time by minutes. The client only runs during the last second of each minute.</summary>
    protected void SkipMinutes(int minutes)
    {
        for (; minutes > 0; minutes--)
        {
            Time.Advance(TimeSpan.FromSeconds(59));
            RunBoth(1);
        }
    }

    /// <summary>
    /// Runs until the condition holds and the views are up to date, at most for these minutes. Returns the seconds that this took. The longer it takes,
    /// the more time passes between two checks of the condition.
    /// </summary>
    protected double WaitFor(Func<bool> condition, string failure = "It never happened.", double minutes = 1)
    {
        var seconds = 0.0;
        while (!condition())
        {
            Assert.True(seconds < 60 * minutes, $"{failure}\nOn the screen: {string.Join(" | ", Texts)}\nIn the log: {string.Join(" | ", Game.Log)}");
            var pause = Math.Clamp(Math.Round(seconds), 1, 25) * FrameSeconds;
            RunBoth(pause);
            seconds += pause;
        }
        if (seconds > 0)
            RunBoth(FrameSeconds);
        return seconds;
    }

    /// <summary>Waits until everything that client and server have sent has arrived. Normally no game time passes meanwhile.</summary>
    protected virtual void DeliverAll()
    {
        if (!IsClientWaiting && deliveredCounts == SentCounts)
            return;
        // HTTP requests come first, because the server may send further messages over TCP while it handles them.
        Await(static () => !IsClientWaiting);
        if (Connection.IsUp)
        {
            var connection = Connection.ConnectionNumber;
            Request(EchoServer.Request, new Int32Data { Value = ++echoesRequested });
            Await(() => Volatile.Read(ref echoesReceived) == echoesRequested || !Connection.IsUp || Connection.ConnectionNumber != connection);
        }
        deliveredCounts = SentCounts;
    }

    /// <summary>Runs frames, normally of zero length, until the condition holds. They handle the results of other threads.</summary>
    protected void Await(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition();)
        {
            Assert.True(watch.Elapsed.TotalSeconds < TestServer.TimeoutSeconds, $"The server has fallen silent. On the screen: {string.Join(" | ", Texts)}");
            if (IsClientWaiting)
            {
                Thread.Sleep(1);
                Game.Frame(0);
            }
            // The client may receive nothing more until it has handled its backlog, which takes game time. So after a second, game time passes while there is
            // a backlog, but not just because the server is slow.
            else if (!echoArrived.WaitOne(TimeSpan.FromSeconds(FrameSeconds)))
                Game.Frame(watch.Elapsed.TotalSeconds > 1 && ServerMsgManager.GetInstance().HasUnhandled ? FrameSeconds : 0);
        }
    }

    /// <summary>Subscribes to the echoes of the server. Must be called before the client first connects.</summary>
    void ReceiveEchoes()
    {
        ServerMsgManager.GetInstance().On(EchoServer.Request, static _ => { });
        Connection.AddServerMsgListener(envelope =>
        {
            if (envelope.DataType != EchoServer.Request.Code)
                return;
            Volatile.Write(ref echoesReceived, Int32Data.Parser.ParseFrom(envelope.Data).Value);
            echoArrived.Set();
        });
    }
}
