/*
 * Drives controls with simulated pointer input and checks which of them react. Tests place
 * controls on a canvas in units from its centre with Y upwards, and MoveTo and Tap turn such
 * points into screen positions, whose centre is (540, 960) with Y downwards. Input is handled when
 * frames run, so a test runs one after building its controls and lets time pass with Run where
 * pauses matter. Each test has its own game, because xUnit creates a new instance of the class for
 * it, and disposes it at its end.
 */
using System.Numerics;
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public class PointerTests
{
    readonly HeadlessApp game = new();
    readonly Node canvas;

    public PointerTests()
    {
        canvas = game.Scene.Add<Canvas>();
        game.Frame();
    }

    /// <summary>Adds a control. Its centre is given relative to the centre of its parent.</summary>
    T AddControl<T>(Node parent, float x, float y, float width, float height) where T : Control, new()
    {
        var node = Node.WithRect(typeof(T).Name);
        node.SetParent(parent);
        node.Rect!.Position = new Vector2(x, y);
        node.Rect.SizeDelta = new Vector2(width, height);
        return node.AddComponent<T>();
    }

    /// <summary>
    /// The point (100, 300) becomes (640, 660) on the screen. The frame lets controls see this
    /// position before the next input arrives.
    /// </summary>
    void MoveTo(float x, float y)
    {
        game.App.Input.MovePointer(new Vector2(540 + x, 960 - y));
        game.Frame();
    }

    void Tap(float x, float y) => game.Tap(540 + x, 960 - y);

    sealed class Broken : Control
    {
        protected override void OnPointerDown(Vector2 point) => throw new InvalidOperationException("broken");
    }

    /// <summary>
    /// The exception must be recorded once, and the button must still get the tap that follows it.
    /// </summary>
    [Fact]
    public void Control_that_throws_does_not_keep_the_pointer()
    {
        using var _ = game;
        game.ExpectsErrors = true;
        var clicks = 0;
        AddControl<Broken>(canvas, 0, 0, 100, 100);
        AddControl<Button>(canvas, 200, 0, 100, 100).AddListener(() => clicks++);
        game.Frame();
        Tap(0, 0);
        game.Frame();
        Tap(200, 0);
        Assert.Equal((1, 1), (clicks, game.Errors.Count));
    }

    /// <summary>When the window is hidden during a press, for example by a shortcut of the desktop, the release never arrives.</summary>
    [Fact]
    public void Cancelled_press_ends_a_drag_and_clicks_nothing()
    {
        using var _ = game;
        var clicks = 0;
        var slider = AddControl<Slider>(canvas, 0, 0, 400, 100);
        AddControl<Button>(canvas, 0, 300, 100, 100).AddListener(() => clicks++);
        MoveTo(0, 0);
        game.App.Input.Press();
        MoveTo(100, 0);
        game.App.Input.CancelPress();
        game.Frame();
        // The value is read after the cancelled press, so the move to -100 would show if the
        // slider were still being dragged.
        var value = slider.Value;
        MoveTo(-100, 0);
        Assert.Equal(value, slider.Value);

        // A cancelled press on a button is no click, but the next complete tap has to work again.
        MoveTo(0, 300);
        game.App.Input.Press();
        game.Frame();
        game.App.Input.CancelPress();
        game.Frame();
        Assert.Equal(0, clicks);
        Tap(0, 300);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Wheel_scrolls_a_list_from_the_edge_of_the_window_but_not_after_a_drag()
    {
        using var _ = game;
        // The list is 1032 wide and ends at 516, so the pointer at 539 is beside it and must still
        // scroll it.
        var list = AddControl<ScrollView>(canvas, 0, 0, 1080 - 2 * 24, 400);
        list.Content = Node.WithRect("content").Rect;
        list.Content!.Node.SetParent(list);
        // Without this, the height could follow the content, which is empty, instead of the 4000
        // set below.
        list.Content.FitHeight = false;
        list.Content.SizeDelta = new Vector2(0, 4000);
        MoveTo(539, 0);
        game.App.Input.Scroll(-1);
        game.Run(1);
        Assert.Equal(160, list.Offset, 1f);

        // Dragging up by 100 moves the list by 100. The wheel turn during the drag must add
        // nothing, and as the pointer rests for a second before the release, the list doesn't run
        // on either.
        list.Offset = 0;
        MoveTo(0, -100);
        game.App.Input.Press();
        MoveTo(0, 0);
        game.App.Input.Scroll(-1);
        game.Run(1);
        game.App.Input.Release();
        game.Run(1);
        Assert.Equal(100, list.Offset);
    }

    /// <summary>All taps arrive in the same frame, as when a view takes long to open and the player keeps tapping.</summary>
    [Fact]
    public void Taps_during_a_long_frame_are_handled_in_order_and_at_their_positions()
    {
        using var _ = game;
        var clicks = "";
        foreach (var (name, x) in new[] { ("a", -200f), ("b", 0f), ("c", 200f) })
            AddControl<Button>(canvas, x, 0, 100, 100).AddListener(() => clicks += name);
        game.Frame();
        // No frame runs between these taps, so all of them wait for the same one. Afterwards the
        // pointer goes to a corner, where a tap handled at the latest position would hit none of
        // the buttons.
        foreach (var x in new[] { -200, 0, 0, 200 })
        {
            game.App.Input.MovePointer(new Vector2(540 + x, 960));
            game.App.Input.Press();
            game.App.Input.Release();
        }
        game.App.Input.MovePointer(Vector2.Zero);
        game.Run(0.1);
        Assert.Equal("abbc", clicks);
    }

    [Fact]
    public void Taps_reach_the_frontmost_visible_control_and_only_if_it_is_enabled()
    {
        using var _ = game;
        var clicks = new List<string>();
        var behind = AddControl<Button>(canvas, 0, 0, 400, 400);
        behind.AddListener(() => clicks.Add("behind"));
        var front = AddControl<Button>(canvas, 0, 0, 200, 200);
        front.AddListener(() => clicks.Add("front"));
        game.Frame();

        // The first point is inside both buttons, the second only inside the larger one.
        Tap(50, 50);
        Tap(150, 150);
        Assert.Equal(["front", "behind"], clicks);

        // A disabled button still blocks the one behind it, so neither the tap nor the direct
        // Click adds anything.
        front.Interactable = false;
        Tap(50, 50);
        front.Click();
        Assert.Equal(2, clicks.Count);

        // A hidden button ignores Click even if it is interactable, but it no longer blocks taps.
        front.Node.Active = false;
        front.Interactable = true;
        front.Click();
        Tap(50, 50);
        Assert.Equal(["front", "behind", "behind"], clicks);

        // The state outlasts the tap and changes only with the next one, which hits no control.
        Assert.True(game.App.Pointer.IsHeldByInterface);
        Tap(500, 500);
        Assert.False(game.App.Pointer.IsHeldByInterface);
    }

    [Fact]
    public void Second_quick_tap_hits_the_same_control_if_the_first_one_showed_another_in_it()
    {
        using var _ = game;
        var clicks = new List<string>();
        var item = AddControl<Button>(canvas, 0, 0, 200, 200);
        var mark = AddControl<Button>(item.Node, 50, 0, 100, 200);
        mark.AddListener(() => clicks.Add("mark"));
        mark.Node.Active = false;
        item.AddListener(() =>
        {
            clicks.Add("item");
            mark.Node.Active = true;
        });
        game.Frame();

        // The mark covers x from 0 to 100, so it lies under the pointer at the second tap, which
        // must still go to the item.
        Tap(50, 0);
        Tap(50, 0);
        Assert.Equal(["item", "item"], clicks);
    }

    [Fact]
    public void Second_quick_tap_does_not_hit_a_control_that_the_first_one_opened()
    {
        using var _ = game;
        var bought = 0;
        var buy = AddControl<Button>(canvas, 0, 0, 200, 200);
        buy.AddListener(() => bought++);
        buy.Node.Active = false;
        var offer = AddControl<Button>(canvas, 0, 0, 200, 200);
        offer.AddListener(() => (buy.Node.Active, offer.Node.Active) = (true, false));
        game.Frame();

        // The first tap swaps the offer for the buy button at the same place. Even a whole second
        // doesn't make the new button accept a tap if it passes in just two long frames, whereas
        // 0.3 seconds of Run do.
        Tap(0, 0);
        // The player may have tapped before such long frames were shown.
        game.Frame(0.5);
        game.Frame(0.5);
        Tap(5, 5);
        Assert.Equal(0, bought);
        game.Run(0.3);
        // Both taps count, because quick repetition alone is no reason to ignore one.
        Tap(0, 0);
        Tap(0, 0);
        Assert.Equal(2, bought);

        // If a tap hides a control, the one that was already visible behind it can be tapped at once.
        var clicks = 0;
        AddControl<Button>(canvas, 0, 0, 300, 300).AddListener(() => clicks++);
        buy.Node.MoveToFront();
        buy.AddListener(() => buy.Node.Active = false);
        // The new button has to be visible for a while first, or it would itself count as just
        // opened.
        game.Run(0.3);
        Tap(0, 0);
        Tap(0, 0);
        Assert.Equal((3, 1), (bought, clicks));
    }

    /// <summary>The button changes its action with every tap, such as an upgrade whose price rises.</summary>
    [Theory]
    [InlineData(0.32, 10)]
    [InlineData(0.16, 9)]
    public void Only_the_second_of_many_quick_taps_on_a_changing_button_is_ignored(double pause, int expected)
    {
        using var _ = game;
        var raised = 0;
        var raise = AddControl<Button>(canvas, 0, 0, 200, 200);
        // With pauses of 0.16 seconds the second tap is ignored, but the third and all later ones
        // count, although each counted tap calls IgnoreSecondTap again. That makes 9 of 10. Pauses
        // of 0.32 seconds are long enough for every tap to count.
        raise.AddListener(() =>
        {
            raised++;
            raise.IgnoreSecondTap();
        });
        game.Frame();
        for (var tap = 0; tap < 10; tap++)
        {
            Tap(0, 0);
            game.Run(pause);
        }
        Assert.Equal(expected, raised);
    }

    [Fact]
    public void Extra_tap_on_a_close_button_closes_the_next_window_but_opens_nothing()
    {
        using var _ = game;
        var opened = 0;
        AddControl<Button>(canvas, 0, 0, 200, 200).AddListener(() => opened++);
        Button[] closeButtons = [AddControl<Button>(canvas, 0, 0, 60, 60), AddControl<Button>(canvas, 0, 0, 60, 60)];
        foreach (var closeButton in closeButtons)
        {
            closeButton.IsCloseButton = true;
            closeButton.AddListener(() => closeButton.Node.Active = false);
        }
        game.Frame();
        // The first two taps close the windows from front to back. The third comes 0.4 seconds
        // later and would hit the large button behind them, but is ignored as one tap too many.
        for (var tap = 0; tap < 3; tap++)
        {
            Tap(0, 0);
            game.Run(0.4);
        }
        Assert.Equal((0, 0), (closeButtons.Count(static closeButton => closeButton.Node.Active), opened));
        // This point is outside the closed buttons, which reached only to 30, so the tap counts.
        // The centre works again after it, which gives 2.
        Tap(60, 0);
        game.Run(0.4);
        Tap(0, 0);
        Assert.Equal(2, opened);

        // If only one window was closed, such as an answered question, the next tap takes effect.
        closeButtons[0].Node.Active = true;
        game.Run(0.4);
        Tap(0, 0);
        game.Run(0.4);
        Tap(0, 0);
        Assert.Equal(3, opened);

        // Any button that closes its own window counts as a close button.
        var window = Node.WithRect("window");
        window.SetParent(canvas);
        // IsCloseButton isn't set here. The button hides the window around it, and that alone
        // makes the tap 0.15 seconds later have no effect on the button behind.
        AddControl<Button>(window, 0, 0, 60, 60).AddListener(() => window.Active = false);
        game.Run(0.4);
        Tap(0, 0);
        game.Run(0.15);
        Tap(0, 0);
        Assert.Equal((false, 3), (window.Active, opened));
    }

    /// <summary>The player buys something, which closes the dialog, and at once turns two pages of the list behind it.</summary>
    [Fact]
    public void Taps_elsewhere_count_right_after_a_payment_has_closed_a_view()
    {
        using var _ = game;
        var pagesTurned = 0;
        // The listener only reports closed views and hides nothing, so the button stays where it
        // is.
        AddControl<Button>(canvas, 0, 0, 100, 100).AddListener(game.App.Pointer.OnViewsClosed);
        AddControl<Button>(canvas, 300, 0, 100, 100).AddListener(() => pagesTurned++);
        game.Frame();
        // The taps at 300 come 0.25 and 0.5 seconds after the payment, and both must turn a page.
        foreach (var x in new[] { 0, 300, 300 })
        {
            Tap(x, 0);
            game.Run(0.25);
        }
        Assert.Equal(2, pagesTurned);
    }

    [Fact]
    public void Disabled_slider_can_be_a_button()
    {
        using var _ = game;
        var clicks = 0;
        // Slider and button share one node, so the disabled slider must leave the tap to the
        // button instead of blocking it.
        var bar = AddControl<Slider>(canvas, 0, 0, 400, 40);
        bar.Interactable = false;
        bar.Node.AddComponent<Button>().AddListener(() => clicks++);
        game.Frame();
        Tap(0, 0);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Small_controls_accept_taps_just_beside_them_unless_another_is_hit()
    {
        using var _ = game;
        var clicks = new List<string>();
        var bar = AddControl<Slider>(canvas, 0, 60, 200, 40);
        bar.Interactable = false;
        Cover(bar);
        AddControl<Button>(canvas, 0, 0, 40, 40).AddListener(() => clicks.Add("left"));
        AddControl<Button>(canvas, 50, 0, 40, 40).AddListener(() => clicks.Add("right"));
        var large = AddControl<Button>(canvas, 300, 0, 160, 160);
        large.AddListener(() => clicks.Add("large"));
        Cover(large);
        AddControl<Button>(large.Node, 60, 0, 40, 40).AddListener(() => clicks.Add("badge"));
        game.Frame();
        // The left button reaches from -20 to 20 on both axes. The point (-40, 30) is near enough,
        // but (-50, 0) is too far away. The points (32, 0) and (330, 0) lie inside other enabled
        // buttons, which go before a close neighbour. The point (0, 42) is on the bar, but as that
        // is disabled, the left button below gets the tap. So seven taps give six clicks.
        Tap(-40, 30);
        Tap(18, 0);
        Tap(32, 0);
        Tap(-50, 0);
        Tap(330, 0);
        Tap(360, 0);
        Tap(0, 42);
        Assert.Equal(["left", "left", "right", "large", "badge", "left"], clicks);

        // The picture is a child of the same size, so a tap on it hits a node other than the
        // control's own.
        static void Cover(Control control)
        {
            var picture = Node.WithRect("picture");
            picture.SetParent(control);
            picture.Rect!.SizeDelta = control.Node.Rect!.SizeDelta;
            picture.AddComponent<Panel>();
        }
    }

    [Fact]
    public void Press_that_leaves_the_button_clicks_only_if_it_returns()
    {
        using var _ = game;
        var clicks = 0;
        var button = AddControl<Button>(canvas, 0, 0, 200, 200);
        button.AddListener(() => clicks++);
        game.Frame();
        // Both rounds leave the button. The first ends outside it, the second returns to 60, which
        // is inside its edge at 100.
        foreach (var (end, expected) in new[] { (300, 0), (60, 1) })
        {
            MoveTo(0, 0);
            game.App.Input.Press();
            game.Frame();
            Assert.True(button.IsPressed);
            MoveTo(300, 0);
            Assert.False(button.IsPressed);
            MoveTo(end, 0);
            game.App.Input.Release();
            game.Frame();
            Assert.Equal(expected, clicks);
        }
    }

    [Fact]
    public void Press_that_scrolls_a_list_does_not_click_its_rows()
    {
        using var _ = game;
        var clicks = 0;
        var list = AddControl<ScrollView>(canvas, 0, 0, 400, 600);
        list.Node.AddComponent<ClipToRect>();
        var content = Node.WithRect("content");
        content.SetParent(list);
        content.AddComponent<StackLayout>().IsVertical = true;
        list.Content = content.Rect;
        for (var i = 0; i < 10; i++)
        {
            var row = AddControl<Button>(content, 0, 0, 0, 0);
            row.Node.Rect!.Height = 200;
            row.AddListener(() => clicks++);
        }
        var positions = new List<float>();
        list.AddListener(positions.Add);
        game.Frame();
        game.Frame();
        // The listener is told once about the first position, where 1 is the top of the list and 0
        // the bottom.
        Assert.Equal([1f], positions);

        MoveTo(0, 0);
        game.App.Input.Press();
        game.Frame();
        // Small steps with a frame each make this a drag with a speed, so the list can run on
        // after the release.
        for (var y = 20; y <= 300; y += 20)
            MoveTo(0, y);
        Assert.Equal(300, list.Offset, 1f);
        game.App.Input.Release();
        game.Run(0.1);
        Assert.True(list.Offset > 300, "runs on after the flick");
        // This tap only stops the moving list. It clicks no row, and the offset stays the same for
        // the next three seconds.
        Tap(0, 0);
        var stoppedOffset = list.Offset;
        game.Run(3);
        Assert.Equal((0, stoppedOffset), (clicks, list.Offset));
        Assert.Equal(list.VerticalPosition, positions[^1]);

        list.VerticalPosition = 0;
        // Ten rows of 200 in a list 600 high leave 1400 to scroll. With one row hidden only 1200
        // are left, and the list has to come back to that by itself.
        Assert.Equal(10 * 200 - 600, list.Offset);
        content.Children[0].Active = false;
        content.Rect!.Rebuild();
        game.Run(2);
        Assert.Equal(9 * 200 - 600, list.Offset);

        Tap(0, 0);
        Assert.Equal(1, clicks);
        // The list ends at 300. Rows continue above that edge but are clipped there, so they must
        // not be clicked.
        Tap(0, 310);
        Assert.Equal(1, clicks);
    }
}
