using Lantern.Engine.Drawing;

namespace Lantern.Engine.Window;

/// <summary>
/// The programs that a window runs one after another. The first is created on another thread while the window opens, and its first picture is
/// prepared there.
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

    /// <summary>The running program; null while the first is being created, and after the last.</summary>
    public App? Current { get; private set; }

    /// <summary>Whether the first program has been created.</summary>
    public bool IsReady => opening.IsCompleted;

    /// <summary>Sets the size that the window will have. The first program waits for it before it prepares its picture.</summary>
    public void SetWindowSize(int width, int height) => size.TrySetResult((width, height));

    /// <summary>Switches to the first program when it is ready, or to the next when one has quit. Returns false after the last.</summary>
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
