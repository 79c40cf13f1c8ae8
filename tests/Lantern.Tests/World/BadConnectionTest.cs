using Lantern.Game.Role;
using Lantern.Game.World;
using Lantern.Rules.Data.Words;
using Lantern.Tests.Account;
using Lantern.Tests.Net;

namespace Lantern.Tests.World;

/// <summary>Base class of tests with an unreliable connection between game and server, both of which can also be closed and reopened.</summary>
public abstract class BadConnectionTest : AccountTest
{
    /// <summary>Seconds after which the game has noticed a lost connection and has reconnected.</summary>
    const double ReconnectSeconds = 12;

    BadConnection? connection;

    public override void Dispose()
    {
        connection?.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    protected override void SetPorts()
    {
        (connection!.ServerPort, GameManager.GetInstance().http_port) = Ports;
        GameManager.GetInstance().tcp_port = connection.Port;
    }

    /// <summary>Doesn't wait for messages while the server's answers get lost.</summary>
    protected override void DeliverAll()
    {
        if (connection!.State != ConnectionState.Mute)
            base.DeliverAll();
    }

    /// <summary>Enters the world with a hero of this level. The connection works well at first.</summary>
    private protected void EnterWorld(int seed, int level)
    {
        OpenServer();
        connection = new BadConnection(seed);
        OpenGame();
        SignIn();
        Create("小灯");
        Enter();
        RunOnServer(session => FightStarter.PrepareRole(session, level));
    }

    private protected void ChangeConnection(ConnectionState state)
    {
        connection!.State = state;
        connection.Cut();
    }

    /// <summary>Repairs the connection and waits until both sides have caught up. Some answers cause further requests.</summary>
    protected void Repair()
    {
        ChangeConnection(ConnectionState.Good);
        RunGame(ReconnectSeconds);
        RunBoth(5);
    }

    /// <summary>Causes a random fault: a lost, bad or slow connection, or a restart of the server or the game.</summary>
    protected void CauseFault(Random random)
    {
        switch (random.Next(6))
        {
            case 0 or 1:
                connection!.Cut();
                break;
            case 2 or 3:
                ChangeConnection((ConnectionState)random.Next(3));
                break;
            case 4:
                CloseServer();
                RunGame(random.Next(20));
                OpenServer();
                break;
            default:
                connection!.State = ConnectionState.Slow;
                OpenGame();
                WaitFor(() => Texts.Contains(Translated("继续游戏")));
                Click(Translated("继续游戏"));
                Enter();
                break;
        }
    }

    /// <summary>Runs the game for this time without waiting for messages that are on their way.</summary>
    protected void RunGame(double seconds)
    {
        const double Step = 0.2;
        for (; seconds > 0; seconds -= Step)
        {
            Game.Run(Step);
            Thread.Sleep(1);
        }
    }

    /// <summary>Returns a text in the language that the player has chosen.</summary>
    protected static string Translated(string text) => DisplayLanguage.GetWord(text);

    protected void Enter()
    {
        WaitFor(() =>
        {
            // The button has no effect until the heroes are shown, so it may need several clicks.
            if (!RoleInGame.GetInstance().IsRoleInGame && Texts.Contains(Translated("进入游戏")))
                Click(Translated("进入游戏"));
            return MapManager.GetInstance().currentBaseMapModule is not null;
        });
    }
}
