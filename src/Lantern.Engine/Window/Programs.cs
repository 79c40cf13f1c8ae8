using Lantern.Engine.Drawing;

namespace Lantern.Engine.Window;

/// <summary>
/// The programs that a window runs, one after another. The first one is made on a thread of its own while the window opens,
/// and its first picture is painted there.
/// </summary>
sealed class Programs : IDisposable
{
    readonly IEnumerator<App> apps;
    readonly DrawList picture;
    readonly TaskCompletionSource<(int Width, int Height)> size = new();
    readonly Task<bool> opening;
    bool isOpen;

    public Programs(IEnumerable<App> programs, DrawList picture)
    {
        apps = programs.GetEnumerator();
        this.picture = picture;
        opening = Task.Run(Open);
    }

    /// <summary>Nothing while the first one is being made, and after the last.</summary>
    public App? Current { get; private set; }

    /// <summary>Whether the first one can be taken over.</summary>
    public bool IsReady => opening.IsCompleted;

    /// <summary>How large the window is going to be.</summary>
    public void Expect(int width, int height) => size.TrySetResult((width, height));

    /// <summary>Takes over the first program when it is ready, and goes on to the next when one has quit. False after the last.</summary>
    public bool Advance()
    {
        if (!isOpen && !IsReady || Current is { IsQuitting: false })
            return true;
        if (isOpen ? apps.MoveNext() : TakeOver())
            Current = apps.Current;
        else
            Current = null;
        return Current is not null;
    }

    public void Dispose()
    {
        size.TrySetCanceled();
        if (!isOpen)
            TakeOver();
        apps.Dispose();
    }

    bool TakeOver()
    {
        isOpen = true;
        if (!opening.GetAwaiter().GetResult())
            return false;
        apps.Current.Enter();
        return true;
    }

    bool Open()
    {
        if (!apps.MoveNext())
            return false;
        var app = apps.Current;
        try
        {
            var (width, height) = size.Task.GetAwaiter().GetResult();
            app.Screen.Resize(width, height);
            app.RefreshLayout();
            picture.Update(app);
        }
        finally
        {
            app.Leave();
        }
        return true;
    }
}
