using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Widgets;

/// <summary>
/// Base class of components that the player uses with the pointer. A press in a control's rectangle or on its children reaches this control,
/// unless it is on another control inside. All points are on the canvas.
/// </summary>
public abstract class Control : Component, IPointerSurface
{
    bool interactable = true;
    bool isWaitingForAnswer;
    bool isPressed;
    bool isHovered;

    /// <summary>
    /// Whether the player can use the control, regardless of whether it is visible. Always false while <see cref="IsWaitingForAnswer"/> is set.
    /// </summary>
    public bool Interactable
    {
        get => interactable && !isWaitingForAnswer;
        set => SetState(ref interactable, value);
    }

    /// <summary>Whether the control is disabled until a request is answered. The value set for <see cref="Interactable"/> is kept.</summary>
    public bool IsWaitingForAnswer
    {
        get => isWaitingForAnswer;
        set => SetState(ref isWaitingForAnswer, value);
    }

    /// <summary>Whether the pointer was pressed on the control and is still held over it.</summary>
    public bool IsPressed
    {
        get => isPressed;
        private set => SetState(ref isPressed, value);
    }

    public bool IsHovered
    {
        get => isHovered;
        private set => SetState(ref isHovered, value);
    }

    public virtual bool CatchesPointer => true;

    /// <summary>Whether a press gives the control the keyboard focus until the next press elsewhere, as for text fields.</summary>
    public virtual bool AcceptsFocus => false;

    /// <summary>Whether a click closes the view that contains the control.</summary>
    public bool IsCloseButton { get; set; }

    public bool HasFocus => App.Pointer.Focus == this;

    /// <summary>Whether the control contains typed text. If it has the focus, a press on the world behind the interface then only ends the edit.</summary>
    protected internal virtual bool ContainsText => false;

    /// <summary>When the control appeared, disappeared or began to do something else, in real seconds.</summary>
    internal double ChangedAt { get; private set; }

    /// <summary>When a tap on the control began to do something that the player may not want, in real seconds.</summary>
    internal double UnwantedSince { get; private set; } = double.NegativeInfinity;

    /// <summary>Raised when the look of the control may change: it is pressed, hovered, focused, enabled or disabled, or gets another value.</summary>
    public event Action? StateChanged;

    /// <summary>
    /// Stops what moves in the control, such as a scrolling list. Called for a press on the control or anything inside it. If it returns true, the
    /// press clicks nothing.
    /// </summary>
    protected internal virtual bool StopMovement() => false;

    protected internal virtual void OnPointerDown(Vector2 point) { }

    /// <summary>
    /// Called when a press on the control is released, even outside the control. Not called if another control has taken over the press as a drag.
    /// </summary>
    protected internal virtual void OnPointerUp(Vector2 point) { }

    protected internal virtual void OnPointerEnter() { }

    /// <summary>Called when the pointer has left the control, or another control has taken over the press as a drag.</summary>
    protected internal virtual void OnPointerExit() { }

    /// <summary>Called when the pointer was pressed and released on the control, unless a control has handled a drag in between.</summary>
    protected internal virtual void OnClick() { }

    protected internal virtual void OnFocus() { }
    protected internal virtual void OnBlur() { }

    /// <summary>Returns whether the control handles a drag. Called once, when a press begins to move.</summary>
    protected internal virtual bool HandlesDrag(Vector2 movement) => false;

    /// <summary>
    /// Called for every movement of a drag that the control handles. The movement is that since the last call, at first that since the press.
    /// </summary>
    protected internal virtual void OnDrag(Vector2 point, Vector2 movement) { }
    protected internal virtual void OnDragEnd() { }

    /// <summary>Called for the wheel; positive notches are away from the player. Returns false to let the controls that contain this one handle them.</summary>
    protected internal virtual bool OnWheel(float notches) => false;

    /// <summary>Ignores the second of two quick taps, because a tap now does something else.</summary>
    public void IgnoreSecondTap() => ChangedAt = App.Clock.RealSeconds;

    /// <summary>
    /// Ignores further taps at the same position for a moment, because a tap now costs another currency or does the opposite, which the player may
    /// not have seen yet.
    /// </summary>
    public void IgnoreFurtherTaps() => UnwantedSince = App.Clock.RealSeconds;

    protected override void OnEnable() => ChangedAt = App.Clock.RealSeconds;

    protected override void OnDisable()
    {
        IsPressed = false;
        IsHovered = false;
        ChangedAt = App.Clock.RealSeconds;
    }

    protected void RaiseStateChanged() => App.Notify(StateChanged);

    internal void PressFromPointer(Vector2 point)
    {
        IsPressed = true;
        OnPointerDown(point);
    }

    internal void ReleaseFromPointer(Vector2 point)
    {
        IsPressed = false;
        OnPointerUp(point);
    }

    internal void EnterFromPointer(bool isHeld)
    {
        IsHovered = true;
        IsPressed = isHeld;
        OnPointerEnter();
    }

    internal void LeaveFromPointer()
    {
        IsHovered = false;
        IsPressed = false;
        OnPointerExit();
    }

    internal void FocusFromPointer()
    {
        OnFocus();
        RaiseStateChanged();
    }

    internal void BlurFromPointer()
    {
        OnBlur();
        RaiseStateChanged();
    }

    void SetState(ref bool field, bool value)
    {
        if (field == value)
            return;
        field = value;
        RaiseStateChanged();
    }
}
