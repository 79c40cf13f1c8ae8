using System.Runtime.InteropServices;
using Lantern.Engine.Device;
using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using SkiaSharp;

namespace Lantern.Engine.Window;

/// <summary>
/// The window of the game. It runs programs one after another, each until it quits. Closing the window ends the current program and starts no
/// other. A process can have only one window.
/// </summary>
public sealed class GameWindow : IDisposable
{
    readonly Atlas atlas = new() { FirstPageSize = 1280 };
    readonly Programs programs;
    readonly WindowLoop loop;
    Task paintingAhead = Task.CompletedTask;

    /// <param name="programs">The programs to run. The first is created at once, on another thread, each further one when the previous has quit.</param>
    /// <param name="width">Width in pixels, if the screen has room for it.</param>
    /// <param name="height">Height in pixels, if the screen has room for it.</param>
    /// <param name="boundsFile">File that keeps the window's position and size for the next start; null keeps nothing.</param>
    public GameWindow(string title, IEnumerable<App> programs, int width = WindowBounds.Width, int height = WindowBounds.Height, string? boundsFile = null)
    {
        // The first SKPaint of a process searches all fonts of the system. That can take long, so it happens in the background.
        _ = Task.Run(static () => new SKPaint().Dispose());
        var drawList = new DrawList(atlas);
        this.programs = new Programs(programs, drawList);
        // Let input methods show their candidates themselves, and compose text of any length.
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
        Sdl.SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        // Otherwise Windows stretches the picture on a screen with a display scale above 100%.
        Sdl.SetHint("SDL_WINDOWS_DPI_AWARENESS", "permonitorv2");
        // The click that brings the window to the front also reaches the game.
        Sdl.SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        loop = new WindowLoop(title, new(width, height), boundsFile, this.programs, atlas, drawList);
    }

    /// <summary>Raised after every frame with the program that has run it; null while the first program is still being created.</summary>
    public event Action<App?> FrameShown
    {
        add => loop.FrameShown += value;
        remove => loop.FrameShown -= value;
    }

    /// <summary>Runs until the last program quits, the player closes the window or the system asks the process to end.</summary>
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

    /// <summary>Shows an error in a message box of the system, for when there is no window. Returns when the player has closed it.</summary>
    public static void ShowMessageBox(string title, string text) => Sdl.ShowMessageBox(title, text);

    /// <summary>Runs a program unseen on another thread. The window can then show the same sprites and glyphs without painting them first.</summary>
    public void PaintAhead(Action<IRenderer> runProgram) => paintingAhead = Task.Run(() =>
    {
        var painted = new Atlas(atlas.PageSize) { KeepsAll = true };
        runProgram(new UnseenRenderer(painted));
        atlas.CopyRegionsFrom(painted);
    });

    /// <summary>Saves the last picture as a PNG file, which is written in the background. Must be called at the end of a frame.</summary>
    public Task SavePicture(string path) => loop.SavePicture(path);

    /// <summary>
    /// Paints the last picture again as a whole and counts the pixels that differ. Anything but 0 means that a change was missed when only parts
    /// were painted. Must be called at the end of a frame.
    /// </summary>
    public int CountDifferingPixels() => loop.CountDifferingPixels();

    public void Dispose()
    {
        paintingAhead.Wait();
        programs.Dispose();
        loop.Dispose();
    }
}
