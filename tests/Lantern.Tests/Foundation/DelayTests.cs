using Lantern.Game.Foundation.Aliases;

namespace Lantern.Tests.Foundation;

public class DelayTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly List<object> got = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Delayed_task_runs_unless_the_app_quits()
    {
        var delay = DelayTask.GetInstance();
        delay.Start(0, () => got.Add("at once"));
        Assert.Equal(["at once"], got);
        delay.Start(100, () => got.Add("later"));
        game.Run(0.08);
        Assert.Single(got);
        game.Run(0.04);
        Assert.Equal("later", got[^1]);
        delay.Start(100, () => got.Add("too late"));
        game.App.Quit();
        game.Run(0.2);
        Assert.Equal(2, got.Count);
    }

    [Fact]
    public void Stepped_delay_reports_its_progress_and_ends_early_when_stopped()
    {
        var delay = DelayTask.GetInstance();
        delay.Start(1000, 300, passed => got.Add(passed));
        game.Run(1.3);
        Assert.Equal([0, 300, 600, 900, 1000], got);
        got.Clear();
        delay.Start(1000, 300, passed => got.Add(passed));
        game.Run(0.1);
        delay.Stop();
        game.Run(0.5);
        Assert.Equal([0, 300, 1000], got);
    }

    [Fact]
    public void Pending_refresh_drops_others_with_its_key_and_can_request_the_next()
    {
        var refresher = FastRefreshUtils.GetInstance();
        void Refresh()
        {
            got.Add("refresh");
            if (got.Count == 1)
                refresher.Refresh("list", 50, Refresh);
        }
        refresher.Refresh("list", 50, Refresh);
        refresher.Refresh("list", 50, () => got.Add("dropped"));
        game.Time.Now -= TimeSpan.FromHours(1);
        game.Run(0.2);
        Assert.Equal(["refresh", "refresh"], got);
    }

    [Fact]
    public void Calls_are_debounced_per_caller()
    {
        var debounce = MethodDebounce.GetInstance();
        Caller first = new(got, "first"), second = new(got, "second");
        debounce.Debounce(first.Redraw, 0.1f);
        game.Run(0.06);
        debounce.Debounce(second.Redraw, 0.1f);
        debounce.Debounce(first.Redraw, 0.1f);
        game.Run(0.06);
        Assert.Empty(got);
        game.Run(0.06);
        Assert.Equal(["first", "second"], got.Order());
        debounce.Debounce(first.Redraw, 0.1f);
        debounce.CancelDebounce();
        game.Run(0.2);
        Assert.Equal(2, got.Count);
    }

    [Fact]
    public void Auto_refresh_ends_when_the_view_is_hidden()
    {
        var view = new Node("view");
        view.SetParent(game.Scene);
        var refresher = AutoRefreshUtils.GetInstance();
        refresher.AddAutoRefresh(view, 1, () => got.Add("replaced"));
        refresher.AddAutoRefresh(view, 2, () => got.Add("refresh"));
        game.Run(4.1);
        Assert.Equal(["refresh", "refresh"], got);
        view.Active = false;
        game.Run(0.02);
        view.Active = true;
        game.Run(4);
        Assert.Equal(2, got.Count);
    }

    sealed class Caller(List<object> got, string name)
    {
        public void Redraw() => got.Add(name);
    }
}
