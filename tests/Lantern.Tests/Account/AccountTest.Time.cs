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
    const double Step = 0.02;

    readonly AutoResetEvent hasAnswered = new(false);
    int asked, answered;

    /// <summary>Numbers of messages that client and server have sent and that have all arrived.</summary>
    (int Game, int Server) heard;

    protected ManualTime Time { get; } = new();

    static TcpUtil Line => TcpUtil.GetInstance();

    static bool IsWaiting => HttpNetWorkModule.GetInstance().IsWaiting || Line is { isConnected: true, IsUp: false };

    (int Game, int Server) Said => (Line.Sent, server?.World.SentMessages ?? 0);

    /// <summary>Runs the client and the server for some seconds of their shared time.</summary>
    protected void Live(double seconds)
    {
        for (var steps = Math.Round(seconds / Step); steps > 0; steps--)
        {
            Listen();
            Game.Frame(Step);
        }
        Listen();
    }

    /// <summary>Advances the time by minutes. The client only runs for the last second of each, but the server for the whole time.</summary>
    protected void Doze(int minutes)
    {
        for (; minutes > 0; minutes--)
        {
            Time.Advance(TimeSpan.FromSeconds(59));
            Live(1);
        }
    }

    /// <summary>
    /// Runs until the condition holds and the views are up to date. Returns the seconds that this took. The longer it takes, the rarer the
    /// checks.
    /// </summary>
    protected double WaitFor(Func<bool> isSo, string what = "It never happened.", double minutes = 1)
    {
        var seconds = 0.0;
        while (!isSo())
        {
            Assert.True(seconds < 60 * minutes, $"{what}\nOn the screen: {string.Join(" | ", Texts)}\nIn the log: {string.Join(" | ", Game.Log)}");
            var pause = Math.Clamp(Math.Round(seconds), 1, 25) * Step;
            Live(pause);
            seconds += pause;
        }
        if (seconds > 0)
            Live(Step);
        return seconds;
    }

    /// <summary>Waits until everything that both sides have sent has arrived. Normally no game time passes meanwhile.</summary>
    protected virtual void Listen()
    {
        if (!IsWaiting && heard == Said)
            return;
        // HTTP requests come first, because the server may send further messages over TCP while it handles them.
        Await(static () => !IsWaiting);
        if (Line.IsUp)
        {
            var connection = Line.Number;
            Request(Echo.Call, new Int32Data { Value = ++asked });
            Await(() => Volatile.Read(ref answered) == asked || !Line.IsUp || Line.Number != connection);
        }
        heard = Said;
    }

    /// <summary>Runs frames of zero length, which handle the results of other threads, until the condition holds.</summary>
    protected void Await(Func<bool> isSo)
    {
        for (var watch = Stopwatch.StartNew(); !isSo();)
        {
            Assert.True(watch.Elapsed.TotalSeconds < TestServer.Patience, $"The server has fallen silent. On the screen: {string.Join(" | ", Texts)}");
            if (IsWaiting)
            {
                Thread.Sleep(1);
                Game.Frame(0);
            }
            // After a second, let game time pass, at most as fast as real time: the client stops receiving until it has handled its backlog.
            else if (!hasAnswered.WaitOne(TimeSpan.FromSeconds(Step)))
                Game.Frame(watch.Elapsed.TotalSeconds < 1 ? 0 : Step);
        }
    }

    /// <summary>Subscribes to the echoes of the server. Must be called before the client first connects.</summary>
    void HearEcho()
    {
        ServerMsgManager.GetInstance().On(Echo.Call, static _ => { });
        Line.AddServerMsgListener(envelope =>
        {
            if (envelope.DataType != Echo.Call.Code)
                return;
            Volatile.Write(ref answered, Int32Data.Parser.ParseFrom(envelope.Data).Value);
            hasAnswered.Set();
        });
    }
}
