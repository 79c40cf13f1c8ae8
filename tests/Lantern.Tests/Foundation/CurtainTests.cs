/*
 * Checks the curtain that closes, runs a callback while the scene is hidden, and opens again.
 * StartAnimation can be called at any moment: it replaces the waiting callback and closes the
 * curtain from its present position. The first child of its node is active as long as the curtain
 * is in use.
 */
namespace Lantern.Tests.Foundation;

public class CurtainTests : IDisposable
{
    readonly HeadlessApp game = new();
    readonly UiSwitchScene curtain = UiSwitchScene.GetInstance();
    readonly List<string> calls = [];

    public void Dispose() => game.Dispose();

    [Fact]
    public void Only_the_newest_callback_runs_behind_the_closed_curtain()
    {
        curtain.StartAnimation(() => calls.Add("first"));
        game.Run(0.1);
        curtain.StartAnimation(() => calls.Add("second"));
        // 0.3 s after the first start but 0.2 s after the second, so the second call has restarted
        // the closing.
        game.Run(0.2);
        Assert.Empty(calls);
        game.Run(0.2);
        Assert.Equal(["second"], calls);
        Assert.True(curtain.Node.Children[0].Active);
        game.Run(1);
        Assert.Equal(["second"], calls);
        Assert.False(curtain.Node.Children[0].Active);
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(0.5)]
    [InlineData(0.8)]
    public void Moving_curtain_closes_again_from_where_it_is(double seconds)
    {
        curtain.StartAnimation(null);
        game.Run(seconds);
        var width = Width();
        curtain.StartAnimation(null);
        // No time has passed since the restart, so a curtain that jumped to open or closed would
        // show here.
        Assert.Equal(width, Width(), 0.01f);
        game.Run(0.3);
        Assert.Equal(1, Width());

        float Width() => curtain.Node.Find("Left")!.Pose.Scale.X;
    }

    [Fact]
    public void Hidden_curtain_drops_its_callback_and_can_close_again()
    {
        curtain.StartAnimation(() => calls.Add("lost"));
        game.Run(0.1);
        // Hiding drops the waiting callback for good, yet the next start has to work normally.
        curtain.ForceHide();
        game.Run(1);
        Assert.Empty(calls);
        // A failing callback is reported once, and the curtain must still open, or the player
        // would be stuck behind it.
        curtain.StartAnimation(() => throw new InvalidOperationException("failed"));
        game.ExpectsErrors = true;
        game.Run(1.2);
        Assert.Single(game.Errors);
        Assert.False(curtain.Node.Children[0].Active);
    }

    [Theory]
    [InlineData(1920, 940)]
    [InlineData(2400, 1175)]
    public void Curtain_covers_the_stage(int screenHeight, float expectedHeight)
    {
        game.App.Screen.Resize(1080, screenHeight);
        game.Frame();
        Assert.Equal(expectedHeight, curtain.Node.Rect!.Size.Y, 0.5f);
    }
}
