using Lantern.Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;
using XnaRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Lantern.Engine.Window;

/// <summary>
/// Copies the kept picture to the window. Normally the whole picture is copied, because the window may contain anything after a frame was shown.
/// Without a graphics card, only the changed parts are copied, if a test at the start has found one of the last frames in the window.
/// </summary>
sealed class WindowCopier
{
    /// <summary>The window may still contain a frame that was shown up to this many frames ago.</summary>
    const int MaxFrameAge = 3;

    readonly GraphicsDevice device;
    readonly ChangedParts missingParts = new();

    /// <summary>The changed parts of each of the last frames.</summary>
    readonly List<PixelRect>[] changes = [[], [], []];
    int frameNumber;
    int fullCopiesLeft = MaxFrameAge;

    /// <summary>Whether the window still contains one of its last frames; null until the first ones have been shown.</summary>
    bool? keepsFrames;

    public WindowCopier(GraphicsDevice device)
    {
        this.device = device;
        if (!SoftwareDrawing.IsDoneBy(device.Adapter.Description))
            keepsFrames = false;
    }

    /// <summary>Whether the window may have lost its content.</summary>
    public bool IsLost { get; private set; } = true;

    public void Invalidate()
    {
        IsLost = true;
        fullCopiesLeft = MaxFrameAge;
    }

    /// <param name="parts">The parts that differ from the previous picture.</param>
    public void Show(PictureTarget picture, ReadOnlyList<PixelRect> parts)
    {
        IsLost = false;
        device.SetRenderTarget(null);
        if (keepsFrames is null)
        {
            if (fullCopiesLeft > 0)
            {
                CopyMarked(picture, fullCopiesLeft--);
                return;
            }
            keepsFrames = HasMark(picture.Bounds);
            fullCopiesLeft = MaxFrameAge;
        }
        var latest = changes[frameNumber++ % MaxFrameAge];
        latest.Clear();
        foreach (var part in parts)
            latest.Add(part);
        missingParts.Clear(picture.Bounds.Width, picture.Bounds.Height);
        if (keepsFrames == false || fullCopiesLeft-- > 0)
            missingParts.AddAll();
        foreach (var change in changes)
            foreach (var part in change)
                missingParts.Add(part);
        picture.Copy(missingParts.Join());
    }

    /// <summary>Copies the picture, but gives the lower right pixel a colour that identifies the frame. The difference is too small to see.</summary>
    void CopyMarked(PictureTarget picture, int number)
    {
        var all = picture.Bounds;
        device.Clear(MarkOf(number));
        picture.Copy(all with { Bottom = all.Bottom - 1 });
        picture.Copy(all with { Top = all.Bottom - 1, Right = all.Right - 1 });
    }

    bool HasMark(PixelRect window)
    {
        var pixel = new XnaColor[1];
        device.GetBackBufferData(new XnaRectangle(window.Right - 1, window.Bottom - 1, 1, 1), pixel, 0, 1);
        for (var number = 1; number <= MaxFrameAge; number++)
            if (pixel[0] == MarkOf(number))
                return true;
        return false;
    }

    static XnaColor MarkOf(int number) => new(SceneRenderer.Background.R, SceneRenderer.Background.G, SceneRenderer.Background.B + number);
}
