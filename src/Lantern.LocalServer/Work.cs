namespace Lantern.LocalServer;

/// <summary>
/// One request, or one beat, as a whole: what it changes and whom it tells. When it succeeds all of it counts, else nothing. Each
/// role that has a part in it sees it through a <see cref="Session"/>.
/// </summary>
sealed class Work(Changes changes, World world) : IDisposable
{
    readonly List<(ByteString Device, byte[] Frame)> unsent = [];

    public Changes Changes => changes;
    public World World => world;

    /// <summary>As the payload is now.</summary>
    public void Send(ByteString device, int code, IMessage? payload)
    {
        foreach (var frame in Frames.InParts(CommonData.Of(code, payload)))
            unsent.Add((device, frame));
    }

    /// <summary>What has changed is told first: who reads an answer knows it already.</summary>
    public void Finish()
    {
        var answers = unsent.ToArray();
        unsent.Clear();
        // One change may bring about another, as a new level makes a role stronger.
        while (changes.TakeChanged() is { Count: > 0 } changed)
            changed.ForEach(change => world.Routes.Derive(this, change));
        changes.Changed().ForEach(change => world.Routes.Tell(this, change));
        changes.Commit();
        foreach (var (device, frame) in unsent.Concat(answers))
            world.Send(device, frame);
    }

    public void Dispose() => changes.Dispose();
}
