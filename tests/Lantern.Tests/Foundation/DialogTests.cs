using Lantern.Engine.Drawing;
using Lantern.Game.Foundation.Screens;

namespace Lantern.Tests.Foundation;

public class DialogTests : IDisposable
{
    readonly HeadlessApp game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_dialog_is_set_up_once_and_comes_to_the_front_when_shown()
    {
        var first = First.GetInstance();
        Second.GetInstance().Show();
        Assert.False(first.IsShown);
        first.Show();
        game.Frame();
        Assert.Equal("AwakeInit StartInit", first.Log);
        Assert.True(first.IsShown);
        Assert.Equal(1, first.Node.SiblingIndex);
        Second.GetInstance().Show();
        Assert.Equal(1, first.Node.SiblingIndex);
        first.Hide();
        game.Frame();
        Assert.False(first.IsShown);
        Assert.Same(first, First.GetInstance());
    }

    [Fact]
    public void The_game_starts_with_every_dialog_ready_and_none_open()
    {
        GameStart.StartGame();
        game.Frame();
        var dialogs = UiRoot.GetInstance().Dialogs.Children;
        Assert.Contains(ConfirmDialog.GetInstance().Node, dialogs);
        Assert.Contains(TextChooseDialog.GetInstance().Node, dialogs);
        Assert.All(dialogs, dialog => Assert.False(dialog.Active));
        Assert.NotNull(Camera.Main);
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
        home.Show();
        panels.Get<BagPanel>().Node.Destroy();
        home.Show();
        Assert.Equal(1, panels.GetOpenedPanelNumber());
        home.Hide();
        Assert.Equal(0, panels.GetOpenedPanelNumber());
    }

    sealed class First : BaseDialog<First>
    {
        public string Log = "";

        protected override void AwakeInit() => Log += "AwakeInit";
        protected override void StartInit() => Log += " StartInit";
    }

    sealed class Second : BaseDialog<Second>
    {
        public Second() => keepCurrentDeep = true;
    }

    sealed class HomePanel : BasePanel;

    sealed class BagPanel : BasePanel;
}
