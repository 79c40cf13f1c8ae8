using Lantern.LocalServer;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.LocalServer;

/// <summary>A server of its own for each test, whose time is driven by hand. A failure reported inside it fails the test.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    /// <summary>Keeps the world.</summary>
    protected string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    /// <summary>What was reported; a test that expects something takes it out.</summary>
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

    protected async Task Reopen()
    {
        await Server.DisposeAsync();
        await Open();
    }

    /// <summary>As if the machine had lost its power: what was written by then is there, and nothing else.</summary>
    protected async Task Kill()
    {
        var left = new DirectoryInfo(Folder).GetFiles().ToDictionary(static file => file.FullName, static file =>
        {
            using var stream = file.Open(FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            var bytes = new byte[stream.Length];
            stream.ReadExactly(bytes);
            return bytes;
        });
        await Server.DisposeAsync();
        foreach (var (file, bytes) in left)
            await File.WriteAllBytesAsync(file, bytes);
        await Open();
    }

    /// <summary>One more server on the same world.</summary>
    protected Task<GameServer> Start() => Echo.Open(Folder, Errors.Add, Time);

    /// <summary>His first hero has entered the world.</summary>
    private protected async Task<Player> Play(string name = "小灯", int job = 14, LanguageType language = LanguageType.CN) =>
        Know(await Player.Come(Server, name, job, language));

    /// <summary>On a new line, after his last one has ended.</summary>
    private protected async Task<Player> ComeBack(Player player)
    {
        players.Remove(player);
        return Know(await new Player(Server) { AccountId = player.AccountId, Pass = player.Pass, RoleId = player.RoleId, Language = player.Language }.Enter());
    }

    /// <summary>
    /// So many seconds, so many times. All who play go on talking, or the server would take them to have gone, and wait for its answers; what
    /// else it says is heard later.
    /// </summary>
    protected void Live(double seconds, int times = 1)
    {
        Listen();
        for (var heardAt = Time.Now; times > 0; times--)
        {
            Time.Advance(TimeSpan.FromSeconds(seconds));
            if (times > 1 && Time.Now - heardAt < TimeSpan.FromMinutes(1))
                continue;
            Listen();
            heardAt = Time.Now;
        }
    }

    void Listen()
    {
        players.RemoveAll(static player => !player.IsHere);
        players.ForEach(static player => player.Listen());
    }

    Player Know(Player player)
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
