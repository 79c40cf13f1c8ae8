using System.Collections.Concurrent;
using System.Numerics;

namespace Lantern.Tests;

/// <summary>A fresh program without a window whose time is driven by hand. A failure reported inside it fails the test.</summary>
public class HeadlessApp : IDisposable
{
    readonly List<Exception> errors = [];

    /// <summary>It may live through the same time as a server.</summary>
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

    /// <summary>Set where a test expects failures; they are then read from <see cref="Errors"/>.</summary>
    public bool ExpectsErrors { get; set; }

    public IReadOnlyList<Exception> Errors => errors;

    /// <summary>What was noted for looking into faults, oldest first.</summary>
    public ConcurrentQueue<string> Log { get; } = new();

    /// <summary>One frame, after so many seconds.</summary>
    public void Frame(double seconds = 1 / 60.0)
    {
        Time.Advance(TimeSpan.FromSeconds(seconds));
        App.Frame();
        ThrowErrors();
    }

    /// <summary>Frames of 20 ms, one fixed step each, until so many seconds have passed.</summary>
    public void Run(double seconds)
    {
        for (var step = 0; step < Math.Round(seconds / 0.02); step++)
            Frame(0.02);
    }

    /// <summary>A short press of the pointer at a point of the screen, from the upper left.</summary>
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
