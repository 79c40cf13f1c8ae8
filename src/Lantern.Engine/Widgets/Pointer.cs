using System.Numerics;
using Lantern.Engine.Input;
using Lantern.Engine.Layout;
using Lantern.Engine.Scene;

namespace Lantern.Engine.Widgets;

/// <summary>Brings what the player's pointer does to the control in front under it, before the frame's other work.</summary>
public sealed class Pointer
{
    /// <summary>A press that has moved so far is a drag and clicks nothing any more.</summary>
    const float DragDistance = 18;

    /// <summary>A finger that rolls off the edge a little still holds what it pressed.</summary>
    const float HeldMargin = 24;

    /// <summary>Taps are quick ones in one place if each begins within so many seconds after the end of the last, and so near to it.</summary>
    const float QuickSeconds = 0.2f, PlaceSize = 44;

    /// <summary>Who closes one thing after the other sees so late that the last one is gone.</summary>
    const float WayOutSeconds = 0.6f;

    readonly App app;
    bool isDown;
    bool isDragging;
    bool isSpent;

    /// <summary>How many quick taps have come in one place, one after the other.</summary>
    int taps;

    /// <summary>How many ways out were clicked last, one after the other.</summary>
    int waysOut;

    /// <summary>What the last tap has clicked is a way out, or gone with all that it lay in.</summary>
    bool hasClosed;
    double releasedAt = double.NegativeInfinity;
    Node? pressedNode;
    Control? pressed;
    Control? dragged;
    Control? hovered;
    Control? clicked;
    Vector2 clickPoint;
    Vector2 pressPoint;
    Vector2 lastPoint;
    int seenOrder = -1;

    internal Pointer(App app) => this.app = app;

    /// <summary>
    /// The press, up to and including the frame of its release, belongs to the interface: the world behind it takes no tap.
    /// </summary>
    public bool IsHeldByInterface { get; private set; }

    /// <summary>When something was last clicked, in seconds of the real clock.</summary>
    public double ClickedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>The control that the keyboard writes to.</summary>
    public Control? Focus { get; private set; }

    /// <summary>Hands the keyboard over; nothing takes it away from whoever has it.</summary>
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

    /// <summary>What is pressed has had its effect, and may go on with it: letting go clicks nothing.</summary>
    public void SpendPress() => isSpent = true;

    /// <summary>What is pressed has had its effect and is let go.</summary>
    public void DropPress()
    {
        if (pressed is null)
            return;
        Hover(null);
        pressed = null;
    }

    /// <summary>The object in front at a point of the screen that stands in the pointer's way; nothing where the world shows.</summary>
    /// <param name="ignored">As if this one weren't there.</param>
    public Node? FindAt(Vector2 pixels, Node? ignored = null) => HitTest.Run(app.Scene, pixels, ignored);

    internal void Run()
    {
        try
        {
            Follow(app.Input);
        }
        catch (Exception error)
        {
            app.Report(error);
        }
    }

    void Follow(InputState input)
    {
        var point = ToCanvas(input.Pointer);
        if (!isDown)
            IsHeldByInterface = false;
        DropHidden();
        if (input.WasPressed && !isDown)
            Press(point);
        Move(point);
        if (isDown && (input.WasReleased || !input.IsHeld))
            Release(point);
        if (input.IsHeld && !isDown)
            Press(point);
        if (input.Wheel != 0)
            Scroll(input.Wheel);
        lastPoint = point;
    }

    /// <summary>What was pressed may have been hidden or destroyed by now.</summary>
    void DropHidden()
    {
        if (hovered is { IsShown: false })
            hovered = null;
        if (pressed is { IsShown: false })
            pressed = null;
        if (dragged is { IsShown: false })
            dragged = null;
        if (clicked is { IsShown: false })
            (hasClosed, clicked) = (hasClosed || clicked.Node.Active, null);
        if (Focus is { IsShown: false })
            SetFocus(null);
    }

    void Press(Vector2 point)
    {
        isDown = true;
        isDragging = isSpent = false;
        taps = app.Clock.RealSeconds - releasedAt < QuickSeconds && Vector2.Distance(point, pressPoint) < PlaceSize ? taps + 1 : 1;
        pressPoint = lastPoint = point;
        pressedNode = FindAt(app.Input.Pointer);
        IsHeldByInterface = pressedNode is not null || Focus is { IsEdited: true };
        pressed = ControlFrom(pressedNode);
        for (var around = pressed; around is not null; around = ControlFrom(around.Node.Parent))
            if (around.Catch())
                pressed = null;
        if (pressed is not null && IsStray(pressed))
        {
            pressed = null;
            return;
        }
        Hover(pressed);
        SetFocus(pressed is { TakesFocus: true, Interactable: true } ? pressed : null);
        pressed?.PressFromPointer(point);
    }

    void Move(Vector2 point)
    {
        if (!isDown)
        {
            if (point == lastPoint && seenOrder == app.SceneOrder)
                return;
            seenOrder = app.SceneOrder;
            Hover(ControlFrom(FindAt(app.Input.Pointer)));
            return;
        }
        if (!isDragging && Vector2.Distance(point, pressPoint) >= DragDistance)
            BeginDrag(point);
        else if (dragged is not null && point != lastPoint)
            dragged.OnDrag(point, point - lastPoint);
        if (pressed is not null && point != lastPoint)
            Hover(pressed.Node.Rect!.Contains(point, new Vector2(HeldMargin)) ? pressed : null);
    }

    void BeginDrag(Vector2 point)
    {
        isDragging = true;
        taps = 0;
        var movement = point - pressPoint;
        for (dragged = ControlFrom(pressedNode); dragged is not null; dragged = ControlFrom(dragged.Node.Parent))
            if (dragged.TakesDrag(movement))
                break;
        if (dragged is null)
            return;
        if (dragged != pressed)
            DropPress();
        dragged.OnDrag(point, movement);
    }

    void Release(Vector2 point)
    {
        isDown = false;
        var (released, draggedBefore) = (pressed, dragged);
        pressed = dragged = clicked = null;
        pressedNode = null;
        hasClosed = false;
        var clicks = !isSpent && released is { IsPressed: true } && released != draggedBefore && !IsNew(released);
        releasedAt = app.Clock.RealSeconds;
        draggedBefore?.OnDragEnd();
        released?.ReleaseFromPointer(point);
        if (clicks && released!.IsShown)
        {
            (ClickedAt, clickPoint, waysOut) = (releasedAt, point, released.IsWayOut ? waysOut + 1 : 0);
            (clicked, hasClosed) = (released, released.IsWayOut);
            released.OnClick();
        }
        seenOrder = -1;
    }

    /// <summary>
    /// The second of two quick taps isn't meant for what has come up since the first, nor for what lies behind a window that the first has
    /// closed: there it may only close the next. Whoever goes on tapping means it, unless he is closing one window after the other.
    /// </summary>
    bool IsStray(Control control)
    {
        if (IsNew(control))
            return true;
        if (control.IsWayOut)
            return false;
        var isClosingAll = waysOut > 1 && app.Clock.RealSeconds - ClickedAt < WayOutSeconds && Vector2.Distance(pressPoint, clickPoint) < PlaceSize;
        return taps == 2 && hasClosed || isClosingAll;
    }

    /// <summary>Also if it has come up, or has changed, while the second tap lasts.</summary>
    bool IsNew(Control control) => taps == 2 && control.CameUpAt >= releasedAt;

    void Scroll(float notches)
    {
        for (var control = ControlFrom(FindAt(app.Input.Pointer)); control is not null; control = ControlFrom(control.Node.Parent))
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

    /// <summary>A mere bar is none, so what it is part of can be pressed.</summary>
    static Control? ControlFrom(Node? node)
    {
        for (; node is not null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is Control { Enabled: true, CatchesPointer: true } control)
                    return control;
        return null;
    }

    Vector2 ToCanvas(Vector2 pixels)
    {
        foreach (var node in app.Scene.Children)
            if (node.GetComponent<Canvas>() is { } canvas)
                return canvas.FromScreen(pixels);
        return pixels;
    }
}
