using System.Diagnostics;
using Lantern.Game.Net;
using Lantern.Tests.LocalServer;
using Lantern.Tests.Net;
using Proto;

namespace Lantern.Tests.Account;

/// <summary>
/// Game and server live through the same time, which only the test lets pass. Whatever one has said has reached the other before the next
/// frame begins: so however busy the machine is, neither runs ahead, and both do the same each time.
/// </summary>
public abstract partial class AccountTest
{
    const double Step = 0.02;

    readonly AutoResetEvent hasAnswered = new(false);
    int asked, answered;

    /// <summary>How much both had said when all of it had arrived.</summary>
    (int Game, int Server) heard;

    protected ManualTime Time { get; } = new();

    static TcpUtil Line => TcpUtil.GetInstance();

    static bool IsWaiting => HttpNetWorkModule.GetInstance().IsWaiting || Line is { isConnected: true, IsUp: false };

    (int Game, int Server) Said => (Line.Sent, server?.World.Said ?? 0);

    /// <summary>So many seconds of the game and of the server.</summary>
    protected void Live(double seconds)
    {
        for (var steps = Math.Round(seconds / Step); steps > 0; steps--)
        {
            Listen();
            Game.Frame(Step);
        }
        Listen();
    }

    /// <summary>The game sleeps through most of each minute, but not the server.</summary>
    protected void Doze(int minutes)
    {
        for (; minutes > 0; minutes--)
        {
            Time.Advance(TimeSpan.FromSeconds(59));
            Live(1);
        }
    }

    /// <summary>
    /// Lives on until it is so and the views have caught up, and says for how many seconds. What doesn't come at once is looked for ever more
    /// rarely.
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

    /// <summary>Until all has arrived that both sides have said. No time passes meanwhile.</summary>
    protected virtual void Listen()
    {
        if (!IsWaiting && heard == Said)
            return;
        // What was asked over HTTP first: the server may have more to tell for it on the line.
        Await(static () => !IsWaiting);
        if (Line.IsUp)
        {
            var connection = Line.Number;
            Request(Echo.Call, new Int32Data { Value = ++asked });
            Await(() => Volatile.Read(ref answered) == asked || !Line.IsUp || Line.Number != connection);
        }
        heard = Said;
    }

    /// <summary>Frames of no length bring what other threads have done.</summary>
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
            // After a while it lives on, no faster than the machine: it hears no more before it has handled what it was told.
            else if (!hasAnswered.WaitOne(TimeSpan.FromSeconds(Step)))
                Game.Frame(watch.Elapsed.TotalSeconds < 1 ? 0 : Step);
        }
    }

    /// <summary>Before they first speak with each other.</summary>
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
