using System.Numerics;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Drawing;

/// <summary>
/// A canvas or what a camera sees. On a canvas vertices are kept in screen pixels; in the world they are kept in world units,
/// so that a moving camera changes none of them.
/// </summary>
sealed class DrawSpace
{
    Canvas? canvas;
    Camera? camera;

    public bool IsWorld => camera is not null;

    /// <summary>The share of the screen's width that it fills, from the left.</summary>
    public float Width => camera?.Width ?? 1;

    public float PixelsPerUnit { get; private set; }

    /// <summary>From the scene to what is kept.</summary>
    public Matrix3x2 ToVertices { get; private set; } = Matrix3x2.Identity;

    /// <summary>From what is kept to the screen.</summary>
    public Matrix3x2 ToScreen { get; private set; } = Matrix3x2.Identity;

    /// <summary>Whole pixels in one unit of what is kept.</summary>
    public float Grid => IsWorld ? PixelsPerUnit : 1;

    /// <summary>Shows one of both from now on.</summary>
    public void Show(Canvas? canvas, Camera? camera) => (this.canvas, this.camera) = (canvas, camera);

    /// <summary>Follows the screen and the camera; tells whether what is kept has to be put in place again, or shows at another place.</summary>
    public (bool IsStale, bool HasMoved) Refresh(Screen screen)
    {
        var (pixelsPerUnit, toVertices, toScreen) = (PixelsPerUnit, ToVertices, ToScreen);
        if (camera is not null)
        {
            PixelsPerUnit = camera.PixelsPerUnit;
            ToVertices = Matrix3x2.Identity;
            ToScreen = camera.Matrix;
        }
        else
        {
            PixelsPerUnit = canvas!.PixelsPerUnit;
            ToVertices = new Matrix3x2(PixelsPerUnit, 0, 0, -PixelsPerUnit, screen.Width / 2f, screen.Height / 2f);
            ToScreen = Matrix3x2.Identity;
        }
        return (pixelsPerUnit != PixelsPerUnit || toVertices != ToVertices, toScreen != ToScreen);
    }
}
