using System.Numerics;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Widgets;

/// <summary>
/// A component that the player works with by pointer. It fills its rectangle; a press anywhere inside, also on its
/// children, reaches it unless one of them takes it. All points are on the canvas.
/// </summary>
public abstract class Control : Component, IPointerSurface
{
    bool interactable = true;
    bool isResting;
    bool isPressed;
    bool isHovered;

    /// <summary>Whether the player can use it, apart from whether it is seen.</summary>
    public bool Interactable
    {
        get => interactable && !isResting;
        set => SetState(ref interactable, value);
    }

    /// <summary>Nobody can use it for the moment, whatever else is true of it.</summary>
    public bool IsResting
    {
        get => isResting;
        set => SetState(ref isResting, value);
    }

    /// <summary>The pointer went down on it and is still down above it.</summary>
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

    /// <summary>Text fields and the like keep the keyboard from a press on them until the next press elsewhere.</summary>
    public virtual bool TakesFocus => false;

    /// <summary>Closes what it belongs to, so that it is gone afterwards.</summary>
    public bool IsWayOut { get; set; }

    public bool HasFocus => App.Pointer.Focus == this;

    /// <summary>Something is written in it, so that a press elsewhere only ends that.</summary>
    protected internal virtual bool IsEdited => false;

    /// <summary>In seconds of the real clock.</summary>
    internal double CameUpAt { get; private set; }

    /// <summary>Raised whenever it should look different: pressed, hovered, written to, switched on or off, usable or not.</summary>
    public event Action? StateChanged;

    /// <summary>A press on it, or on anything in it. True when that has stopped what was running there: then it clicks nothing.</summary>
    protected internal virtual bool Catch() => false;

    protected internal virtual void OnPointerDown(Vector2 point) { }

    /// <summary>Let go, wherever the pointer is by then.</summary>
    protected internal virtual void OnPointerUp(Vector2 point) { }

    protected internal virtual void OnPointerEnter() { }

    /// <summary>The pointer has left it, or a scroll has taken the press away.</summary>
    protected internal virtual void OnPointerExit() { }

    /// <summary>Pressed and let go on the same control, without a drag between.</summary>
    protected internal virtual void OnClick() { }

    protected internal virtual void OnFocus() { }
    protected internal virtual void OnBlur() { }

    /// <summary>Asked once, when a press has begun to move: whether it wants the movement for itself.</summary>
    protected internal virtual bool TakesDrag(Vector2 movement) => false;

    protected internal virtual void OnDrag(Vector2 point, Vector2 movement) { }
    protected internal virtual void OnDragEnd() { }

    /// <summary>Notches away from the player; false passes them on to what lies around it.</summary>
    protected internal virtual bool OnWheel(float notches) => false;

    /// <summary>A tap does something else from now on, as if it had just come up: the second of two quick ones isn't meant for that.</summary>
    public void Renew() => CameUpAt = App.Clock.RealSeconds;

    protected override void OnEnable() => Renew();

    protected override void OnDisable()
    {
        IsPressed = false;
        IsHovered = false;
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
