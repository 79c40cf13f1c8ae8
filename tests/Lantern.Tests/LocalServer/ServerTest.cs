using Lantern.LocalServer;

namespace Lantern.Tests.LocalServer;

/// <summary>A server of its own for each test, whose time is driven by hand. A failure reported inside it fails the test.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    /// <summary>Keeps the world.</summary>
    protected string Folder { get; } = Directory.CreateTempSubdirectory().FullName;

    /// <summary>What was reported; a test that expects something takes it out.</summary>
    protected List<Exception> Errors { get; } = [];

    protected ManualTime Time { get; } = new();
    protected GameServer Server { get; private set; } = null!;

    public Task InitializeAsync() => Open();

    public async Task DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(Folder, true);
        Assert.Empty(Errors);
    }

    protected async Task Reopen(TimeProvider? time = null)
    {
        await Server.DisposeAsync();
        await Open(time);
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
    protected Task<GameServer> Start(TimeProvider? time = null) => GameServer.StartAsync(Folder, Errors.Add, 0, 0, time ?? Time, seed: 1);

    async Task Open(TimeProvider? time = null) => Server = await Start(time);
}
