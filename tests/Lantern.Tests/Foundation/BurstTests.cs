/*
 * Floods the gain notices and the toasts with 30,000 messages within one frame and checks that the
 * newest survives and that nothing stays on the scene afterwards.
 */
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Foundation;

public sealed class BurstTests : HeadlessApp
{
    /// <summary>What a server may say in one breath.</summary>
    const int Burst = 30_000;

    [Fact]
    public void A_burst_of_gains_shows_what_can_be_read_and_ends_with_the_newest()
    {
        for (var i = 1; i <= Burst; i++)
            ObtainDialog.GetInstance().Create($"+{i}", null, ObtainType.None);
        // Only 12 notices are kept at once, however many arrive.
        Assert.Equal(12, Shown.Count);
        Run(1.6);
        Assert.Equal($"+{Burst}", Shown[^1]);
        Run(1.6);
        Assert.Empty(Shown);
    }

    /// <summary>Nothing is left behind by all the others.</summary>
    [Fact]
    public void Of_a_burst_of_notices_the_newest_is_read()
    {
        Toast("first");
        // Counted after a first toast, so that nodes made once for showing toasts are included and
        // only real leftovers raise the number.
        var nodes = Count(Scene);
        for (var i = 1; i <= Burst; i++)
            Toast($"notice {i}");
        Assert.Equal([$"notice {Burst}"], Shown);
        Assert.Equal(nodes, Count(Scene));
        Run(2.1);
        Assert.Empty(Shown);
    }

    List<string> Shown => [.. Scene.Texts()];

    static int Count(Node node) => 1 + node.Children.Sum(Count);
}
