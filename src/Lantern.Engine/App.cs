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
/// One running program: its scene, its clock and its services. A window drives it frame by frame, a test by hand.
/// Several can live side by side, each on its own thread.
/// </summary>
public sealed partial class App : IDisposable
{
    [ThreadStatic] static App? current;

    readonly AppOptions options;
    (App? App, SynchronizationContext? Context, CultureInfo Culture) outer;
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

    /// <summary>The program that runs on this thread.</summary>
    public static App Current => current ?? throw new InvalidOperationException("No program runs on this thread: hand the work to the main thread first.");

    public Clock Clock { get; }
    public RandomSource Random { get; }

    /// <summary>Who changes it has all texts written again.</summary>
    public LetterShapes LetterShapes { get; set; }
    public Screen Screen { get; } = new();
    public InputState Input { get; } = new();
    public Pointer Pointer { get; }
    public MainThread MainThread { get; } = new();
    public IDevice Device => options.Device;

    /// <summary>Nothing where nobody listens.</summary>
    public IAudioOutput? Audio => options.Audio;

    public Preferences Preferences { get; }
    public string Version => options.Version;
    public Node Scene { get; }
    public RoutineHost Routines { get; }
    public IRenderer? Renderer { get; set; }
    public bool IsQuitting { get; private set; }

    /// <summary>Grows whenever objects are shown, hidden or reordered: what was collected from the scene in order is stale then.</summary>
    public int SceneOrder { get; internal set; }

    internal StepSchedule Steps { get; }

    /// <summary>Runs when the program is asked to end, before anything is torn down.</summary>
    public event Action? Quitting;

    /// <summary>A number of its own for everything that exists once in a program; see <see cref="Slot"/>.</summary>
    public static int NewSlot() => Slots.New();

    /// <summary>The place of the one object that belongs to this slot number.</summary>
    public ref object? Slot(int slot) => ref slots[slot];

    /// <summary>Runs one frame: what the pointer did, the fixed steps that have fallen due, then the frame's own work, then drawing.</summary>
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

    /// <summary>Reports a failure that must not stop the others: one callback of a list, one component of a step.</summary>
    public void Report(Exception error) => options.OnError(error);

    /// <summary>Notes something for whoever looks into a fault; no player sees it. Any thread may call it.</summary>
    public void Log(string text) => options.OnLog(text);

    public void Dispose()
    {
        Quit();
        Scene.Destroy();
        Leave();
    }

    /// <summary>This thread is the program's main thread from now on.</summary>
    internal void Enter()
    {
        outer = (current, SynchronizationContext.Current, CultureInfo.CurrentCulture);
        current = this;
        Slots.Current = slots;
        SynchronizationContext.SetSynchronizationContext(MainThread);
        NumberFormat.Use();
    }

    /// <summary>Leaves the thread as it was. Another one may enter then.</summary>
    internal void Leave()
    {
        current = outer.App;
        Slots.Current = current?.slots;
        SynchronizationContext.SetSynchronizationContext(outer.Context);
        CultureInfo.CurrentCulture = outer.Culture;
    }

    /// <summary>Every top-level rectangle, such as a canvas, arranges what has changed below it.</summary>
    internal void RefreshLayout()
    {
        for (var i = 0; i < Scene.Children.Count; i++)
            if (Scene.Children[i].Active)
                Scene.Children[i].Rect?.Refresh();
    }
}
