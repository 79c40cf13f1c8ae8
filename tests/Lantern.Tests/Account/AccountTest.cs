using Lantern.Game.Account;
using Lantern.Game.Net;
using Lantern.LocalServer;
using Lantern.Tests.LocalServer;

namespace Lantern.Tests.Account;

/// <summary>Base class for tests that operate the views of a client with its own server. Client and server can be closed and opened again.</summary>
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
        server = EchoServer.Start(Path.Combine(folder, "world"), serverErrors.Add, Time).Result;
        if (game is not null)
            SetPorts();
    }

    protected void CloseServer()
    {
        server?.DisposeAsync().AsTask().Wait();
        server = null;
        if (game is null)
            return;
        SetPorts();
        Await(static () => !Connection.isConnected);
    }

    /// <summary>Replaces the server with a new one that has no accounts.</summary>
    protected void ReplaceServer()
    {
        CloseServer();
        Directory.Delete(Path.Combine(folder, "world"), true);
        OpenServer();
    }

    protected GameServer Server => server!;

    /// <summary>Ports of the server. They are 0 while it is closed, so that every connection fails.</summary>
    protected (int Tcp, int Http) Ports => server is null ? (0, 0) : (server.TcpPort, server.HttpPort);

    /// <summary>Sets the ports of the server in the client.</summary>
    protected virtual void SetPorts() => (GameManager.GetInstance().tcp_port, GameManager.GetInstance().http_port) = Ports;

    /// <summary>Starts the client and opens the title screen. <paramref name="prepare"/> can set up the device first.</summary>
    protected void OpenGame(Action? prepare = null, string preferencesFolder = "preferences")
    {
        game?.Dispose();
        game = new HeadlessApp(preferences: Path.Combine(folder, preferencesFolder), time: Time) { Device = { Language = "zh" } };
        ReceiveEchoes();
        SetPorts();
        prepare?.Invoke();
        GameStart.StartGame();
        Open<MainPenal>();
        WaitFor(() => !Texts.Contains("服务器连接中..."));
    }

    /// <summary>Signs in on another device and enters the world with a new hero. Blocks, because the client has to stay on its thread.</summary>
    internal Player Join(string name) => Task.Run(() => Player.Join(Server, name)).Result;

    /// <summary>Runs an action inside the server as a request of the current role, to change or read its state.</summary>
    internal void RunOnServer(Action<Session> action)
    {
        DeliverAll();
        var player = SyncUtils.GetInstance();
        server!.World.Serve(new Caller(player.GetAccountId(), player.GetPass(), player.GetRoleId(),
            LanguageManager.GetInstance().GetCurrentLanguageType()), session =>
        {
            action(session);
            return null;
        });
    }

    /// <summary>Returns how many items of that name the role has.</summary>
    protected int Count(string item)
    {
        var number = 0;
        RunOnServer(session => number = session.Count(session.Data.itemTemplates.Single(template => template.name == item)));
        return number;
    }

    protected void Click(string text) => Game.Scene.Click(text);

    /// <summary>Waits until a visible text contains <paramref name="text"/>.</summary>
    protected void See(string text) => WaitFor(() => Texts.Any(shown => shown.Contains(text)), $"'{text}' was never to be seen.");

    protected void AcceptAgreement() => Game.Scene.GetComponentInChildren<Toggle>(includeInactive: false)!.IsOn = true;

    /// <summary>Fills the frontmost text field.</summary>
    protected void EnterText(string text) => Field().Text = text;

    protected TextField Field() => Game.Scene.Shown<TextField>().Last();

    /// <summary>Signs in on the title screen and waits for the view that creates the first hero.</summary>
    protected void SignIn()
    {
        AcceptAgreement();
        Click("开始游戏");
        See("给他起个名字");
    }

    protected void Create(string name)
    {
        EnterText(name);
        Click("创建");
    }

    /// <summary>Starts a server and the client, and creates the first hero of a new player.</summary>
    protected void StartWithNewHero()
    {
        OpenServer();
        OpenGame();
        SignIn();
        Create("小灯");
        See("小灯\n");
    }

    /// <summary>Enters the world with the first hero of a new player.</summary>
    protected void EnterWorld()
    {
        StartWithNewHero();
        Click("进入游戏");
        See("希初村");
    }

    /// <summary>Restarts the client and enters the world with the existing hero.</summary>
    protected void RestartAndEnter()
    {
        OpenGame();
        Click("继续游戏");
        See("小灯\n");
        Click("进入游戏");
    }

    /// <summary>Goes back from the world to the role list.</summary>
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
