using Lantern.LocalServer;

namespace Lantern.Tests.LocalServer;

/// <summary>A server of its own for each test, whose time is driven by hand. A failure reported inside it fails the test.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<Exception> errors = [];

    protected ManualTime Time { get; } = new();
    protected GameServer Server { get; private set; } = null!;

    public Task InitializeAsync() => Open();

    public async Task DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(folder, true);
        Assert.Empty(errors);
    }

    protected async Task Reopen(TimeProvider? time = null)
    {
        await Server.DisposeAsync();
        await Open(time);
    }

    /// <summary>As if the machine had lost its power: what was written by then is there, and nothing else.</summary>
    protected async Task Kill()
    {
        var left = new DirectoryInfo(folder).GetFiles().ToDictionary(static file => file.FullName, static file =>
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

    async Task Open(TimeProvider? time = null) => Server = await GameServer.StartAsync(folder, errors.Add, 0, 0, time ?? Time, seed: 1);
}
