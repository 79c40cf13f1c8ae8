/*
 * Checks how tweens started on a view advance, finish and replace each other, and how a pose
 * affects drawing. Tween calls its callback with progress from 0 to 1 as the tests step the app,
 * and hiding the view's node completes whatever is running.
 */
using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Tests.Engine;

public class TweenTests
{
    sealed class View : Component
    {
        protected override Node Build() => Node.WithRect(nameof(View));
    }

    [Fact]
    public void Tween_starts_inside_the_call_and_ends_at_exactly_1()
    {
        using var game = new HeadlessApp();
        var steps = new List<float>();
        game.Scene.Add<View>().Tween(0.05f, steps.Add, Ease.Linear);
        game.Run(0.1);
        // The steps show frames of 0.02 s: 0.02 / 0.05 = 0.4, then 0.8, and the third would be 1.2
        // but is capped at 1. No call follows although Run goes on.
        Assert.Equal([0, 0.4f, 0.8f, 1], steps, (a, b) => Math.Abs(a - b) < 1e-4f);
        Assert.Equal(1, steps[^1]);
    }

    [Fact]
    public void Hiding_a_view_finishes_its_tweens()
    {
        using var game = new HeadlessApp();
        var view = game.Scene.Add<View>();
        var value = 0f;
        view.PlayOpening();
        view.Tween(1, t => value = t);
        game.Frame();
        Assert.NotEqual(Pose.Rest, view.Node.Pose);
        view.Node.Active = false;
        Assert.Equal((1, Pose.Rest), (value, view.Node.Pose));

        // On a hidden view the tween jumps to its end within the call, giving 1 * 2.
        view.Tween(1, t => value = t * 2);
        Assert.Equal(2, value);
    }

    [Fact]
    public void Tween_replaces_a_running_one_of_the_same_name()
    {
        using var game = new HeadlessApp();
        var view = game.Scene.Add<View>();
        var shown = 0f;
        view.Tween(0.1f, t => shown = t * 10, key: "count");
        game.Frame(0.04);
        view.Tween(0.1f, t => shown = 10 + t, key: "count");
        game.Run(0.2);
        Assert.Equal(11, shown);
    }

    [Fact]
    public void Pose_shifts_the_drawn_node_but_not_its_layout()
    {
        using var game = new HeadlessApp();
        var view = game.Scene.Add<Canvas>().Node.Add<View>();
        view.Node.Rect!.Position = new Vector2(100, 0);
        view.Node.Scale = new Vector2(-1, 1);
        view.Node.Pose = Pose.Rest with { Shift = new Vector2(30, 5) };
        game.Frame();
        Assert.Equal(new Vector3(100, 0, 0), view.Node.LocalPosition);
        Assert.Equal(new Vector3(100, 0, 0), view.Node.Position);
        // The node's scale applies to the shift: 100 + 30 * -1 = 70, while y stays 5.
        Assert.Equal(new Vector2(70, 5), view.Node.World.Translation);
    }
}
