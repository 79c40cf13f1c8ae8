namespace Lantern.LocalServer;

/// <summary>
/// The changes and messages of one request, or of one recurring action for one role. They take effect together or not at all. Each role
/// involved uses them through a <see cref="Session"/>.
/// </summary>
sealed class UnitOfWork(Changes changes, World world) : IDisposable
{
    readonly List<(ByteString Device, byte[] Frame)> unsent = [];

    public Changes Changes => changes;
    public World World => world;

    /// <summary>The time of the request in Unix milliseconds. It stays the same until the end.</summary>
    public long Now { get; } = world.Time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>Queues a message with the payload's current content.</summary>
    public void Send(ByteString device, int code, IMessage? payload)
    {
        foreach (var frame in Frames.SplitIfLong(CommonData.Of(code, payload)))
            unsent.Add((device, frame));
    }

    /// <summary>Saves the changes and sends the messages: first those that report changes, so that the client knows them when it reads the answers.</summary>
    public void Finish()
    {
        var answers = unsent.ToArray();
        unsent.Clear();
        // A derived change may cause further ones. For example, a new level raises the role's stats.
        while (changes.TakeChanged() is { Count: > 0 } changed)
            changed.ForEach(change => world.Routes.Derive(this, change));
        changes.AllChanged().ForEach(change => world.Routes.Notify(this, change));
        changes.Commit();
        foreach (var (device, frame) in unsent.Concat(answers))
            world.Send(device, frame);
    }

    public void Dispose() => changes.Dispose();
}
