using System.Numerics;
using Lantern.Engine.Layout;

namespace Lantern.Engine.Drawing;

/// <summary>
/// The coordinates of a canvas or of the world seen by a camera. Vertices on a canvas are stored in screen pixels, those in the world in world
/// units, so that a moving camera changes none of them.
/// </summary>
sealed class DrawSpace
{
    Canvas? canvas;
    Camera? camera;

    public bool IsWorld => camera is not null;

    /// <summary>Share of the screen's width that the space fills, from the left.</summary>
    public float WidthShare => camera?.WidthShare ?? 1;

    public float PixelsPerUnit { get; private set; }

    /// <summary>Matrix from the scene to the stored vertices.</summary>
    public Matrix3x2 ToVertices { get; private set; } = Matrix3x2.Identity;

    /// <summary>Matrix from the stored vertices to screen pixels.</summary>
    public Matrix3x2 ToScreen { get; private set; } = Matrix3x2.Identity;

    /// <summary>Screen pixels per unit of the stored vertices.</summary>
    public float PixelsPerVertexUnit => IsWorld ? PixelsPerUnit : 1;

    /// <summary>Sets the canvas or the camera whose coordinates are used; the other parameter is null.</summary>
    public void Assign(Canvas? canvas, Camera? camera) => (this.canvas, this.camera) = (canvas, camera);

    /// <summary>Updates the matrices. Returns whether vertices must be written again, and whether unchanged vertices appear elsewhere on the screen.</summary>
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
