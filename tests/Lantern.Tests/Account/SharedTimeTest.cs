using System.Diagnostics;
using Lantern.Game.Net;

namespace Lantern.Tests.Account;

/// <summary>
/// Game and server live through the same seconds, driven by hand. However busy the machine is, neither runs ahead: what they say to
/// each other in a second has been heard when the next one begins.
/// </summary>
public abstract class SharedTimeTest : AccountTest
{
    /// <summary>The game may hear from a server that has gone away for good, or that is being asked to sign in.</summary>
    const int PatienceMilliseconds = 5000;

    /// <summary>In seconds. By then even a request over HTTP has been given up.</summary>
    const int LongestSilence = 30;

    /// <summary>The server's clock.</summary>
    protected readonly ManualTime time = new();

    App? listening;
    int answers;

    /// <summary>While the game waits for answers, it may live a little longer than the server; it makes up for that.</summary>
    double ahead;
    int silence;

    protected void Live(double seconds)
    {
        for (; seconds > 0; seconds--)
        {
            var now = Math.Min(seconds, 1);
            time.Advance(TimeSpan.FromSeconds(now));
            for (ahead -= now; ahead < 0; ahead += 0.02)
                Game.Frame(0.02);
            Listen();
        }
    }

    /// <summary>Says how many seconds it took. What passes quickly is looked for more often.</summary>
    protected double WaitFor(Func<bool> isSo, double each = 1)
    {
        for (var seconds = 0.0; ; seconds += each)
        {
            if (isSo())
                return seconds;
            Assert.True(seconds < 1000, $"It never came. On the screen: {string.Join(" | ", Texts)}");
            Live(each);
        }
    }

    /// <summary>Asks something and waits for the answer, which comes after all that was said before it.</summary>
    void Listen()
    {
        if (listening != Game.App)
        {
            listening = Game.App;
            ServerMsgManager.GetInstance().On(Messages.NewMails, _ => answers++);
        }
        var next = answers + 1;
        if (IsInTouch)
            Request(Messages.NewMails);
        for (var (watch, wait) = (Stopwatch.StartNew(), 1); watch.ElapsedMilliseconds < PatienceMilliseconds; wait *= 2)
        {
            if ((answers >= next || !IsInTouch) && !HttpNetWorkModule.GetInstance().IsWaiting)
            {
                silence = 0;
                return;
            }
            Thread.Sleep(wait);
            Game.Frame(0.02);
            ahead += 0.02;
        }
        Assert.True(++silence < LongestSilence, $"The server has nothing to say any more. On the screen: {string.Join(" | ", Texts)}");
    }

    static bool IsInTouch => TcpUtil.GetInstance().isConnected && SyncUtils.GetInstance().GetRoleId() != 0;
}
