using System.Numerics;
using Lantern.Engine.Layout;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Widgets;

/// <summary>
/// Shows part of a content that may be taller than the view. The content follows a drag, scrolls on after a flick and springs back at its ends.
/// </summary>
public sealed class ScrollView : Control, IFrameStep, IMeasured
{
    /// <summary>Distance in units by which one notch of the wheel scrolls.</summary>
    const float WheelNotch = 160;

    /// <summary>Rates per second at which the speed, the remaining wheel movement and an overshoot decay exponentially.</summary>
    const float Friction = 3, WheelPull = 16, SpringPull = 14;

    /// <summary>Speed in units per second up to which a tap still clicks. If the content is faster, the tap only stops it.</summary>
    const float MaxTapSpeed = 200;

    Action<float>? changed;
    Rect? content;
    float offset;
    float speed;
    float remainingWheel;
    float draggedDistance;
    bool isDragged;
    float shownOffset;
    float shownRange;

    /// <summary>The content to scroll. It begins at the upper edge of the view, and has the view's width and its own preferred height.</summary>
    public Rect? Content
    {
        get => content;
        set
        {
            content = value;
            if (content is null)
                return;
            content.AnchorMin = new Vector2(0, 1);
            content.AnchorMax = Vector2.One;
            content.Pivot = new Vector2(0.5f, 1);
            content.FitHeight = true;
            MoveContent();
        }
    }

    /// <summary>Scroll position: 1 is the top, 0 the bottom. Setting it uses the current sizes, so rebuild the layout first if it has changed.</summary>
    public float VerticalPosition
    {
        get => Range > 0 ? 1 - Math.Clamp(offset / Range, 0, 1) : 1;
        set
        {
            speed = remainingWheel = 0;
            offset = (1 - Math.Clamp(value, 0, 1)) * Range;
            NotifyIfChanged();
        }
    }

    /// <summary>Distance in units by which the content has moved up; 0 = not at all.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            speed = remainingWheel = 0;
            offset = Math.Clamp(value, 0, Range);
            NotifyIfChanged();
        }
    }

    /// <summary>Largest offset: the height of the content minus that of the view. Less than 1 unit is a rounding error and counts as 0.</summary>
    public float Range => content is not null && Node.Rect is { } view && content.Size.Y - view.Size.Y is >= 1 and var range ? range : 0;

    /// <summary>Adds a listener that gets the vertical position whenever the content moves or <see cref="Range"/> changes.</summary>
    public void AddListener(Action<float> listener) => changed += listener;

    public void RemoveListener(Action<float> listener) => changed -= listener;

    public Vector2 Measure(float maxWidth) => content?.Measure(maxWidth) ?? Vector2.Zero;

    public void FrameStep()
    {
        // If the content has become shorter, go to its end at once, without springing back.
        if (!isDragged && Range < shownRange)
            offset = Math.Min(offset, Range);
        if (App.Clock.Delta is > 0 and var delta)
            Move(delta);
        NotifyIfChanged();
    }

    protected internal override bool StopMovement()
    {
        var isFast = Math.Abs(speed) > MaxTapSpeed;
        speed = remainingWheel = 0;
        return isFast;
    }

    protected internal override bool HandlesDrag(Vector2 movement) => Interactable && Range > 0 && Math.Abs(movement.Y) > Math.Abs(movement.X);

    protected internal override void OnDrag(Vector2 point, Vector2 movement)
    {
        isDragged = true;
        var resists = offset < 0 && movement.Y < 0 || offset > Range && movement.Y > 0;
        offset += movement.Y * (resists ? 0.4f : 1);
        draggedDistance += movement.Y;
    }

    protected internal override void OnDragEnd() => isDragged = false;

    protected internal override bool OnWheel(float notches)
    {
        if (!Interactable || Range <= 0)
            return false;
        speed = 0;
        remainingWheel -= notches * WheelNotch;
        return true;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        isDragged = false;
        speed = remainingWheel = draggedDistance = 0;
        offset = Math.Clamp(offset, 0, Range);
        MoveContent();
    }

    void Move(float delta)
    {
        if (!isDragged)
        {
            Glide(delta);
            return;
        }
        speed = float.Lerp(speed, draggedDistance / delta, Math.Min(1, delta * 20));
        // The list follows the pointer, not the wheel, and doesn't catch up with the wheel later.
        draggedDistance = remainingWheel = 0;
    }

    void Glide(float delta)
    {
        var wheelStep = remainingWheel * (1 - MathF.Exp(-WheelPull * delta));
        remainingWheel -= wheelStep;
        speed *= MathF.Exp(-Friction * delta);
        if (Math.Abs(speed) < 10)
            speed = 0;
        offset += speed * delta + wheelStep;
        var nearest = Math.Clamp(offset, 0, Range);
        if (offset == nearest)
            return;
        speed *= MathF.Exp(-SpringPull * delta);
        remainingWheel = 0;
        offset = nearest + (offset - nearest) * MathF.Exp(-SpringPull * delta);
        if (Math.Abs(offset - nearest) < 0.5f)
            offset = nearest;
    }

    void NotifyIfChanged()
    {
        if (offset == shownOffset && Range == shownRange)
            return;
        shownRange = Range;
        MoveContent();
        App.Notify(changed, VerticalPosition);
    }

    void MoveContent()
    {
        shownOffset = offset;
        if (content is not null)
            content.Position = content.Position with { Y = offset };
    }
}
