using System.Runtime.InteropServices;
using Lantern.Engine.Device;
using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lantern.Engine.Window;

/// <summary>
/// The window in which programs run one after another, each until it quits. Closing the window ends the last of them. A
/// process has one window at most.
/// </summary>
public sealed class GameWindow : IDisposable
{
    readonly Atlas atlas = new() { FirstPageSize = 1280 };
    readonly Programs programs;
    readonly WindowLoop loop;
    Task rehearsal = Task.CompletedTask;

    /// <param name="programs">Asked for the first program at once, on another thread, and for each further one when the last has quit.</param>
    /// <param name="width">In pixels, as far as the screen has room.</param>
    /// <param name="height">In pixels, as far as the screen has room.</param>
    /// <param name="memory">The file that keeps where the player leaves the window, and how large, for the next time.</param>
    public GameWindow(string title, IEnumerable<App> programs, int width = WindowPlace.Width, int height = WindowPlace.Height, string? memory = null)
    {
        // The first paint of a process looks through all fonts of the system, which can take longer than all else.
        _ = Task.Run(static () => new SKPaint().Dispose());
        var picture = new DrawList(atlas);
        this.programs = new Programs(programs, picture);
        // An input method shows its candidates by itself and may compose a text of any length.
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
        Sdl.SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        // Else Windows stretches the picture on a screen that shows everything larger.
        Sdl.SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        // The click that brings the window to the front counts, too.
        Sdl.SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        loop = new WindowLoop(title, new(width, height), memory, this.programs, atlas, picture);
    }

    /// <summary>Told after every frame whose it was; nobody's while the first program is still being made.</summary>
    public event Action<App?> FrameShown
    {
        add => loop.FrameShown += value;
        remove => loop.FrameShown -= value;
    }

    /// <summary>Until the last program quits, the player closes the window or the system asks the process to end.</summary>
    /// <exception cref="PlatformNotSupportedException">There is no screen to open a window on.</exception>
    public void Run()
    {
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        try
        {
            if (!Sdl.HasScreen())
                throw new NoSuitableGraphicsDeviceException("There is no screen.");
            loop.Run();
        }
        catch (NoSuitableGraphicsDeviceException error)
        {
            throw new PlatformNotSupportedException("No window can be opened here: it takes a screen and a driver for OpenGL.", error);
        }

        void Close(PosixSignalContext signal)
        {
            signal.Cancel = true;
            loop.Close();
        }
    }

    /// <summary>Says something in a box of the system's own, where there is no window to say it in. Comes back when it has been read.</summary>
    public static void Tell(string title, string text) => Sdl.Tell(title, text);

    /// <summary>Runs a program unseen on another thread. What it shows is painted by then when the window shows the same.</summary>
    public void Rehearse(Action<IRenderer> program) => rehearsal = Task.Run(() =>
    {
        var painted = new Atlas(atlas.PageSize) { KeepsAll = true };
        program(new UnseenRenderer(painted));
        atlas.Learn(painted);
    });

    /// <summary>Takes what was drawn last, to be called at the end of a frame, and writes it to a PNG file beside the program's work.</summary>
    public Task SavePicture(string path) => loop.SavePicture(path);

    /// <summary>
    /// Paints what was drawn last once more, as a whole, and counts the pixels that differ: none, unless a change was missed
    /// when only parts were painted. To be called at the end of a frame.
    /// </summary>
    public int CountFaults() => loop.CountFaults();

    public void Dispose()
    {
        rehearsal.Wait();
        programs.Dispose();
        loop.Dispose();
    }
}
