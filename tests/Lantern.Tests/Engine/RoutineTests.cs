/*
 * Checks when routines and posted work run relative to the frames of a headless app. Each test
 * starts its work, steps time itself with Frame or Run, and then reads a log or counter that the
 * work filled. Nothing moves on between those calls, so the order of starting, stepping and
 * asserting decides the outcome.
 */
namespace Lantern.Tests.Engine;

public class RoutineTests
{
    sealed class Host : Component;

    [Fact]
    public void Routine_runs_up_to_its_first_wait_inside_the_starting_call()
    {
        using var game = new HeadlessApp();
        var log = new List<string>();
        IEnumerator<Wait> Steps()
        {
            log.Add("begun");
            yield return Wait.Seconds(0.1f);
            log.Add("waited");
            yield return Wait.EndOfFrame;
            log.Add("drawn");
        }
        game.App.Routines.Start(Steps());
        Assert.Equal(["begun"], log);
        // 0.08 s is short of the 0.1 s wait, so the log must not grow yet. The next 0.02 s
        // complete it, and the end-of-frame wait that follows finishes within that same Run.
        game.Run(0.08);
        Assert.Equal(["begun"], log);
        game.Run(0.02);
        Assert.Equal(["begun", "waited", "drawn"], log);
    }

    [Fact]
    public void Hiding_the_host_ends_its_routines_even_from_another_routine()
    {
        using var game = new HeadlessApp();
        var host = game.Scene.Add<Host>();
        var log = new List<string>();
        IEnumerator<Wait> Steps(string name, Action then)
        {
            yield return Wait.Frame;
            log.Add(name);
            then();
        }
        // Started before the hosted routine, so it also resumes first and hides the host in the
        // frame in which the other one is due.
        game.App.Routines.Start(Steps("first", () => host.Node.Active = false));
        host.StartRoutine(Steps("hosted", () => { }));
        game.Frame();
        game.Frame();
        Assert.Equal(["first"], log);
    }

    [Fact]
    public void Routine_that_hides_its_host_at_once_does_not_continue()
    {
        using var game = new HeadlessApp();
        var host = game.Scene.Add<Host>();
        var log = new List<string>();
        IEnumerator<Wait> Steps()
        {
            host.Node.Active = false;
            yield return Wait.Frame;
            log.Add("went on");
        }
        host.StartRoutine(Steps());
        game.Frame();
        Assert.Empty(log);
    }

    [Fact]
    public void Work_that_posts_itself_again_runs_once_per_frame()
    {
        using var game = new HeadlessApp();
        var runs = 0;
        void Work()
        {
            runs++;
            game.App.MainThread.Post(Work);
        }
        // Work posted while Work runs has to wait for the next frame: two frames give two runs.
        // Handling it in the same frame would never come to an end.
        game.App.MainThread.Post(Work);
        game.Frame();
        game.Frame();
        Assert.Equal(2, runs);
    }

    [Fact]
    public async Task Code_after_an_await_continues_on_the_main_thread()
    {
        using var game = new HeadlessApp();
        var thread = Environment.CurrentManagedThreadId;
        // With this option SetResult doesn't run the continuation inline on the setter thread, so
        // resuming on the right thread depends on the app.
        var source = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        var resumedOn = 0;
        async Task Wait()
        {
            await source.Task;
            resumedOn = Environment.CurrentManagedThreadId;
        }
        var waiting = Wait();
        var setter = new Thread(source.SetResult);
        setter.Start();
        setter.Join();
        // The continuation needs frames to run, so the condition itself steps the app; the time
        // limit only keeps a failure from hanging.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            game.Frame();
            return waiting.IsCompleted;
        }, TimeSpan.FromMinutes(2)));
        Assert.Equal(thread, resumedOn);
        await waiting;
    }
}
