using Lantern.Engine.Timing;

namespace Lantern.Gallery;

/// <summary>Takes a picture as soon as the scene has been drawn, and quits the app.</summary>
sealed class Photographer : Component
{
    /// <summary>Frames to draw before the picture is taken. The first one may be cut off, because a new window doesn't have its size yet.</summary>
    const int FramesToDraw = 2;

    public void TakePicture(Action takePicture) => StartRoutine(Run(takePicture));

    IEnumerator<Wait> Run(Action takePicture)
    {
        for (var frame = 0; frame < FramesToDraw; frame++)
            yield return Wait.EndOfFrame;
        takePicture();
        App.Quit();
    }
}
