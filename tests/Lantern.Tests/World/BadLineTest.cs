using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.Words;
using Lantern.Tests.Account;
using Lantern.Tests.Net;

namespace Lantern.Tests.World;

/// <summary>A player whose line to the server can be slow and break, while server and game stop and start again.</summary>
public abstract class BadLineTest : AccountTest
{
    /// <summary>In seconds. The game has noticed, and has a new line.</summary>
    const double UntilHeard = 12;

    BadLine? line;

    public override void Dispose()
    {
        line?.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected override void ShowTheWay()
    {
        (line!.Server, GameManager.GetInstance().http_port) = Ports;
        GameManager.GetInstance().tcp_port = line.Port;
    }

    /// <summary>Nobody waits for what gets lost.</summary>
    protected override void Listen()
    {
        if (line!.State != LineState.Mute)
            base.Listen();
    }

    /// <summary>Over a line that is good as yet.</summary>
    private protected void EnterWorld(int seed, int level)
    {
        OpenServer();
        line = new BadLine(seed);
        OpenGame();
        SignIn();
        Create("小灯");
        Enter();
        Act(session => FightWay.Open(session, level));
    }

    private protected void Break(LineState state)
    {
        line!.State = state;
        line.Cut();
    }

    /// <summary>The line is good again, and both sides have said what there was to say: some answers lead to another question.</summary>
    protected void Mend()
    {
        Break(LineState.Good);
        Rush(UntilHeard);
        Live(5);
    }

    /// <summary>What can happen to anybody.</summary>
    protected void Trouble(Random random)
    {
        switch (random.Next(6))
        {
            case 0 or 1:
                line!.Cut();
                break;
            case 2 or 3:
                Break((LineState)random.Next(3));
                break;
            case 4:
                CloseServer();
                Rush(random.Next(20));
                OpenServer();
                break;
            default:
                line!.State = LineState.Slow;
                OpenGame();
                WaitFor(() => Texts.Contains(Said("继续游戏")));
                Click(Said("继续游戏"));
                Enter();
                break;
        }
    }

    /// <summary>Nobody waits for what is on its way.</summary>
    protected void Rush(double seconds)
    {
        const double Each = 0.2;
        for (; seconds > 0; seconds -= Each)
        {
            Game.Run(Each);
            Thread.Sleep(1);
        }
    }

    /// <summary>In the language that the player has chosen.</summary>
    protected static string Said(string text) => DisplayLanguage.GetWord(text);

    protected void Enter()
    {
        WaitFor(() =>
        {
            // Until his heroes have been shown, it does nothing.
            if (!RoleInGame.GetInstance().IsAnyIn && Texts.Contains(Said("进入游戏")))
                Click(Said("进入游戏"));
            return MapManager.GetInstance().currentBaseMapModule is not null;
        });
    }
}
