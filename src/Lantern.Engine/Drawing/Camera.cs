using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>
/// An orthographic camera, centred on its node's position. The picture of layer 0 lies behind every canvas; those of other layers are
/// shown by a <see cref="WorldView"/>.
/// </summary>
public sealed class Camera : Component
{
    static readonly int slot = App.NewSlot();

    /// <summary>The camera that shows the world behind the canvas; null if there is none.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in ActiveCameras(App.Current))
                if (camera.Layer == 0)
                    return camera;
            return null;
        }
    }

    /// <summary>World units from the middle of the screen to its upper edge.</summary>
    public float OrthographicSize { get; set; } = 16;

    /// <summary>Share of the screen's width that the camera fills, from the left.</summary>
    public float WidthShare { get; set; } = 1;

    /// <summary>
    /// Number of the <see cref="WorldLayer"/> that the camera shows; 0 is the world outside these layers. Two cameras can't show the same layer.
    /// </summary>
    public int Layer { get; set; }

    /// <summary>Screen pixels per unit of the world.</summary>
    public float PixelsPerUnit => Math.Max(1, App.Screen.Height) / (2 * Math.Max(OrthographicSize, 0.001f));

    /// <summary>Converts a point on the screen (in pixels from the upper left, y down) to the world.</summary>
    public Vector2 FromScreen(Vector2 pixels)
    {
        var fromCentre = (pixels - new Vector2(App.Screen.Width * WidthShare, App.Screen.Height) / 2) / PixelsPerUnit;
        var position = Node.Position;
        return new Vector2(position.X + fromCentre.X, position.Y - fromCentre.Y);
    }

    /// <summary>Converts a point in the world to screen pixels.</summary>
    public Vector2 ToScreen(Vector2 point) => Vector2.Transform(point, Matrix);

    /// <summary>Matrix from the world to screen pixels. It shifts by whole pixels only, so that sharp edges stay sharp.</summary>
    internal Matrix3x2 Matrix
    {
        get
        {
            var scale = PixelsPerUnit;
            var position = Node.Position;
            return new Matrix3x2(
                scale, 0, 0, -scale,
                MathF.Round(App.Screen.Width * WidthShare / 2 - position.X * scale), MathF.Round(App.Screen.Height / 2f + position.Y * scale));
        }
    }

    protected override void OnEnable() => ActiveCameras(App).Add(this);
    protected override void OnDisable() => ActiveCameras(App).Remove(this);

    static List<Camera> ActiveCameras(App app) => (List<Camera>)(app.Slot(slot) ??= new List<Camera>());
}
