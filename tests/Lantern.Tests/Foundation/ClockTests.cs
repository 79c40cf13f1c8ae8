/*
 * Checks the callbacks and timed jobs of GameManager, which HeadlessApp drives by passing
 * simulated time. Fixed-step callbacks run newest first and may change the list while it is being
 * run, while jobs have their own intervals. A shared list of calls records the order across one
 * test.
 */
namespace Lantern.Tests.Foundation;

public class ClockTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly GameManager clock = GameManager.GetInstance();
    readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Callbacks_run_newest_first_and_once_per_pass_despite_changes()
    {
        void Added() => calls.Add("added");
        void Oldest() => calls.Add("oldest");
        void Removed() => calls.Add("removed");
        // Changes the list during the pass: one callback is removed before its turn, this one
        // removes itself, and a new one joins that must wait for the next pass.
        void Newest()
        {
            calls.Add("newest");
            clock.RemoveFixedStepEvent(Removed);
            clock.RemoveFixedStepEvent(Newest);
            clock.AddFixedStepEvent(Added);
        }
        // Oldest is registered twice but must run once per pass, and a single removal must end it.
        foreach (var callback in new Action[] { Oldest, Removed, Oldest, Newest })
            clock.AddFixedStepEvent(callback);

        game.Run(0.02);
        Assert.Equal(["newest", "oldest"], calls);
        game.Run(0.02);
        Assert.Equal(["newest", "oldest", "added", "oldest"], calls);
        clock.RemoveFixedStepEvent(Oldest);
        game.Run(0.02);
        Assert.Equal("added", calls[^1]);
        Assert.Equal(5, calls.Count);
    }

    [Fact]
    public void Failing_callback_does_not_stop_the_others()
    {
        game.ExpectsErrors = true;
        clock.StartHeartBeat();
        clock.SetJob(ClockJob.SendHeartbeat, () => calls.Add("beat"));
        clock.SetJob(ClockJob.FillStorageBox, () => throw new InvalidOperationException("job"));
        clock.AddOneSecondUpdateEvent(() => calls.Add("second"));
        clock.AddFixedStepEvent(() => throw new InvalidOperationException("callback"));

        game.Run(61);
        // 61 seconds hold 12 beats, one every 5 seconds, despite the failing job and callback.
        Assert.Equal(12, calls.Count(text => text == "beat"));
        Assert.InRange(calls.Count(text => text == "second"), 60, 61);
        // Filtered by message, so that errors from the failing callback don't count.
        Assert.Single(game.Errors, error => error.Message == "job");
    }

    [Fact]
    public void News_are_polled_a_second_after_entering_and_the_timer_pauses_outside()
    {
        var polls = 0;
        clock.SetJob(ClockJob.RequestNews, () => polls++);
        game.Run(20);
        Assert.Equal(0, polls);
        clock.syncStatus = true;
        game.Run(1.1);
        Assert.Equal(1, polls);
        game.Run(5);
        // The timer keeps its state while outside. About 5.1 s have passed since the first poll
        // and 4.8 s more follow, which is 9.9 s and too early. The last 0.2 s complete the 10 s;
        // the 20 s outside don't count.
        clock.syncStatus = false;
        game.Run(20);
        clock.syncStatus = true;
        game.Run(4.8);
        Assert.Equal(1, polls);
        game.Run(0.2);
        Assert.Equal(2, polls);
    }

    [Fact]
    public void Running_hundreds_of_callbacks_allocates_nothing()
    {
        var counters = Enumerable.Range(0, 500).Select(_ => new Counter()).ToArray();
        foreach (var counter in counters)
            clock.AddFixedStepEvent(counter.Step);
        // Runs a few passes first, so that one-time allocations don't fall into the measured part.
        game.Run(0.1);
        var passes = counters[0].Steps;
        Assert.Equal(0, AllocatedBytes.Of(() =>
        {
            // Counted inside the measured action, so the expected number is right however often
            // the action is run.
            passes++;
            clock.FixedStep();
        }));
        Assert.All(counters, counter => Assert.Equal(passes, counter.Steps));
    }

    sealed class Counter
    {
        public int Steps;

        public void Step() => Steps++;
    }
}
