using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Game.Hud;

/// <summary>An area on the canvas of the screens.</summary>
readonly record struct CanvasArea(Vector2 Min, Vector2 Max)
{
    public Vector2 Middle => (Min + Max) / 2;
    public Vector2 Size => Max - Min;

    static Canvas Canvas => UiRoot.GetInstance().Canvas;

    /// <summary>Returns the area that a node covers. For a node in the world, this is null if there is no camera.</summary>
    public static CanvasArea? Of(Node node)
    {
        var (min, max) = (Vector2.Transform(node.Rect!.Min, node.World), Vector2.Transform(node.Rect.Max, node.World));
        return node.GetComponentInParent<Canvas>() is null ? OfWorld(min, max) : new(min, max);
    }

    /// <summary>Returns the area that a part of the world covers, or null if there is no camera.</summary>
    public static CanvasArea? OfWorld(Vector2 min, Vector2 max) =>
        Camera.Main is { } camera ? new(Canvas.FromScreen(camera.ToScreen(min)), Canvas.FromScreen(camera.ToScreen(max))) : null;

    public bool Overlaps(CanvasArea other) => Vector2.Abs(Middle - other.Middle) - (Size + other.Size) / 2 is { X: < 0, Y: < 0 };
}
