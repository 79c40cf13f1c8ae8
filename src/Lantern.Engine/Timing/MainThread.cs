using System.Collections.Concurrent;

namespace Lantern.Engine.Timing;

/// <summary>Brings work of other threads, and what follows an await, to the main thread: it runs at the start of the next frame.</summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> posted = new();

    public override void Post(SendOrPostCallback callback, object? state) => posted.Enqueue((callback, state));

    public void Post(Action action) => posted.Enqueue((static state => ((Action)state!)(), action));

    /// <summary>Starts work that awaits things. It always goes on here, and its failure is reported.</summary>
    public void Run(Func<Task> work)
    {
        using var _ = new Scope(this);
        Start(work);
    }

    public override SynchronizationContext CreateCopy() => this;

    internal void RunPosted(App app)
    {
        using var _ = new Scope(this);
        // What is posted meanwhile waits for the next frame, or work that posts itself again would never let this one go on.
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var work); left--)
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

    /// <summary>What an operation without a result throws is posted to the thread that it began on.</summary>
    static async void Start(Func<Task> work) => await work();

    /// <summary>Whatever is awaited inside comes back to this thread, also where someone else has taken its place.</summary>
    readonly ref struct Scope
    {
        readonly SynchronizationContext? outer = Current;

        public Scope(MainThread thread) => SetSynchronizationContext(thread);

        public void Dispose() => SetSynchronizationContext(outer);
    }
}
