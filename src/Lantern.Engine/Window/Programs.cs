using Lantern.Engine.Drawing;

namespace Lantern.Engine.Window;

/// <summary>
/// The programs that a window runs one after another. The first is created on another thread while the window opens, and its first picture is
/// prepared there.
/// </summary>
sealed class Programs : IDisposable
{
    readonly IEnumerator<App> apps;
    readonly DrawList drawList;
    readonly TaskCompletionSource<(int Width, int Height)> size = new();
    readonly Task<bool> creation;
    bool hasEnteredFirst;

    public Programs(IEnumerable<App> programs, DrawList drawList)
    {
        apps = programs.GetEnumerator();
        this.drawList = drawList;
        creation = Task.Run(CreateFirst);
    }

    /// <summary>The running program; null while the first is being created, and after the last.</summary>
    public App? Current { get; private set; }

    /// <summary>Whether the first program has been created.</summary>
    public bool IsReady => creation.IsCompleted;

    /// <summary>Sets the size that the window will have. The first program waits for it before it prepares its picture.</summary>
    public void SetWindowSize(int width, int height) => size.TrySetResult((width, height));

    /// <summary>Switches to the first program when it is ready, or to the next when one has quit. Returns false after the last.</summary>
    public bool Advance()
    {
        if (!hasEnteredFirst && !IsReady || Current is { IsQuitting: false })
            return true;
        if (hasEnteredFirst ? apps.MoveNext() : EnterFirst())
            Current = apps.Current;
        else
            Current = null;
        return Current is not null;
    }

    public void Dispose()
    {
        size.TrySetCanceled();
        if (!hasEnteredFirst)
            EnterFirst();
        apps.Dispose();
    }

    bool EnterFirst()
    {
        hasEnteredFirst = true;
        if (!creation.GetAwaiter().GetResult())
            return false;
        apps.Current.Enter();
        return true;
    }

    bool CreateFirst()
    {
        if (!apps.MoveNext())
            return false;
        var app = apps.Current;
        try
        {
            var (width, height) = size.Task.GetAwaiter().GetResult();
            app.Screen.Resize(width, height);
            app.RefreshLayout();
            drawList.Update(app);
        }
        finally
        {
            app.Leave();
        }
        return true;
    }
}
