/*
 * Scrolling runs Show, which Init registers as a listener on the view: it places the line by its
 * anchors, refills secondsLeft and enables the component, and FrameStep counts down, fades the
 * line and disables the component again.
 */
using System.Numerics;
using Lantern.Engine.Timing;

namespace Lantern.Game.Look;

/// <summary>A thin line on the right edge of a list that shows the scroll position while the list moves.</summary>
sealed class ScrollMark : Component, IFrameStep
{
    const float Thickness = 6, Opacity = 0.7f, SecondsShown = 0.9f, SecondsOfFading = 0.25f;

    ScrollView view = null!;
    Panel line = null!;
    float secondsLeft;

    public FramePhase FramePhase => FramePhase.Animate;

    public void Init(ScrollView view)
    {
        this.view = view;
        line = Node.AddComponent<Panel>();
        line.Style = new PanelStyle { Fill = Theme.Gold, Radius = Thickness };
        line.CatchesPointer = false;
        line.Color = Color.Clear;
        Node.Rect!.Pivot = new Vector2(1, 0.5f);
        Node.Rect.SizeDelta = new Vector2(Thickness, 0);
        Enabled = false;
        view.AddListener(Show);
    }

    public void FrameStep()
    {
        secondsLeft -= App.Clock.Delta;
        // Opacity holds at 0.7 until 0.25 seconds are left, then falls linearly; at 0.125 it is
        // 0.35.
        line.Color = Color.White.WithAlpha(Opacity * Math.Clamp(secondsLeft / SecondsOfFading, 0, 1));
        // Comes after the colour, so the line is already fully transparent when the component is
        // disabled.
        Enabled = secondsLeft > 0;
    }

    void Show(float verticalPosition)
    {
        if (view.Range <= 0)
            return;
        var viewHeight = view.Node.Rect!.Size.Y;
        // A view 300 high with a Range of 900 gives 0.25; position 1 then puts the line from 0.75
        // to 1.
        var visibleShare = viewHeight / (viewHeight + view.Range);
        var bottom = verticalPosition * (1 - visibleShare);
        Node.Rect!.AnchorMin = new Vector2(1, bottom);
        Node.Rect.AnchorMax = new Vector2(1, bottom + visibleShare);
        secondsLeft = SecondsShown;
        Enabled = true;
    }
}
