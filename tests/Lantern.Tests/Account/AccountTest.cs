using Lantern.Game.Account;
using Lantern.Game.Net;
using Lantern.LocalServer;

namespace Lantern.Tests.Account;

/// <summary>Plays on a server of its own, as someone would who sees the screen. Both can be closed and opened again.</summary>
public abstract class AccountTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<Exception> serverErrors = [];
    HeadlessApp? game;
    GameServer? server;

    protected HeadlessApp Game => game!;
    protected IEnumerable<string> Texts => Game.Scene.Texts();

    protected void OpenServer(int tcpPort = 0, int httpPort = 0, TimeProvider? time = null) =>
        server = GameServer.StartAsync(Path.Combine(folder, "world"), serverErrors.Add, tcpPort, httpPort, time).Result;

    protected void CloseServer()
    {
        server?.DisposeAsync().AsTask().Wait();
        server = null;
    }

    /// <summary>Another one, in which nobody has ever signed in, takes its place.</summary>
    protected void ReplaceServer()
    {
        var (tcp, http) = Ports;
        CloseServer();
        Directory.Delete(Path.Combine(folder, "world"), true);
        OpenServer(tcp, http);
    }

    protected GameServer Server => server!;

    protected (int Tcp, int Http) Ports => (server!.TcpPort, server.HttpPort);

    /// <summary>The title screen, on a device that may be set up first.</summary>
    protected void OpenGame(Action? prepare = null, string device = "preferences")
    {
        game?.Dispose();
        game = new HeadlessApp(preferences: Path.Combine(folder, device)) { Device = { Language = "zh" } };
        GameManager.GetInstance().tcp_port = server?.TcpPort ?? 0;
        GameManager.GetInstance().http_port = server?.HttpPort ?? 0;
        prepare?.Invoke();
        GameStart.StartGame();
        Open<MainPenal>();
        Game.WaitFor(() => !Texts.Contains("服务器连接中..."));
    }

    /// <summary>Inside the server, as a request of the role that plays: sets the stage, or looks behind it.</summary>
    internal void Act(Action<Session> act)
    {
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
    protected void See(string text) => Game.WaitFor(() => Texts.Any(shown => shown.Contains(text)), $"'{text}' was never to be seen.");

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

    /// <summary>A new player on a new server, up to the moment in which the first hero enters the world.</summary>
    protected void EnterWorld(TimeProvider? time = null)
    {
        OpenServer(time: time);
        OpenGame();
        SignIn();
        Create("小灯");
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
        CloseServer();
        Directory.Delete(folder, true);
        Assert.Empty(serverErrors);
        GC.SuppressFinalize(this);
    }
}
