using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Layout;

/// <summary>
/// The plane of the user interface. It always fills the screen: its width in units is set, and its height follows the screen's proportions. The
/// origin is the centre of the screen.
/// </summary>
public sealed class Canvas : Component
{
    float widthInUnits = 1080;

    public float WidthInUnits
    {
        get => widthInUnits;
        set
        {
            widthInUnits = value;
            Fit();
        }
    }

    /// <summary>Screen pixels per unit.</summary>
    public float PixelsPerUnit => Math.Max(1, App.Screen.Width) / widthInUnits;

    /// <summary>Converts a point on the screen (in pixels from the upper left, y down) to the canvas.</summary>
    public Vector2 FromScreen(Vector2 pixels)
    {
        var fromCentre = (pixels - new Vector2(App.Screen.Width, App.Screen.Height) / 2) / PixelsPerUnit;
        return fromCentre with { Y = -fromCentre.Y };
    }

    /// <summary>Converts a point on the canvas to screen pixels.</summary>
    public Vector2 ToScreen(Vector2 point) =>
        new Vector2(App.Screen.Width, App.Screen.Height) / 2 + new Vector2(point.X, -point.Y) * PixelsPerUnit;

    protected internal override Node Build() => Node.WithRect(nameof(Canvas));

    protected override void Wake()
    {
        App.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => App.Screen.Resized -= Fit;

    void Fit() => Node.Rect!.Resize(new Vector2(widthInUnits, widthInUnits * App.Screen.Ratio));
}
