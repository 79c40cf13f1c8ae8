using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Drawing;

/// <summary>
/// Looks straight down on the world from its object's place. The camera of layer 0 fills the screen behind every canvas;
/// those of other layers are shown by a <see cref="WorldView"/>.
/// </summary>
public sealed class Camera : Component
{
    static readonly int slot = App.NewSlot();

    /// <summary>The camera that shows the world behind the canvas; nothing when there is none.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in Active(App.Current))
                if (camera.Layer == 0)
                    return camera;
            return null;
        }
    }

    /// <summary>World units from the middle of the screen to its upper edge.</summary>
    public float OrthographicSize { get; set; } = 16;

    /// <summary>The share of the screen's width that it fills, from the left.</summary>
    public float Width { get; set; } = 1;

    /// <summary>It sees only what stands on the same <see cref="WorldLayer"/>; each layer has one camera at most.</summary>
    public int Layer { get; set; }

    /// <summary>Screen pixels to one unit of the world.</summary>
    public float PixelsPerUnit => Math.Max(1, App.Screen.Height) / (2 * Math.Max(OrthographicSize, 0.001f));

    /// <summary>From a point of the screen (pixels, from the upper left, y down) to the world.</summary>
    public Vector2 FromScreen(Vector2 pixels)
    {
        var fromCentre = (pixels - new Vector2(App.Screen.Width * Width, App.Screen.Height) / 2) / PixelsPerUnit;
        var place = Node.Position;
        return new Vector2(place.X + fromCentre.X, place.Y - fromCentre.Y);
    }

    /// <summary>From the world to a point of the screen.</summary>
    public Vector2 ToScreen(Vector2 point) => Vector2.Transform(point, Matrix);

    /// <summary>From the world to the screen, moved by whole pixels only, so that what is sharp stays sharp.</summary>
    internal Matrix3x2 Matrix
    {
        get
        {
            var scale = PixelsPerUnit;
            var place = Node.Position;
            return new Matrix3x2(
                scale, 0, 0, -scale,
                MathF.Round(App.Screen.Width * Width / 2 - place.X * scale), MathF.Round(App.Screen.Height / 2f + place.Y * scale));
        }
    }

    protected override void OnEnable() => Active(App).Add(this);
    protected override void OnDisable() => Active(App).Remove(this);

    static List<Camera> Active(App app) => (List<Camera>)(app.Slot(slot) ??= new List<Camera>());
}
