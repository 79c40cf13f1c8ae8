using Lantern.Engine.Scene;
using Lantern.Engine.Timing;
using Lantern.Engine.Window;

namespace Lantern.Gallery;

/// <summary>Waits until a scene has settled, takes its picture and ends the program.</summary>
sealed class Photographer : Component
{
    public void TakePicture(GameWindow window, string path, float seconds) => StartRoutine(Run(window, path, seconds));

    IEnumerator<Wait> Run(GameWindow window, string path, float seconds)
    {
        // The first frames of a window may still be drawn at another size.
        for (var frame = 0; frame < 3; frame++)
            yield return Wait.Frame;
        yield return Wait.Seconds(seconds);
        yield return Wait.EndOfFrame;
        window.SavePicture(path);
        App.Quit();
    }
}
