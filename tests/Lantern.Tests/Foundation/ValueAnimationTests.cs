namespace Lantern.Tests.Foundation;

public class ValueAnimationTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly ValueAnimationSupport support = ValueAnimationSupport.GetInstance();
    readonly List<float> got = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Value_changes_from_start_to_end_in_even_steps()
    {
        support.Value2Value(10, 0, 0.5f, 3, got.Add, "countdown");
        Assert.Equal([10], got);
        game.Run(3.1);
        Assert.Equal(["10", "8.33", "6.67", "5", "3.33", "1.67", "0"], got.Select(value => $"{value:0.##}"));
        got.Clear();
        support.Value2Value(1, 2, 0.5f, 0, got.Add);
        Assert.Equal([2], got);
    }

    [Theory]
    [InlineData(0.05f, 6)]
    [InlineData(0.3f, 31)]
    public void Short_animations_report_the_gain_of_each_step(float during, int steps)
    {
        support.IntermissionCallBack(0, during, during, (_, gain) => got.Add(gain));
        game.Run(1);
        Assert.Equal(steps, got.Count(gain => gain > 0));
        Assert.Equal(0, got[^1]);
    }

    [Fact]
    public void Newest_delayed_call_with_a_tag_replaces_the_older_one()
    {
        support.DelayCall(0.1f, () => got.Add(1), "toast");
        game.Run(0.06);
        support.DelayCall(0.1f, () => support.DelayCall(0.1f, () => got.Add(3), "toast"), "toast");
        game.Run(0.16);
        Assert.Empty(got);
        game.Run(0.08);
        Assert.Equal([3], got);

        support.WaitExecute(0.1f, () => got.Add(4), "toast");
        support.StopExecute("toast");
        game.Run(0.2);
        Assert.Equal([3], got);
    }

    [Fact]
    public void Animation_ends_if_its_first_step_starts_another_with_its_tag()
    {
        support.Value2Value(1, 0, 0.1f, 0.5f, value =>
        {
            got.Add(value);
            support.DelayCall(0.2f, () => got.Add(9), "tag");
        }, "tag");
        game.Run(1);
        Assert.Equal([1, 9], got);
    }

    [Fact]
    public void Call_can_wait_for_a_number_of_frames()
    {
        support.RunNextFrame(() => got.Add(0), 0);
        support.RunNextFrame(() => got.Add(2), 2);
        support.RunNextFrame(() => got.Add(1));
        Assert.Equal([0], got);
        game.Frame();
        Assert.Equal([0, 1], got);
        game.Frame();
        Assert.Equal([0, 1, 2], got);
    }

    [Fact]
    public void Timer_counts_down_until_it_is_cancelled()
    {
        support.CreateTimer(3, () => got.Add(-1), got.Add, 1);
        game.Run(3.1);
        Assert.Equal([3, 2, 1, -1], got);
        var timer = support.CreateTimer(3, () => got.Add(-1), got.Add, 1, isRealTime: true);
        timer.Cancel();
        game.Run(4);
        Assert.Equal([3, 2, 1, -1, 3], got);
    }
}
