using System.Globalization;
using Lantern.Engine.Device;
using Lantern.Engine.Drawing;
using Lantern.Engine.Input;
using Lantern.Engine.Scene;
using Lantern.Engine.Sound;
using Lantern.Engine.Text;
using Lantern.Engine.Timing;
using Lantern.Engine.Widgets;

namespace Lantern.Engine;

/// <summary>
/// A running program: its scene, clock and services. A window or a test runs it by calling <see cref="Frame"/>. Several programs can run side by
/// side, each on its own thread.
/// </summary>
public sealed partial class App : IDisposable
{
    [ThreadStatic] static App? current;

    readonly AppOptions options;
    (App? App, SynchronizationContext? Context, CultureInfo Culture) previousThreadState;
    readonly Slots slots = new();

    public App(AppOptions? options = null)
    {
        this.options = options ?? new AppOptions();
        Enter();
        Clock = new Clock(this.options.Time);
        Random = new RandomSource(this.options.Seed);
        Preferences = new Preferences(this.options.PreferencesFile, Report);
        Steps = new StepSchedule(this);
        Routines = new RoutineHost(this);
        Scene = new Node("Scene", this);
        Pointer = new Pointer(this);
    }

    /// <summary>The program that runs on the current thread.</summary>
    public static App Current => current ?? throw new InvalidOperationException("No program runs on this thread: hand the work to the main thread first.");

    public Clock Clock { get; }
    public RandomSource Random { get; }

    /// <summary>Regional form in which Chinese characters are drawn. After a change, call <see cref="Label.RefreshText"/> on all labels.</summary>
    public LetterShapes LetterShapes { get; set; }
    public Screen Screen { get; } = new();
    public InputState Input { get; } = new();
    public Pointer Pointer { get; }
    public MainThread MainThread { get; } = new();
    public IDevice Device => options.Device;

    /// <summary>The sound output; null if the program runs without sound.</summary>
    public IAudioOutput? Audio => options.Audio;

    public Preferences Preferences { get; }
    public string Version => options.Version;
    public Node Scene { get; }
    public RoutineHost Routines { get; }
    public IRenderer? Renderer { get; set; }
    public bool IsQuitting { get; private set; }

    /// <summary>Increases when nodes are added, removed, shown, hidden or reordered. Lists collected from the scene are then out of date.</summary>
    public int SceneVersion { get; internal set; }

    internal StepSchedule Steps { get; }

    /// <summary>Raised when the program is asked to quit, before preferences are saved and the scene is destroyed.</summary>
    public event Action? Quitting;

    /// <summary>Reserves a slot number for an object that exists once per program; see <see cref="Slot"/>.</summary>
    public static int NewSlot() => Slots.NewSlot();

    /// <summary>Returns a reference to the object stored under a slot number; null until one is stored.</summary>
    public ref object? Slot(int slot) => ref slots[slot];

    /// <summary>
    /// Runs one frame: posted work, pointer input, the fixed steps that are due, routines and frame steps, layout, drawing, then routines that wait
    /// for the end of the frame.
    /// </summary>
    public void Frame()
    {
        Clock.BeginFrame();
        MainThread.RunPosted(this);
        Input.BeginFrame();
        Pointer.Run();
        while (Clock.TakeFixedStep())
            Steps.RunFixed();
        Routines.RunFrame();
        Steps.RunFrame();
        RefreshLayout();
        Renderer?.Draw(this);
        Routines.RunEndOfFrame();
        Input.EndFrame();
    }

    public void Quit()
    {
        if (IsQuitting)
            return;
        IsQuitting = true;
        Notify(Quitting);
        Preferences.Save();
    }

    /// <summary>Reports an exception from a callback or component, so that the caller can continue with the next one.</summary>
    public void Report(Exception error) => options.OnError(error);

    /// <summary>Writes a line to the diagnostic log, which players don't see. Can be called from any thread.</summary>
    public void Log(string text) => options.OnLog(text);

    public void Dispose()
    {
        Quit();
        Scene.Destroy();
        Leave();
    }

    /// <summary>Makes the current thread the program's main thread.</summary>
    internal void Enter()
    {
        previousThreadState = (current, SynchronizationContext.Current, CultureInfo.CurrentCulture);
        current = this;
        Slots.Current = slots;
        SynchronizationContext.SetSynchronizationContext(MainThread);
        NumberFormat.Use();
    }

    /// <summary>Restores the thread to its state before <see cref="Enter"/>. Another thread can call Enter afterwards.</summary>
    internal void Leave()
    {
        current = previousThreadState.App;
        Slots.Current = current?.slots;
        SynchronizationContext.SetSynchronizationContext(previousThreadState.Context);
        CultureInfo.CurrentCulture = previousThreadState.Culture;
    }

    /// <summary>Updates the layout of each top-level rectangle, such as a canvas, if something in it has changed.</summary>
    internal void RefreshLayout()
    {
        for (var i = 0; i < Scene.Children.Count; i++)
            if (Scene.Children[i].Active)
                Scene.Children[i].Rect?.Refresh();
    }
}
