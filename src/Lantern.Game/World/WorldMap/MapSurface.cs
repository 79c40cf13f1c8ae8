using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.World;

/// <summary>
/// Shows a part of its content, which is larger than the control. The content can be dragged and flicked, springs back at its edges,
/// and zooms with the wheel.
/// </summary>
sealed class MapSurface : Control, IFrameStep
{
    /// <summary>
    /// Rates per second at which a flick slows down, the content returns from beyond its edge, and the zoom approaches its target; the zoom factor
    /// for one notch of the wheel; and about how long <see cref="MoveTo"/> takes.
    /// </summary>
    const float Friction = 5, SpringPull = 12, ZoomPull = 12, WheelZoomFactor = 1.22f, MoveSeconds = 0.25f;

    Vector2 speed;
    Vector2 dragSinceFrame;
    Vector2? destination;
    float targetZoom = 0.8f;

    /// <summary>The point that stays in place while the zoom changes, relative to the middle of the control.</summary>
    Vector2 zoomPoint;
    bool isDragged;

    /// <summary><see cref="ShownPoint"/>, <see cref="Min"/> and <see cref="Max"/> are coordinates in this rectangle.</summary>
    public required Rect Content { get; init; }

    public float MinZoom { get; set; } = 0.3f;

    /// <summary>The pictures in the content are sharp up to this zoom.</summary>
    public float MaxZoom { get; init; } = 1.2f;

    /// <summary>The middle of the part that isn't covered by other views, relative to the middle of the control.</summary>
    public Vector2 Middle
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>The point of the content that is shown at <see cref="Middle"/>. Beyond <see cref="Min"/> and <see cref="Max"/> it springs back.</summary>
    public Vector2 ShownPoint { get; private set; }

    public Vector2 Min { get; set; }
    public Vector2 Max { get; set; }
    public float Zoom { get; private set; } = 0.8f;

    public event Action? Zoomed;

    /// <summary>Shows a point at once, while <see cref="MoveTo"/> scrolls there.</summary>
    public void JumpTo(Vector2 point)
    {
        (ShownPoint, destination, speed) = (point, null, default);
        Show();
    }

    public void MoveTo(Vector2 point) => (destination, speed) = (point, default);

    /// <summary>Zooms smoothly around <see cref="Middle"/>.</summary>
    public void ZoomTo(float zoom)
    {
        zoomPoint = Middle;
        targetZoom = Math.Clamp(zoom, MinZoom, MaxZoom);
    }

    public void FrameStep()
    {
        var delta = App.Clock.Delta;
        if (delta <= 0)
            return;
        var (oldPoint, oldZoom) = (ShownPoint, Zoom);
        if (isDragged)
        {
            speed = Vector2.Lerp(speed, dragSinceFrame / delta, Math.Min(1, delta * 20));
            dragSinceFrame = default;
        }
        else
            Move(delta);
        if (oldZoom != targetZoom)
            StepZoom(delta);
        if (oldPoint != ShownPoint || oldZoom != Zoom)
            Show();
    }

    protected override void OnPointerDown(Vector2 point) => (speed, destination) = (default, null);

    protected override bool HandlesDrag(Vector2 movement) => true;

    protected override void OnDrag(Vector2 point, Vector2 movement)
    {
        isDragged = true;
        var offset = -movement / Zoom;
        // Beyond the edge the content follows the pointer more slowly.
        if (ShownPoint != Vector2.Clamp(ShownPoint, Min, Max))
            offset *= 0.45f;
        ShownPoint += offset;
        dragSinceFrame += offset;
        Show();
    }

    protected override void OnDragEnd() => isDragged = false;

    protected override bool OnWheel(float notches)
    {
        targetZoom = Math.Clamp(targetZoom * MathF.Pow(WheelZoomFactor, notches), MinZoom, MaxZoom);
        zoomPoint = UiRoot.GetInstance().Canvas.FromScreen(App.Input.Pointer) - new Vector2(Node.Position.X, Node.Position.Y);
        return true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        (isDragged, speed, dragSinceFrame, destination) = (false, default, default, null);
    }

    void Move(float delta)
    {
        if (destination is { } target)
        {
            ShownPoint = Vector2.Lerp(ShownPoint, target, 1 - MathF.Exp(-delta / MoveSeconds * 3));
            if (Vector2.DistanceSquared(ShownPoint, target) < 0.25f)
                (ShownPoint, destination) = (target, null);
            return;
        }
        speed *= MathF.Exp(-Friction * delta);
        if (speed.LengthSquared() < 100)
            speed = default;
        ShownPoint += speed * delta;
        var nearest = Vector2.Clamp(ShownPoint, Min, Max);
        if (nearest == ShownPoint)
            return;
        speed *= MathF.Exp(-SpringPull * delta);
        ShownPoint = Vector2.DistanceSquared(ShownPoint, nearest) < 0.25f ? nearest : Vector2.Lerp(ShownPoint, nearest, 1 - MathF.Exp(-SpringPull * delta));
    }

    /// <summary>Advances the zoom. The content at <see cref="zoomPoint"/> doesn't move.</summary>
    void StepZoom(float delta)
    {
        var oldZoom = Zoom;
        Zoom = Math.Abs(targetZoom - Zoom) < 0.001f ? targetZoom : float.Lerp(Zoom, targetZoom, 1 - MathF.Exp(-ZoomPull * delta));
        ShownPoint += (zoomPoint - Middle) * (1 / oldZoom - 1 / Zoom);
        Zoomed?.Invoke();
    }

    void Show()
    {
        Content.Node.Scale = new Vector2(Zoom);
        Content.Position = Middle - ShownPoint * Zoom;
    }
}
