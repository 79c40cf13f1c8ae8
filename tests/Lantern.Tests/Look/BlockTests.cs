/*
 * Builds small views in an app without a screen, drives them with frames, simulated time and
 * pointer input, and checks the resulting texts, sizes, colours and callbacks. A view has to be
 * added to a canvas, and in most cases a frame has to run, before its layout can be measured or
 * tapped. Longer runs let fades, button pauses and repeats take effect. The language and the
 * values of RoleInGame are reached through global instances, so some tests change state that
 * outlives a single view.
 */
using System.Numerics;
using Lantern.Game.Foundation.Values;
using Lantern.Game.Role;
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Look;

public class BlockTests
{
    [Fact]
    public void Texts_follow_the_language_until_the_view_replaces_them()
    {
        using var game = new HeadlessApp();
        Label kept, replaced, unopened;
        game.Scene.Add(Row(kept = Text("确定"), replaced = Text("确定")));
        // A popup that hasn't been opened must follow the language as well.
        Popup.Of(unopened = Text("确定"));
        // Setting a text by hand detaches the label from translation, so the 3 survives the change
        // of language.
        replaced.Text = "3";
        LanguageManager.GetInstance().SetLanguageType(LanguageType.EN);
        Assert.Equal(("OK", "OK"), (kept.Text, unopened.Text));
        Assert.Equal("3", replaced.Text);
        Assert.Equal("OK", Text("确定").Text);
        LanguageManager.GetInstance().SetLanguageType(LanguageType.CN);
        Assert.Equal("确定", kept.Text);
    }

    [Theory]
    [InlineData(3, 300)]
    [InlineData(40, null)]
    public void Window_is_as_high_as_its_list_but_never_higher_than_the_screen(int rows, int? listHeight)
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        ScrollView list;
        Button ok;
        // Rows of 100 without spacing make the content exactly rows * 100 high, so three rows need
        // 300.
        var window = Window("列表", list = Scroll(Column(Rows(rows)).Spacing(0)), Row(ok = PrimaryButton("确定")));
        canvas.Add(window);
        game.Frame();

        // A null height compares the list with itself. For 40 rows the range and the limits of the
        // frame do the checking.
        Assert.Equal(listHeight ?? list.Node.Rect!.Size.Y, list.Node.Rect!.Size.Y);
        // The range is the part of the content that doesn't fit: 300 - 300 = 0 for three rows.
        Assert.Equal(rows * 100 - list.Node.Rect.Size.Y, list.Range);
        Assert.InRange(window.Frame.Size.Y, 300, canvas.Rect!.Size.Y);
        // Both points are converted to world coordinates because the button and the frame have
        // different parents. Y grows upwards, so Min is the lower edge.
        var lowest = Vector2.Transform(ok.Node.Rect!.Min, ok.Node.World).Y;
        Assert.True(lowest > Vector2.Transform(window.Frame.Min, window.Frame.Node.World).Y, "the button lies inside the frame");
    }

    [Fact]
    public void Close_button_hides_the_view_of_its_window()
    {
        using var game = new HeadlessApp();
        game.Scene.Add<Canvas>();
        var view = game.Scene.Children[0].Add<ClosableView>();
        game.Frame();
        view.Frame.CloseButton.Click();
        Assert.False(view.Node.Active);
    }

    [Fact]
    public void Screen_stays_dark_while_a_window_replaces_another()
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        var first = canvas.Add<ClosableView>();
        // The first window starts fully transparent and fades in.
        Assert.Equal(0, first.Frame.GetComponent<Panel>()!.Color.A);
        game.Run(1);
        first.Hide();
        // The next window opens directly after the first was hidden, so it starts opaque. A second
        // fade would let the scene behind flash up.
        Assert.Equal(1, canvas.Add<ClosableView>().Frame.GetComponent<Panel>()!.Color.A);
    }

    [Fact]
    public void Held_button_repeats_until_it_is_released_or_disabled()
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        var clicks = 0;
        Button button = null!;
        // The callback disables its own button with the twentieth click, as 20 < 20 is false.
        canvas.Add((button = Button("+", () => button.Interactable = ++clicks < 20)).Repeating().Stretch());
        game.Frame();
        game.App.Input.MovePointer(new Vector2(200, 200));
        game.App.Input.Press();
        // Holding has no effect at first, so that a normal tap doesn't repeat. The clicks begin at
        // some point in the following 0.7 seconds.
        game.Run(0.3);
        Assert.Equal(0, clicks);
        game.Run(0.7);
        Assert.InRange(clicks, 5, 15);
        game.Run(5);
        Assert.Equal(20, clicks);
        // The pointer is still down when the button becomes usable again. Neither that nor the
        // release may add a click.
        button.Interactable = true;
        game.App.Input.Release();
        game.Run(1);
        Assert.Equal(20, clicks);
    }

    /// <summary>A disabled button can still be held, for example to read its details.</summary>
    [Theory]
    [InlineData(0.2, true, "tapped")]
    [InlineData(0.6, true, "held")]
    [InlineData(0.6, false, "held")]
    public void A_button_is_either_tapped_or_held(double seconds, bool isUsable, string expected)
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        var log = "";
        // Both callbacks write to the same log, so a button that reacted to the tap and to the
        // hold would leave both words and fail.
        var button = Button("+", () => log += "tapped").OnLongPress(() => log += "held");
        button.Interactable = isUsable;
        canvas.Add(button.Stretch());
        game.Frame();
        game.App.Input.MovePointer(new Vector2(200, 200));
        game.App.Input.Press();
        game.Run(seconds);
        game.App.Input.Release();
        game.Run(1);
        Assert.Equal(expected, log);
    }

    /// <summary>The number of pages isn't known. If a page after the last one is requested, a server sends the last page again.</summary>
    [Fact]
    public void Next_button_is_disabled_when_the_last_page_has_been_found()
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        var requested = new List<int>();
        // The field only reports the wanted page. What it shows changes when Show delivers the
        // answer.
        var field = PageField(requested.Add);
        canvas.Add(field.Pin(0, 1));
        field.Show(0, count: 20);
        var forward = canvas.Shown<Button>().Last();
        forward.Click();
        // A second tap right after the first is ignored, so only page 1 is requested. After a
        // pause of 0.3 seconds taps count again.
        forward.Click();
        Assert.Equal([1], requested);
        field.Show(1, count: 20);
        game.Run(0.3);
        forward.Click();
        Assert.Equal([1, 2], requested);
        // Tapped again before the answer has arrived.
        game.Run(0.3);
        forward.Click();
        Assert.Equal([1, 2, 3], requested);
        // Page 3 was requested, but page 1 came back. That identifies it as the last page, so the
        // button is disabled while the field stays visible.
        field.Show(1, count: 20);
        game.Run(0.3);
        Assert.Equal((true, false), (field.Node.Active, forward.Interactable));
    }

    /// <summary>The server may answer with the page that is already shown. The next tap then counts from there.</summary>
    [Theory]
    [InlineData(false, "2 3 3 2")]
    [InlineData(true, "2 3 4 2")]
    public void Quick_taps_on_the_next_button_count_from_the_requested_page(bool allowsBeyondEnds, string expected)
    {
        using var game = new HeadlessApp();
        var list = new PagedList<int>(new([]));
        var requested = new List<int>();
        var pager = Pager(requested.Add).Shows(list);
        game.Scene.Add<Canvas>().Node.Add(allowsBeyondEnds ? pager.AllowBeyondEnds() : pager);
        // The list is on page 1 of 3. Three taps without an answer ask for 2, 3 and then 3 again,
        // or 4 if the pager may go beyond the end.
        list.Reset([], 1, 3);
        var forward = pager.Node.Shown<Button>().Last();
        forward.Click();
        forward.Click();
        forward.Click();
        // The answer is page 1 once more, so the next tap asks for 2 instead of continuing from
        // the last request.
        list.Reset([], 1, 3);
        forward.Click();
        Assert.Equal(expected, string.Join(' ', requested));
    }

    /// <summary>Some servers have shorter pages, so the button also works on a page that seems to be the last one.</summary>
    [Theory]
    [InlineData(7, false)]
    [InlineData(20, true)]
    public void Next_button_is_highlighted_only_if_the_page_is_full(int count, bool isHighlighted)
    {
        using var game = new HeadlessApp();
        var requested = new List<int>();
        var field = PageField(requested.Add);
        game.Scene.Add<Canvas>().Node.Add(field);
        field.Show(0, count);
        game.Run(0.2);
        var forward = field.Node.Shown<Button>().Last();
        // Full white is the highlight. A page with 7 entries dims the button, but the click below
        // still requests the next page.
        Assert.Equal(isHighlighted, forward.Node.Children[0].Pose.Tint == Color.White);
        forward.Click();
        Assert.Equal([1], requested);
    }

    [Fact]
    public void Going_to_another_page_scrolls_the_list_to_the_top()
    {
        using var game = new HeadlessApp();
        // The content is much higher than the window, so there is something to scroll.
        var (list, pager, field) = (Scroll(Layer().Height(5000)), Pager(static _ => { }), PageField(static _ => { }));
        game.Scene.Add<Canvas>().Node.Add(Window("", list, Row(pager, field)));
        pager.Show(1, 9);
        field.Show(0, count: 20);
        foreach (var control in (Component[])[pager, field])
        {
            game.Run(0.2);
            // Position 0 is the bottom of the list and 1 the top.
            list.VerticalPosition = 0;
            control.Node.Shown<Button>().Last().Click();
            Assert.Equal(1, list.VerticalPosition);
        }
    }

    [Fact]
    public void Unknown_values_and_lists_are_shown_as_loading()
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        var (gems, friends) = (RoleInGame.Value(0), RoleInGame.List<string>());
        var clicks = 0;
        canvas.Add(Column(Text().Shows(gems, static gems => $"{gems}"), Rows<string, FriendRow>(Column()).Shows(friends)).Pin(0, 1));
        canvas.Add(Column(Button("+", () => clicks++).GrowY()).Awaits(gems).Stretch());
        game.Frame();
        // The label shows dots for the unknown number, and the list has no rows yet.
        Assert.Equal(["…", "+"], canvas.Texts());
        // One lantern stands for the list and one for the block that awaits the number. That block
        // also swallows the tap below.
        Assert.Equal(2, canvas.Shown<SwayingLantern>().Count());
        game.Tap(500, 1200);
        Assert.Equal(0, clicks);

        // The number becomes known although it equals the initial 0, so being unknown can't be
        // derived from the value itself.
        gems.Value = 0;
        friends.Reset(["青松"]);
        game.Frame();
        Assert.Equal(["0", "青松", "+"], canvas.Texts());
        Assert.Empty(canvas.Shown<SwayingLantern>());
        game.Tap(500, 1200);
        Assert.Equal(1, clicks);

        // Leaving makes the values unknown again, and the views return to their loading state.
        RoleInGame.GetInstance().Leave();
        game.Frame();
        Assert.Equal(["…", "+"], canvas.Texts());
    }

    [Fact]
    public void Disabled_button_stays_dark_when_the_value_that_its_block_awaits_changes()
    {
        using var game = new HeadlessApp();
        Node canvas = game.Scene.Add<Canvas>();
        var gems = RoleInGame.Value(0);
        var button = Button("+", static () => { });
        canvas.Add(Column(button).Awaits(gems).Stretch());
        gems.Value = 1;
        // The awaited number is already known, so the dark pose comes from the disabled button
        // alone.
        button.Interactable = false;
        game.Run(0.2);
        var pose = button.Node.Pose;
        Assert.NotEqual(Pose.Rest, pose);
        // A block that reacts to a new value must not reset the pose of a button that was disabled
        // for another reason. The same holds below when the value becomes unknown and known again.
        gems.Value = 2;
        Assert.Equal(pose, button.Node.Pose);
        RoleInGame.GetInstance().Leave();
        gems.Value = 3;
        Assert.Equal(pose, button.Node.Pose);
    }

    /// <summary>
    /// Build has to run before Show, because it creates the label that Show fills.
    /// </summary>
    sealed class FriendRow : ListRow<string>
    {
        Label name = null!;

        protected override void Show(string friend) => name.Text = friend;

        protected override Node Build() => name = Text();
    }

    /// <summary>
    /// The fixed height of 100 lets the window test calculate the size of its content.
    /// </summary>
    static Node[] Rows(int count) => [.. Enumerable.Range(0, count).Select(_ => Layer().Height(100).Node)];

    /// <summary>
    /// The smallest view with a closable window. Frame is set by Build, and Hide switches off the
    /// node of the whole view, not just the frame.
    /// </summary>
    sealed class ClosableView : Component, IClosable
    {
        public WindowRoot Frame { get; private set; } = null!;

        public void Hide() => Node.Active = false;

        protected override Node Build() => Frame = Window("提示", Text("确定"));
    }
}
