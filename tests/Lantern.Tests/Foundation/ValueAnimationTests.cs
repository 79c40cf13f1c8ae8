namespace Lantern.Tests.Foundation;

public class ValueAnimationTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly ValueAnimationSupport support = ValueAnimationSupport.GetInstance();
    readonly List<float> got = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_value_runs_from_start_to_end_in_even_steps()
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
    public void Short_steps_hand_over_their_gain(float during, int steps)
    {
        support.IntermissionCallBack(0, during, during, (_, gain) => got.Add(gain));
        game.Run(1);
        Assert.Equal(steps, got.Count(gain => gain > 0));
        Assert.Equal(0, got[^1]);
    }

    [Fact]
    public void The_newest_call_under_a_tag_wins()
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
    public void A_tag_taken_over_during_the_first_step_belongs_to_the_newer_one()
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
    public void A_call_can_wait_for_ends_of_frames()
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
    public void A_timer_counts_down_until_cancelled()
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
