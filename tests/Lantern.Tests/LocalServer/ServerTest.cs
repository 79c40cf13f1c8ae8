using Lantern.LocalServer;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.LocalServer;

/// <summary>Base class of tests with a local server of their own and a manual clock. An error that the server reports fails the test.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    /// <summary>Folder in which the server stores its world.</summary>
    protected string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    /// <summary>Errors reported by the server. A test that expects an error removes it from the list.</summary>
    protected List<Exception> Errors { get; } = [];

    readonly List<Player> players = [];

    protected ManualTime Time { get; } = new();
    protected GameServer Server { get; private set; } = null!;

    public Task InitializeAsync() => Open();

    public async Task DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(Folder, true);
        Assert.Empty(Errors);
    }

    protected async Task RestartServer()
    {
        await Server.DisposeAsync();
        await Open();
    }

    /// <summary>Restarts the server as after a power failure: only what was written to disk before this call remains.</summary>
    protected async Task Kill()
    {
        var savedFiles = new DirectoryInfo(Folder).GetFiles().ToDictionary(static file => file.FullName, static file =>
        {
            using var stream = file.Open(FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var bytes = new byte[stream.Length];
            stream.ReadExactly(bytes);
            return bytes;
        });
        await Server.DisposeAsync();
        foreach (var (file, bytes) in savedFiles)
            await File.WriteAllBytesAsync(file, bytes);
        await Open();
    }

    /// <summary>Starts another server on the same world folder.</summary>
    protected Task<GameServer> Start() => EchoServer.Start(Folder, Errors.Add, Time);

    /// <summary>Signs in, creates a hero and enters the world with it. All players of the server share its only account.</summary>
    private protected async Task<Player> Play(string name = "小灯", int job = 14, LanguageType language = LanguageType.CN) =>
        AddPlayer(await Player.Join(Server, name, job, language));

    /// <summary>Enters the world again with the same role over a new connection.</summary>
    private protected async Task<Player> Reconnect(Player player)
    {
        players.Remove(player);
        var newClient = new Player(Server) { AccountId = player.AccountId, Pass = player.Pass, RoleId = player.RoleId, Language = player.Language };
        return AddPlayer(await newClient.Enter());
    }

    /// <summary>
    /// Advances the clock <paramref name="times"/> times by <paramref name="seconds"/>. About once a minute, each connected player sends a message and
    /// waits for the answer, because the server disconnects silent clients. Other messages from the server stay queued for the test.
    /// </summary>
    protected void PassTime(double seconds, int times = 1)
    {
        WaitForServer();
        for (var checkedAt = Time.Now; times > 0; times--)
        {
            Time.Advance(TimeSpan.FromSeconds(seconds));
            if (times > 1 && Time.Now - checkedAt < TimeSpan.FromMinutes(1))
                continue;
            WaitForServer();
            checkedAt = Time.Now;
        }
    }

    void WaitForServer()
    {
        players.RemoveAll(static player => !player.IsConnected);
        players.ForEach(static player => player.WaitForServer());
    }

    Player AddPlayer(Player player)
    {
        players.Add(player);
        return player;
    }

    async Task Open()
    {
        players.Clear();
        Server = await Start();
    }
}
