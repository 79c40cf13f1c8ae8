/*
 * Drives the timed helpers of ValueAnimationSupport with a clock that moves only when a test calls
 * Run or Frame, which makes the outcome of each step predictable. Callbacks append to a shared
 * list, and its order and length show what ran and when. The test framework creates a new instance
 * for each test, so the list starts empty.
 */
namespace Lantern.Tests.Foundation;

public class ValueAnimationTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly ValueAnimationSupport support = ValueAnimationSupport.GetInstance();
    readonly List<float> values = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Value_changes_from_start_to_end_in_even_steps()
    {
        // Six steps of 0.5 s fit into 3 s, so each one subtracts 10 / 6 = 1.67, and the start
        // value is reported before any time passes.
        support.Value2Value(10, 0, 0.5f, 3, values.Add, "countdown");
        Assert.Equal([10], values);
        game.Run(3.1);
        Assert.Equal(["10", "8.33", "6.67", "5", "3.33", "1.67", "0"], values.Select(value => $"{value:0.##}"));
        values.Clear();
        // With a duration of zero, only the end value is reported, within the call itself.
        support.Value2Value(1, 2, 0.5f, 0, values.Add);
        Assert.Equal([2], values);
    }

    [Theory]
    [InlineData(0.05f, 6)]
    [InlineData(0.3f, 31)]
    public void Short_animations_report_the_gain_of_each_step(float seconds, int steps)
    {
        support.IntermissionCallBack(0, seconds, seconds, (_, gain) => values.Add(gain));
        game.Run(1);
        Assert.Equal(steps, values.Count(gain => gain > 0));
        // The last call reports a gain of 0, which is why the count above takes only positive
        // gains.
        Assert.Equal(0, values[^1]);
    }

    [Fact]
    public void Newest_delayed_call_with_a_tag_replaces_the_older_one()
    {
        support.DelayCall(0.1f, () => values.Add(1), "toast");
        game.Run(0.06);
        // The first call would be due at 0.1 s, but is replaced at 0.06 s. This one runs at about
        // 0.16 s and starts the inner call under its own tag, which must survive the end of the
        // outer one and run at about 0.26 s. The list is therefore empty at 0.22 s and filled at
        // 0.3 s.
        support.DelayCall(0.1f, () => support.DelayCall(0.1f, () => values.Add(3), "toast"), "toast");
        game.Run(0.16);
        Assert.Empty(values);
        game.Run(0.08);
        Assert.Equal([3], values);

        support.WaitExecute(0.1f, () => values.Add(4), "toast");
        support.StopExecute("toast");
        game.Run(0.2);
        Assert.Equal([3], values);
    }

    [Fact]
    public void Animation_ends_if_its_first_step_starts_another_with_its_tag()
    {
        support.Value2Value(1, 0, 0.1f, 0.5f, value =>
        {
            values.Add(value);
            // Taking over the tag during the first step must stop the animation. Otherwise later
            // steps would add values and restart this delay.
            support.DelayCall(0.2f, () => values.Add(9), "tag");
        }, "tag");
        game.Run(1);
        Assert.Equal([1, 9], values);
    }

    [Fact]
    public void Call_can_wait_for_a_number_of_frames()
    {
        // Zero frames means the call runs at once, and the default is one frame. The order depends
        // on the frame count and not on the order of registration.
        support.RunNextFrame(() => values.Add(0), 0);
        support.RunNextFrame(() => values.Add(2), 2);
        support.RunNextFrame(() => values.Add(1));
        Assert.Equal([0], values);
        game.Frame();
        Assert.Equal([0, 1], values);
        game.Frame();
        Assert.Equal([0, 1, 2], values);
    }

    [Fact]
    public void Timer_counts_down_until_it_is_cancelled()
    {
        support.CreateTimer(3, () => values.Add(-1), values.Add, 1);
        game.Run(3.1);
        // The end callback takes the place of a tick with 0.
        Assert.Equal([3, 2, 1, -1], values);
        var timer = support.CreateTimer(3, () => values.Add(-1), values.Add, 1, isRealTime: true);
        // The 3 was already reported inside CreateTimer, so cancelling leaves it in the list but
        // prevents later ticks and the end callback.
        timer.Cancel();
        game.Run(4);
        Assert.Equal([3, 2, 1, -1, 3], values);
    }
}
