using Lantern.Engine.Device;
using Lantern.Engine.Text;

namespace Lantern.Engine.Window;

/// <summary>The window that a program runs in. A process has one at most.</summary>
public sealed class GameWindow : IDisposable
{
    readonly WindowLoop loop;

    public GameWindow(string title)
    {
        GlyphPainter.Prepare();
        // An input method shows its candidates by itself and may compose a text of any length.
        Sdl.SetHint("SDL_IME_SHOW_UI", "1");
        Sdl.SetHint("SDL_IME_SUPPORT_EXTENDED_TEXT", "1");
        loop = new WindowLoop(title);
    }

    /// <summary>Runs the program until it quits or the player closes the window.</summary>
    public void Run(App app) => Run([app]);

    /// <summary>
    /// Runs programs one after another, each until it quits. The first is asked for when the window is open. Closing the
    /// window ends the last of them.
    /// </summary>
    public void Run(IEnumerable<App> apps) => loop.Run(apps);

    /// <summary>Takes what was drawn last, to be called at the end of a frame, and writes it to a PNG file beside the program's work.</summary>
    public Task SavePicture(string path) => loop.SavePicture(path);

    public void Dispose() => loop.Dispose();
}
