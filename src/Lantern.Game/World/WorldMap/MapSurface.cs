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
    /// Rates per second at which a flick slows down, the content returns from beyond its edge, and the zoom reaches its target. Then
    /// the zoom factor of a wheel notch, and the duration of <see cref="MoveTo"/>.
    /// </summary>
    const float Friction = 5, SpringPull = 12, ZoomPull = 12, Notch = 1.22f, MoveSeconds = 0.25f;

    Vector2 speed;
    Vector2 moved;
    Vector2? goal;
    float wantedZoom = 0.8f;
    Vector2 zoomPoint;
    bool isDragged;

    /// <summary>Its origin is that of the map, and all positions below are in its units.</summary>
    public required Rect Ground { get; init; }

    public float LeastZoom { get; set; } = 0.3f;

    /// <summary>The content is painted once, in a resolution that is sufficient up to this zoom.</summary>
    public float MostZoom { get; init; } = 1.2f;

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

    /// <summary>The point of the content that is shown at <see cref="Middle"/>. It stays between <see cref="Min"/> and <see cref="Max"/>.</summary>
    public Vector2 Place { get; private set; }

    public Vector2 Min { get; set; }
    public Vector2 Max { get; set; }
    public float Zoom { get; private set; } = 0.8f;

    public event Action? Zoomed;

    public void LookAt(Vector2 place)
    {
        (Place, goal, speed) = (place, null, default);
        Show();
    }

    public void MoveTo(Vector2 place) => (goal, speed) = (place, default);

    /// <summary>Zooms smoothly around <see cref="Middle"/>.</summary>
    public void ZoomTo(float zoom)
    {
        zoomPoint = Middle;
        wantedZoom = Math.Clamp(zoom, LeastZoom, MostZoom);
    }

    public void FrameStep()
    {
        var delta = App.Clock.Delta;
        if (delta <= 0)
            return;
        var (place, zoom) = (Place, Zoom);
        if (isDragged)
        {
            speed = Vector2.Lerp(speed, moved / delta, Math.Min(1, delta * 20));
            moved = default;
        }
        else
            Glide(delta);
        if (zoom != wantedZoom)
            ZoomOn(delta);
        if (place != Place || zoom != Zoom)
            Show();
    }

    protected override void OnPointerDown(Vector2 point) => (speed, goal) = (default, null);

    protected override bool HandlesDrag(Vector2 movement) => true;

    protected override void OnDrag(Vector2 point, Vector2 movement)
    {
        isDragged = true;
        var way = -movement / Zoom;
        // Beyond the edge the content follows the pointer more slowly.
        if (Place != Vector2.Clamp(Place, Min, Max))
            way *= 0.45f;
        Place += way;
        moved += way;
        Show();
    }

    protected override void OnDragEnd() => isDragged = false;

    protected override bool OnWheel(float notches)
    {
        wantedZoom = Math.Clamp(wantedZoom * MathF.Pow(Notch, notches), LeastZoom, MostZoom);
        zoomPoint = UiRoot.GetInstance().Canvas.FromScreen(App.Input.Pointer) - new Vector2(Node.Position.X, Node.Position.Y);
        return true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        (isDragged, speed, moved, goal) = (false, default, default, null);
    }

    void Glide(float delta)
    {
        if (goal is { } target)
        {
            Place = Vector2.Lerp(Place, target, 1 - MathF.Exp(-delta / MoveSeconds * 3));
            if (Vector2.DistanceSquared(Place, target) < 0.25f)
                (Place, goal) = (target, null);
            return;
        }
        speed *= MathF.Exp(-Friction * delta);
        if (speed.LengthSquared() < 100)
            speed = default;
        Place += speed * delta;
        var nearest = Vector2.Clamp(Place, Min, Max);
        if (nearest == Place)
            return;
        speed *= MathF.Exp(-SpringPull * delta);
        Place = Vector2.DistanceSquared(Place, nearest) < 0.25f ? nearest : Vector2.Lerp(Place, nearest, 1 - MathF.Exp(-SpringPull * delta));
    }

    /// <summary>Advances the zoom. The content at <see cref="zoomPoint"/> doesn't move.</summary>
    void ZoomOn(float delta)
    {
        var before = Zoom;
        Zoom = Math.Abs(wantedZoom - Zoom) < 0.001f ? wantedZoom : float.Lerp(Zoom, wantedZoom, 1 - MathF.Exp(-ZoomPull * delta));
        Place += (zoomPoint - Middle) * (1 / before - 1 / Zoom);
        Zoomed?.Invoke();
    }

    void Show()
    {
        Ground.Node.Scale = new Vector2(Zoom);
        Ground.Position = Middle - Place * Zoom;
    }
}
