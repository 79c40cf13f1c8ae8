using System.Collections.Concurrent;

namespace Lantern.Engine.Timing;

/// <summary>Brings work of other threads, and what follows an await, to the main thread: it runs at the start of the next frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();

    public override void Post(SendOrPostCallback callback, object? state) => posted.Enqueue((callback, state));

    public void Post(Action action) => posted.Enqueue((static state => ((Action)state!)(), action));

    public override SynchronizationContext CreateCopy() => this;

    internal void RunPosted(App app)
    {
        while (posted.TryDequeue(out var work))
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception error)
            {
                app.Report(error);
            }
        }
    }
}
