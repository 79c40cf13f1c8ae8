/*
 * Tests how dialogs and panels are created, shown, ordered, counted and hidden, with small nested
 * views that record what happens to them. Each test gets a new headless app, which must exist
 * before a view is requested because the singletons belong to it. Views are reached through their
 * own GetInstance, through PanelManager, or through the Open and View helpers, and frames are run
 * by hand where a result depends on them.
 */
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Foundation;

public class DialogTests : IDisposable
{
    readonly HeadlessApp game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Dialog_is_set_up_once_and_moves_to_the_front_when_shown()
    {
        var first = First.GetInstance();
        Second.GetInstance().Show();
        Assert.False(first.IsShown);
        first.Show();
        game.Frame();
        // The log proves the order and the count: a second SetUp or OnShow would add another word.
        Assert.Equal("SetUp OnShow", first.Log);
        Assert.True(first.IsShown);
        Assert.Equal(1, first.Node.SiblingIndex);
        // Second keeps its depth when it is shown again, so First stays in front at index 1.
        Second.GetInstance().Show();
        Assert.Equal(1, first.Node.SiblingIndex);
        first.Hide();
        game.Frame();
        Assert.False(first.IsShown);
        Assert.Same(first, First.GetInstance());
    }

    [Fact]
    public void Views_are_created_when_they_are_first_requested()
    {
        GameStart.StartGame();
        game.Frame();
        Assert.Empty(UiRoot.GetInstance().Dialogs.Children);
        Assert.NotNull(Camera.Main);
        Open<ConfirmDialog>();
        Assert.Same(ConfirmDialog.GetInstance(), View<ConfirmDialog>());
    }

    [Fact]
    public void View_that_fails_to_set_up_or_open_does_not_stay_open()
    {
        // CanSetUp is still false, so SetUp throws and no node may remain. The second attempt gets
        // through SetUp and throws in OnShow, which leaves a view that exists but is not shown.
        Assert.Throws<InvalidOperationException>(Open<Broken>);
        Assert.Empty(UiRoot.GetInstance().Dialogs.Children);
        Broken.CanSetUp = true;
        Assert.Throws<InvalidOperationException>(Open<Broken>);
        Assert.False(View<Broken>().IsShown);
    }

    [Fact]
    public void Panel_gets_frame_steps_only_while_it_is_shown()
    {
        Open<HomePanel>();
        game.Frame();
        game.Frame();
        View<HomePanel>().Hide();
        game.Frame();
        // Two frames ran while the panel was shown; the third came after Hide and must not count.
        Assert.Equal(2, View<HomePanel>().Frames);
    }

    [Fact]
    public void Open_panels_are_counted()
    {
        var panels = PanelManager.GetInstance();
        var home = panels.Get<HomePanel>();
        Assert.False(home.IsShown);
        home.Show();
        panels.Get<BagPanel>().Show();
        Assert.Equal(2, panels.GetOpenedPanelNumber());
        Assert.Same(home, panels.Get<HomePanel>());
        // Showing an open panel again must not count it twice. The bag is then destroyed without
        // being hidden, and the count still has to drop from 2 to 1.
        home.Show();
        panels.Get<BagPanel>().Node.Destroy();
        home.Show();
        Assert.Equal(1, panels.GetOpenedPanelNumber());
        home.Hide();
        Assert.Equal(0, panels.GetOpenedPanelNumber());
    }

    [Fact]
    public void Opening_a_view_or_going_to_another_page_scrolls_to_the_top()
    {
        Open<Book>();
        game.Frame();
        var book = View<Book>();
        var arrows = book.Node.Shown<Button>().ToList();
        // The buttons are picked by index, so another button in Book can shift which ones are
        // clicked.
        foreach (var change in (Action[])[Open<Book>, book.Node.Shown<Toggle>().Last().Click, arrows[1].Click, arrows[3].Click])
        {
            book.Text.VerticalPosition = 0;
            // Proves that the content can really leave the top; otherwise the 1 after the change
            // would mean nothing.
            Assert.Equal(0, book.Text.VerticalPosition);
            change();
            Assert.Equal(1, book.Text.VerticalPosition);
        }
    }

    sealed class First : BaseDialog<First>
    {
        public string Log = "";

        protected override void SetUp() => Log += "SetUp";
        protected override void OnShow() => Log += " OnShow";
    }

    sealed class Second : BaseDialog<Second>
    {
        public Second() => keepCurrentDeep = true;
    }

    sealed class Broken : BaseDialog<Broken>
    {
        /// <summary>
        /// Starts as false on each thread, which makes the first opening fail in SetUp.
        /// </summary>
        [ThreadStatic] public static bool CanSetUp;

        protected override void SetUp() => _ = CanSetUp ? 0 : throw new InvalidOperationException();
        protected override void OnShow() => throw new InvalidOperationException();
    }

    sealed class Book : BaseDialog<Book>
    {
        public ScrollView Text = null!;

        /// <summary>
        /// The 5000 high spacer makes the content taller than the window, so there is something to
        /// scroll.
        /// </summary>
        protected override Node Build() => Window("",
            Tabs(Tab("装备"), Tab("材料")), Text = Scroll(Spacer(5000)), Row(Pager(static _ => { }).AllowBeyondEnds()), PageField(static _ => { }));
    }

    sealed class HomePanel : BasePanel, IFrameStep
    {
        public int Frames;

        public FramePhase FramePhase => FramePhase.Animate;

        public void FrameStep() => Frames++;
    }

    sealed class BagPanel : BasePanel;
}
