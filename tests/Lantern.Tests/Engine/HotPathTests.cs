/*
 * Checks that a busy but unchanging scene allocates no memory per frame, since garbage collection
 * would cause stutter.
 */
using Lantern.Engine.Drawing;

namespace Lantern.Tests.Engine;

public class HotPathTests
{
    [Fact]
    public void Frames_and_fixed_steps_without_changes_allocate_nothing()
    {
        using var game = new HeadlessApp();
        game.App.Renderer = new UnseenRenderer();
        game.Scene.Add<Camera>();
        var canvas = game.Scene.Add<Canvas>();
        for (var i = 0; i < 50; i++)
        {
            canvas.Node.Add<Label>().Text = $"{i}";
            canvas.Node.Add<ScrollView>();
            game.Scene.Add<SpriteView>();
        }
        // Covers both ways to get fixed steps: callbacks registered with GameManager and, below,
        // components in the scene.
        for (var i = 0; i < 500; i++)
            GameManager.GetInstance().AddFixedStepEvent(new Ticker().FixedStep);
        for (var i = 0; i < 1000; i++)
            game.Scene.Add<Ticker>();
        // A first second lets starting, first fills and growing buffers allocate before the
        // measurement begins.
        game.Run(1);

        Assert.Equal(0, AllocatedBytes.Of(() => game.Run(1)));
    }

    sealed class Ticker : Component, IFixedStep
    {
        int count;

        public void FixedStep() => count++;
    }
}
