/*
 * Creates 30,000 notices within one frame and checks that the number on screen and the number of
 * nodes stay bounded while the newest text wins. The test class is itself the headless app, so
 * Run, Scene and Toast are called directly.
 */
using Lantern.Rules.Data.Enums;

namespace Lantern.Tests.Foundation;

public sealed class NoticeBurstTests : HeadlessApp
{
    /// <summary>Number of notices created at once.</summary>
    const int Burst = 30_000;

    [Fact]
    public void Many_gains_at_once_show_12_notices_and_end_with_the_newest()
    {
        for (var i = 1; i <= Burst; i++)
            ObtainDialog.GetInstance().Create($"+{i}", null, ObtainType.None);
        Assert.Equal(12, Shown.Count);
        Run(1.6);
        // The newest gain must be the last text after 1.6 seconds, and after 3.2 seconds nothing
        // may be left.
        Assert.Equal($"+{Burst}", Shown[^1]);
        Run(1.6);
        Assert.Empty(Shown);
    }

    /// <summary>The replaced notices must not leave nodes in the scene.</summary>
    [Fact]
    public void Only_the_newest_of_many_notices_is_shown()
    {
        Toast("first");
        var nodes = Count(Scene);
        for (var i = 1; i <= Burst; i++)
            Toast($"notice {i}");
        Assert.Equal([$"notice {Burst}"], Shown);
        Assert.Equal(nodes, Count(Scene));
        Run(2.1);
        Assert.Empty(Shown);
    }

    List<string> Shown => [.. Scene.Texts()];

    /// <summary>
    /// Counts the node itself and all its descendants: a node with two childless children gives 3.
    /// </summary>
    static int Count(Node node) => 1 + node.Children.Sum(Count);
}
