using System.Collections.Concurrent;
using System.Numerics;

namespace Lantern.Tests;

/// <summary>An app without a window whose clock is advanced by the test. Errors reported inside the app fail the test.</summary>
public class HeadlessApp : IDisposable
{
    readonly List<Exception> errors = [];

    /// <summary>Creates an app. Pass a <paramref name="time"/> to share the clock with a server.</summary>
    public HeadlessApp(int seed = 1, string? preferences = null, ManualTime? time = null)
    {
        Time = time ?? new ManualTime();
        App = new App(new AppOptions
        {
            Time = Time,
            Seed = seed,
            Device = Device,
            Audio = Audio,
            PreferencesFile = preferences,
            OnLog = Log.Enqueue,
            OnError = errors.Add,
        });
    }

    public ManualTime Time { get; }
    public ManualDevice Device { get; } = new();
    public AudioLog Audio { get; } = new();
    public App App { get; }
    public Node Scene => App.Scene;

    /// <summary>Whether errors only go to <see cref="Errors"/> instead of failing the test.</summary>
    public bool ExpectsErrors { get; set; }

    public IReadOnlyList<Exception> Errors => errors;

    /// <summary>Log lines, oldest first.</summary>
    public ConcurrentQueue<string> Log { get; } = new();

    /// <summary>Advances the time by some seconds and runs one frame.</summary>
    public void Frame(double seconds = 1 / 60.0)
    {
        Time.Advance(TimeSpan.FromSeconds(seconds));
        App.Frame();
        ThrowErrors();
    }

    /// <summary>Runs frames of 20 ms, one fixed step each, for the given number of seconds.</summary>
    public void Run(double seconds)
    {
        for (var step = 0; step < Math.Round(seconds / 0.02); step++)
            Frame(0.02);
    }

    /// <summary>Presses and releases the pointer at a point of the screen, measured in pixels from the upper left corner.</summary>
    public void Tap(float x, float y)
    {
        App.Input.MovePointer(new Vector2(x, y));
        App.Input.Press();
        App.Input.Release();
        Frame();
    }

    public virtual void Dispose()
    {
        App.Dispose();
        ThrowErrors();
        GC.SuppressFinalize(this);
    }

    void ThrowErrors()
    {
        if (errors.Count > 0 && !ExpectsErrors)
            throw new AggregateException([.. errors]);
    }
}
