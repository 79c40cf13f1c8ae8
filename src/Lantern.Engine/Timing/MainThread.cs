using System.Collections.Concurrent;

namespace Lantern.Engine.Timing;

/// <summary>Runs work from other threads, and the code after an await, on the main thread at the start of the next frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();

    public override void Post(SendOrPostCallback callback, object? state) => posted.Enqueue((callback, state));

    public void Post(Action action) => posted.Enqueue((static state => ((Action)state!)(), action));

    /// <summary>Starts an asynchronous method. It always continues on the main thread, and its exceptions are reported.</summary>
    public void Run(Func<Task> work)
    {
        using var _ = new Scope(this);
        Start(work);
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void RunPosted(App app)
    {
        using var _ = new Scope(this);
        // Work posted from here on waits for the next frame; otherwise work that posts itself again would block this frame for ever.
        for (var remaining = posted.Count; remaining > 0 && posted.TryDequeue(out var work); remaining--)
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

    /// <summary>An async void method, so that exceptions are posted to the current synchronisation context and reported from there.</summary>
    static async void Start(Func<Task> work) => await work();

    /// <summary>Makes the main thread the synchronisation context until disposed.</summary>
    readonly ref struct Scope
    {
        readonly SynchronizationContext? previous = Current;

        public Scope(MainThread thread) => SetSynchronizationContext(thread);

        public void Dispose() => SetSynchronizationContext(previous);
    }
}
