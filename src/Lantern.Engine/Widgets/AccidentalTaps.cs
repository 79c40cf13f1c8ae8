using System.Numerics;
using Lantern.Engine.Layout;
using Lantern.Engine.Timing;

namespace Lantern.Engine.Widgets;

/// <summary>
/// Recognises taps that the player didn't mean for the control now under the pointer: players go on tapping at one position, and meanwhile something
/// else may have appeared there.
/// </summary>
sealed class AccidentalTaps(Clock clock)
{
    /// <summary>Limits for quick taps at one position: seconds between the end of one tap and the start of the next, and distance in canvas units.</summary>
    const float QuickSeconds = 0.2f, QuickDistance = 44;

    /// <summary>Seconds for which a longer frame counts in <see cref="secondsSinceTap"/>.</summary>
    const float MaxFrameSeconds = 0.05f;

    /// <summary>Seconds that a player who goes on tapping may need to see a change.</summary>
    const float UnseenSeconds = 0.6f;

    /// <summary>Number of quick taps at one position, one after the other.</summary>
    int quickTaps;

    /// <summary>Number of close buttons clicked in a row.</summary>
    int closingClicks;

    /// <summary>Whether the last click has closed a view: the control is a close button, or a node that contains it was hidden.</summary>
    bool hasClosedView;
    double releasedAt = double.NegativeInfinity;

    /// <summary>
    /// Seconds since the last tap, with long frames counted as short ones: the next tap may have come at the start of such a frame, before the player
    /// could see what the last one has done.
    /// </summary>
    float secondsSinceTap = float.PositiveInfinity;
    double viewsClosedAt = double.NegativeInfinity;

    /// <summary>The last clicked control. The first field is null when the control is hidden, or when something else was pressed since.</summary>
    Control? clicked, lastClicked;
    Vector2 pressPoint;
    Vector2 clickPoint;

    /// <summary>Time of the last click, in real seconds.</summary>
    public double ClickedAt { get; private set; } = double.NegativeInfinity;

    public void OnPress(Vector2 point)
    {
        quickTaps = secondsSinceTap < QuickSeconds && Vector2.Distance(point, pressPoint) < QuickDistance ? quickTaps + 1 : 1;
        pressPoint = point;
    }

    public void OnDrag() => quickTaps = 0;

    public void OnRelease() => (releasedAt, secondsSinceTap, hasClosedView, clicked) = (clock.RealSeconds, 0, false, null);

    public void OnClick(Control control, Vector2 point)
    {
        (ClickedAt, clickPoint, closingClicks) = (releasedAt, point, control.IsCloseButton ? closingClicks + 1 : 0);
        (clicked, lastClicked, hasClosedView) = (control, control, control.IsCloseButton);
    }

    public void OnViewsClosed() => viewsClosedAt = clock.RealSeconds;

    /// <summary>Called at the start of each frame.</summary>
    public void BeginFrame()
    {
        secondsSinceTap += Math.Min(clock.Delta, MaxFrameSeconds);
        if (clicked is { IsShown: false })
            (hasClosedView, clicked) = (hasClosedView || clicked.Node.Active, null);
        if (lastClicked is { IsDestroyed: true })
            lastClicked = null;
    }

    /// <summary>Returns the control for which a press on this one was meant, or null if it is to be ignored.</summary>
    public Control? FindMeant(Control control)
    {
        // A control that appears in the one just clicked doesn't take the second tap from it.
        if (clicked is not null && HasChangedBetweenTaps(control) && Pointer.ControlFrom(control.Node.Parent) == clicked)
            control = clicked;
        return IsAccidental(control) ? null : control;
    }

    /// <summary>Returns whether the pressed control has changed during the press, so that its release shouldn't click.</summary>
    public bool HasChanged(Control pressed) => HasChangedBetweenTaps(pressed) || IsUnseen(pressed.UnwantedSince);

    /// <summary>
    /// The second of two quick taps is accidental if the control has changed since the first. Except for close buttons, so is a tap shortly after views
    /// were closed by the player, a payment or the game, because the player may not have seen yet that the last one is gone, and shortly after a change
    /// of the control or its row.
    /// </summary>
    bool IsAccidental(Control control) => HasChangedBetweenTaps(control) || !control.IsCloseButton
        && (quickTaps == 2 && hasClosedView || closingClicks > 1 && IsUnseen(ClickedAt) || viewsClosedAt >= ClickedAt && IsUnseen(viewsClosedAt)
            || IsUnseen(control.UnwantedSince) || HasMovedHere(control));

    /// <summary>Returns whether this is the second of two quick taps, and the control has appeared or got another action since the first.</summary>
    bool HasChangedBetweenTaps(Control control) => quickTaps == 2 && control.ChangedAt >= releasedAt;

    /// <summary>Returns whether the player goes on tapping at the position of the last click, and may not have seen yet what changed at that time.</summary>
    bool IsUnseen(double changedAt) => clock.RealSeconds - changedAt < UnseenSeconds && Vector2.Distance(pressPoint, clickPoint) < QuickDistance;

    /// <summary>Returns whether the control may be where the last clicked one was, because a button of their row has just appeared or disappeared.</summary>
    bool HasMovedHere(Control control) => control != lastClicked && control.Node.Parent == lastClicked?.Node.Parent
        && control.Node.Parent is { LayoutGroup: StackLayout { IsVertical: false } } row
        && row.Children.Any(child => child.GetComponent<Control>() is { } neighbour && IsUnseen(neighbour.ChangedAt));
}
