using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;
using XnaRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Lantern.Engine.Window;

/// <summary>
/// Brings the kept picture into the window. Nothing guarantees what the window holds after a frame was shown, so all is copied,
/// unless the processor would have to do it and the window was seen to hold one of its last frames.
/// </summary>
sealed class WindowCopy
{
    const int FramesHeld = 3;

    readonly GraphicsDevice device;
    readonly bool holdsFrames;
    readonly ChangedParts missing = new();

    /// <summary>What changed in each of the last frames.</summary>
    readonly List<PixelRect>[] changes = [[], [], []];
    int frame;
    int framesToFill = FramesHeld;

    public WindowCopy(GraphicsDevice device)
    {
        this.device = device;
        holdsFrames = SoftwareDrawing.IsDoneBy(device.Adapter.Description) && HoldsFrames();
    }

    /// <summary>The window may have lost what it showed.</summary>
    public bool IsLost { get; private set; } = true;

    public void Forget()
    {
        IsLost = true;
        framesToFill = FramesHeld;
    }

    /// <param name="parts">Where the picture differs from the one before.</param>
    public void Show(PictureTarget picture, ReadOnlyList<PixelRect> parts)
    {
        IsLost = false;
        var latest = changes[frame++ % FramesHeld];
        latest.Clear();
        foreach (var part in parts)
            latest.Add(part);
        missing.Clear(picture.All.Width, picture.All.Height);
        if (!holdsFrames || framesToFill-- > 0)
            missing.AddAll();
        foreach (var change in changes)
            foreach (var part in change)
                missing.Add(part);
        device.SetRenderTarget(null);
        picture.Copy(missing.Join());
    }

    /// <summary>Shows frames that only a machine can tell apart, and looks which of them comes back.</summary>
    bool HoldsFrames()
    {
        var ground = SceneRenderer.Ground;
        var shades = Enumerable.Range(1, FramesHeld).Select(shade => new XnaColor(ground.R, ground.G, ground.B + shade)).ToArray();
        foreach (var shade in shades)
        {
            device.Clear(shade);
            device.Present();
        }
        var pixel = new XnaColor[1];
        device.GetBackBufferData(new XnaRectangle(0, 0, 1, 1), pixel, 0, 1);
        return shades.Contains(pixel[0]);
    }
}
