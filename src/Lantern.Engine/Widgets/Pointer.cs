using System.Numerics;
using Lantern.Engine.Input;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Widgets;

/// <summary>Passes what the player does with the pointer to the foremost control under it, before the steps of a frame.</summary>
public sealed class Pointer
{
    /// <summary>Distance in canvas units after which a press becomes a drag. If a control handles the drag, the press doesn't click.</summary>
    const float DragDistance = 18;

    /// <summary>Distance in canvas units by which a finger can slide off a control and still hold it.</summary>
    const float HeldMargin = 24;

    /// <summary>Width in canvas units of the window's edge, from which the wheel reaches what lies beside it, such as a list with a margin.</summary>
    const float WheelMargin = 48;

    readonly App app;
    readonly AccidentalTaps accidentalTaps;
    bool isDown;
    bool isDragging;
    bool isClickSuppressed;
    Node? pressedNode;
    Control? pressed;
    Control? dragged;
    Control? hovered;
    Vector2 pressPoint;
    Vector2 previousPoint;
    int seenSceneVersion = -1;

    internal Pointer(App app) => (this.app, accidentalTaps) = (app, new AccidentalTaps(app.Clock));

    /// <summary>Whether the press belongs to the interface, so that the world behind it ignores the tap. Still true in the frame of the release.</summary>
    public bool IsHeldByInterface { get; private set; }

    /// <summary>Time of the last click, in real seconds.</summary>
    public double ClickedAt => accidentalTaps.ClickedAt;

    /// <summary>The control that gets the keyboard input.</summary>
    public Control? Focus { get; private set; }

    /// <summary>Gives a control the keyboard focus; null removes it from the current one.</summary>
    public void SetFocus(Control? control)
    {
        if (Focus == control)
            return;
        var before = Focus;
        Focus = control;
        before?.BlurFromPointer();
        if (Focus == control)
            control?.FocusFromPointer();
    }

    /// <summary>Keeps the current press from becoming a click. The control still looks pressed.</summary>
    public void SuppressClick() => isClickSuppressed = true;

    /// <summary>Ends the current press without a click.</summary>
    public void CancelPress()
    {
        if (pressed is null)
            return;
        Hover(null);
        pressed = null;
    }

    /// <summary>Reports that views were closed without the player, or by a payment, and that the player may still tap one of them.</summary>
    public void OnViewsClosed() => accidentalTaps.OnViewsClosed();

    /// <summary>Returns the foremost node that catches the pointer at a point of the screen, in pixels; null where the world is visible.</summary>
    /// <param name="ignored">A node to leave out, with its descendants.</param>
    public Node? FindAt(Vector2 pixels, Node? ignored = null) => HitTest.Run(app.Scene, pixels, ignored);

    internal void Run()
    {
        try
        {
            HandleInput(app.Input);
        }
        catch (Exception error)
        {
            app.Report(error);
        }
    }

    void HandleInput(InputState input)
    {
        var point = ToCanvas(input.Pointer);
        if (!isDown)
            IsHeldByInterface = false;
        ForgetHidden();
        if (input.WasPressed && !isDown)
            Press(point);
        Move(point);
        if (isDown && (input.WasReleased || !input.IsPointerHeld))
        {
            // Without a release, the press was cancelled.
            isClickSuppressed |= !input.WasReleased;
            Release(point);
        }
        if (input.IsPointerHeld && !isDown)
            Press(point);
        if (input.Wheel != 0)
            Scroll(input.Wheel);
        previousPoint = point;
    }

    /// <summary>Forgets controls that have been hidden or destroyed in the meantime.</summary>
    void ForgetHidden()
    {
        if (hovered is { IsShown: false })
            hovered = null;
        if (pressed is { IsShown: false })
            pressed = null;
        if (dragged is { IsShown: false })
            dragged = null;
        accidentalTaps.BeginFrame();
        if (Focus is { IsShown: false })
            SetFocus(null);
    }

    void Press(Vector2 point)
    {
        isDown = true;
        isDragging = isClickSuppressed = false;
        accidentalTaps.OnPress(point);
        pressPoint = previousPoint = point;
        pressedNode = FindAt(app.Input.Pointer);
        IsHeldByInterface = pressedNode is not null || Focus is { ContainsText: true };
        pressed = ControlFrom(pressedNode);
        for (var control = pressed; control is not null; control = ControlFrom(control.Node.Parent))
            if (control.StopMovement())
                pressed = null;
        if (pressed is { } touched && (pressed = accidentalTaps.FindMeant(touched)) is null)
            return;
        Hover(pressed);
        SetFocus(pressed is { AcceptsFocus: true, Interactable: true } ? pressed : null);
        pressed?.PressFromPointer(point);
    }

    void Move(Vector2 point)
    {
        if (!isDown)
        {
            if (point == previousPoint && seenSceneVersion == app.SceneVersion)
                return;
            seenSceneVersion = app.SceneVersion;
            Hover(ControlFrom(FindAt(app.Input.Pointer)));
            return;
        }
        if (!isDragging && Vector2.Distance(point, pressPoint) >= DragDistance)
            BeginDrag(point);
        else if (dragged is not null && point != previousPoint)
            dragged.OnDrag(point, point - previousPoint);
        if (pressed is not null && point != previousPoint)
            Hover(pressed.Node.Rect!.Contains(point, new Vector2(HeldMargin)) ? pressed : null);
    }

    void BeginDrag(Vector2 point)
    {
        isDragging = true;
        accidentalTaps.OnDrag();
        var movement = point - pressPoint;
        for (dragged = ControlFrom(pressedNode); dragged is not null; dragged = ControlFrom(dragged.Node.Parent))
            if (dragged.HandlesDrag(movement))
                break;
        if (dragged is null)
            return;
        if (dragged != pressed)
            CancelPress();
        dragged.OnDrag(point, movement);
    }

    void Release(Vector2 point)
    {
        isDown = false;
        var (released, draggedBefore) = (pressed, dragged);
        pressed = dragged = null;
        pressedNode = null;
        var isClick = !isClickSuppressed && released is { IsPressed: true } && released != draggedBefore && !accidentalTaps.HasChanged(released);
        accidentalTaps.OnRelease();
        draggedBefore?.OnDragEnd();
        released?.ReleaseFromPointer(point);
        if (isClick && released!.IsShown)
        {
            accidentalTaps.OnClick(released, point);
            released.OnClick();
        }
        seenSceneVersion = -1;
    }

    void Scroll(float notches)
    {
        var (pointer, size) = (app.Input.Pointer, new Vector2(app.Screen.Width, app.Screen.Height));
        var margin = Vector2.Min(size / 2, new Vector2(WheelMargin * (FindCanvas()?.PixelsPerUnit ?? 1)));
        var node = FindAt(Vector2.Clamp(pointer, margin, size - margin));
        for (var control = ControlFrom(node); control is not null; control = ControlFrom(control.Node.Parent))
            if (control.OnWheel(notches))
                return;
    }

    void Hover(Control? control)
    {
        if (hovered == control)
            return;
        var before = hovered;
        hovered = control;
        before?.LeaveFromPointer();
        control?.EnterFromPointer(isHeld: isDown && control == pressed);
    }

    /// <summary>Returns the nearest control on a node or its parents, or null. Those that don't catch the pointer, such as plain bars, are skipped.</summary>
    internal static Control? ControlFrom(Node? node)
    {
        for (; node is not null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is Control { Enabled: true, CatchesPointer: true } control)
                    return control;
        return null;
    }

    Vector2 ToCanvas(Vector2 pixels) => FindCanvas()?.FromScreen(pixels) ?? pixels;

    Canvas? FindCanvas()
    {
        foreach (var node in app.Scene.Children)
            if (node.GetComponent<Canvas>() is { } canvas)
                return canvas;
        return null;
    }
}
