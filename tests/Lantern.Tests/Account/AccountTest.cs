using Lantern.Game.Account;
using Lantern.Game.Net;
using Lantern.LocalServer;
using Lantern.Tests.LocalServer;

namespace Lantern.Tests.Account;

/// <summary>Plays on a server of its own, as someone would who sees the screen. Both can be closed and opened again.</summary>
public abstract partial class AccountTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<Exception> serverErrors = [];
    HeadlessApp? game;
    GameServer? server;

    protected HeadlessApp Game => game!;
    protected IEnumerable<string> Texts => Game.Scene.Texts();

    protected void OpenServer()
    {
        server = Echo.Open(Path.Combine(folder, "world"), serverErrors.Add, Time).Result;
        if (game is not null)
            ShowTheWay();
    }

    protected void CloseServer()
    {
        server?.DisposeAsync().AsTask().Wait();
        server = null;
        if (game is null)
            return;
        ShowTheWay();
        Await(static () => !Line.isConnected);
    }

    /// <summary>Another one, in which nobody has ever signed in, takes its place.</summary>
    protected void ReplaceServer()
    {
        CloseServer();
        Directory.Delete(Path.Combine(folder, "world"), true);
        OpenServer();
    }

    protected GameServer Server => server!;

    /// <summary>Without a server nobody answers there.</summary>
    protected (int Tcp, int Http) Ports => server is null ? (0, 0) : (server.TcpPort, server.HttpPort);

    /// <summary>Where the game finds its server.</summary>
    protected virtual void ShowTheWay() => (GameManager.GetInstance().tcp_port, GameManager.GetInstance().http_port) = Ports;

    /// <summary>The title screen, on a device that may be set up first.</summary>
    protected void OpenGame(Action? prepare = null, string device = "preferences")
    {
        game?.Dispose();
        game = new HeadlessApp(preferences: Path.Combine(folder, device), time: Time) { Device = { Language = "zh" } };
        HearEcho();
        ShowTheWay();
        prepare?.Invoke();
        GameStart.StartGame();
        Open<MainPenal>();
        WaitFor(() => !Texts.Contains("服务器连接中..."));
    }

    /// <summary>Somebody else on the same server. It waits for him: the game stays on its thread.</summary>
    internal Player Join(string name) => Task.Run(() => Player.Come(Server, name)).Result;

    /// <summary>Inside the server, as a request of the role that plays: sets the stage, or looks behind it.</summary>
    internal void Act(Action<Session> act)
    {
        Listen();
        var player = SyncUtils.GetInstance();
        server!.World.Serve(new Caller(player.GetAccountId(), player.GetPass(), player.GetRoleId(),
            LanguageManager.GetInstance().GetCurrentLanguageType()), session =>
        {
            act(session);
            return null;
        });
    }

    /// <summary>How many of it the role has.</summary>
    protected int Count(string item)
    {
        var number = 0;
        Act(session => number = session.Count(session.Data.itemTemplates.Single(template => template.name == item)));
        return number;
    }

    protected void Click(string text) => Game.Scene.Click(text);

    /// <summary>Waits until the player sees the text.</summary>
    protected void See(string text) => WaitFor(() => Texts.Any(shown => shown.Contains(text)), $"'{text}' was never to be seen.");

    protected void Agree() => Game.Scene.GetComponentInChildren<Toggle>(includeInactive: false)!.IsOn = true;

    /// <summary>Into the field in front.</summary>
    protected void Write(string text) => Field().Text = text;

    protected TextField Field() => Game.Scene.Shown<TextField>().Last();

    /// <summary>From the title screen of a new player to the role list.</summary>
    protected void SignIn()
    {
        Agree();
        Click("开始游戏");
        See("给他起个名字");
    }

    protected void Create(string name)
    {
        Write(name);
        Click("创建");
    }

    /// <summary>A new player on a new server, in front of his first hero.</summary>
    protected void MakeHero()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
    }

    /// <summary>A new player whose first hero stands in the village.</summary>
    protected void EnterWorld()
    {
        MakeHero();
        Click("进入游戏");
        See("希初村");
    }

    /// <summary>The program is started again, and the player goes on with his hero.</summary>
    protected void ComeBack()
    {
        OpenGame();
        Click("继续游戏");
        See("小灯\n");
        Click("进入游戏");
    }

    /// <summary>From the world back to the role list.</summary>
    protected void LeaveWorld()
    {
        Click("设置");
        Click("返回角色列表");
    }

    public virtual void Dispose()
    {
        game?.Dispose();
        game = null;
        CloseServer();
        Directory.Delete(folder, true);
        Assert.Empty(serverErrors);
        GC.SuppressFinalize(this);
    }
}
