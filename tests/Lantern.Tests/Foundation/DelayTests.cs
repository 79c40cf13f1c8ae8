/*
 * Checks the helpers that run code later: plain and stepped delays, keyed refreshes, debounced
 * calls and refreshes bound to a view. Time advances only through Run, and the callbacks add to
 * the shared list of reports, whose content and length show what ran and how often. Times are
 * given in milliseconds to DelayTask and FastRefreshUtils, but in seconds to the others.
 */
using Lantern.Game.Foundation.Aliases;

namespace Lantern.Tests.Foundation;

public class DelayTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly List<object> reports = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Delayed_task_runs_unless_the_app_quits()
    {
        var delay = DelayTask.GetInstance();
        // A delay of 0 runs within the call itself, before any frame.
        delay.Start(0, () => reports.Add("at once"));
        Assert.Equal(["at once"], reports);
        delay.Start(100, () => reports.Add("later"));
        game.Run(0.08);
        Assert.Single(reports);
        game.Run(0.04);
        Assert.Equal("later", reports[^1]);
        delay.Start(100, () => reports.Add("too late"));
        game.App.Quit();
        game.Run(0.2);
        Assert.Equal(2, reports.Count);
    }

    [Fact]
    public void Stepped_delay_reports_its_progress_and_ends_early_when_stopped()
    {
        var delay = DelayTask.GetInstance();
        delay.Start(1000, 300, passed => reports.Add(passed));
        game.Run(1.3);
        // The steps of 300 don't divide 1000, so the last report comes after the remaining 100 and
        // gives the full length.
        Assert.Equal([0, 300, 600, 900, 1000], reports);
        reports.Clear();
        delay.Start(1000, 300, passed => reports.Add(passed));
        game.Run(0.1);
        delay.Stop();
        game.Run(0.5);
        // After the stop 600 and 900 are skipped, but the full length is still reported, so a
        // listener always learns of the end.
        Assert.Equal([0, 300, 1000], reports);
    }

    [Fact]
    public void Pending_refresh_drops_others_with_its_key_and_can_request_the_next()
    {
        var refresher = FastRefreshUtils.GetInstance();
        void Refresh()
        {
            reports.Add("refresh");
            // The key must be free again before the callback runs, or this request would be
            // dropped like the one below.
            if (reports.Count == 1)
                refresher.Refresh("list", 50, Refresh);
        }
        refresher.Refresh("list", 50, Refresh);
        refresher.Refresh("list", 50, () => reports.Add("dropped"));
        // Setting the clock back an hour must not hold up the refresh.
        game.Time.Now -= TimeSpan.FromHours(1);
        game.Run(0.2);
        Assert.Equal(["refresh", "refresh"], reports);
    }

    [Fact]
    public void Calls_are_debounced_per_caller()
    {
        var debounce = MethodDebounce.GetInstance();
        Caller first = new(reports, "first"), second = new(reports, "second");
        debounce.Debounce(first.Redraw, 0.1f);
        game.Run(0.06);
        debounce.Debounce(second.Redraw, 0.1f);
        // Calling again restarts the wait: 0.12 s after its first call it has still not run, since
        // only 0.06 s have passed since this one.
        debounce.Debounce(first.Redraw, 0.1f);
        game.Run(0.06);
        Assert.Empty(reports);
        game.Run(0.06);
        Assert.Equal(["first", "second"], reports.Order());
        debounce.Debounce(first.Redraw, 0.1f);
        debounce.CancelDebounce();
        game.Run(0.2);
        Assert.Equal(2, reports.Count);
    }

    [Fact]
    public void Auto_refresh_ends_when_the_view_is_hidden()
    {
        var view = new Node("view");
        view.SetParent(game.Scene);
        var refresher = AutoRefreshUtils.GetInstance();
        refresher.AddAutoRefresh(view, 1, () => reports.Add("replaced"));
        // The same view again replaces its earlier refresh. Every 2 s within 4.1 s makes two
        // reports.
        refresher.AddAutoRefresh(view, 2, () => reports.Add("refresh"));
        game.Run(4.1);
        Assert.Equal(["refresh", "refresh"], reports);
        view.Active = false;
        // One frame in hiding ends the refresh, and showing the view again doesn't bring it back.
        game.Run(0.02);
        view.Active = true;
        game.Run(4);
        Assert.Equal(2, reports.Count);
    }

    /// <summary>
    /// Two objects with the same method show that calls are kept apart by object and not by method
    /// alone.
    /// </summary>
    sealed class Caller(List<object> reports, string name)
    {
        public void Redraw() => reports.Add(name);
    }
}
