using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Tests.Engine;

public sealed class ClipPlayerTests : IDisposable
{
    static readonly AnimationClip attack = new AnimationClip(0.4f)
        .Move("Body", new PoseKey(0.2f, Ease.Linear) { Shift = new Vector2(1, 0) }, new PoseKey(0.4f))
        .At<Listener>(0.4f, listener => listener.Hear("over"))
        .At<Listener>(0.2f, listener => listener.Hear("hit"));

    static readonly AnimationClip die = new AnimationClip(0.1f).At<Listener>(0.1f, listener => listener.Node.Active = false)
        .At<Listener>(0.1f, listener => listener.Hear("after the end"));

    readonly HeadlessApp game = new();
    readonly Listener figure;
    readonly ClipPlayer player;
    readonly Node body = new("Body");

    public ClipPlayerTests()
    {
        figure = game.Scene.Add<Listener>();
        figure.Node.Add(body);
        player = figure.Node.AddComponent<ClipPlayer>();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Calls_come_once_and_in_order_however_long_the_frames_are()
    {
        player.Play(attack);
        game.Run(0.1);
        Assert.Equal("", figure.Heard);
        Assert.Equal(0.5f, body.Pose.Shift.X, 0.01f);
        game.Frame(0.25);
        game.Frame(0.25);
        Assert.Equal("hit over", figure.Heard);
        game.Run(1);
        Assert.Equal(("hit over", Pose.Rest), (figure.Heard, body.Pose));
    }

    [Fact]
    public void A_call_that_fails_does_not_cost_the_end_of_the_clip()
    {
        game.ExpectsErrors = true;
        player.Play(new AnimationClip(0.1f)
            .At<Listener>(0.1f, _ => throw new InvalidOperationException())
            .At<Listener>(0.1f, listener => listener.Hear("over")));
        game.Run(0.2);
        Assert.Equal(("over", 1), (figure.Heard, game.Errors.Count));
    }

    [Fact]
    public void A_clip_that_hides_its_object_ends_there_and_leaves_no_trace()
    {
        player.Play(attack);
        game.Run(0.1);
        player.Play(die);
        game.Run(0.2);
        figure.Node.Active = true;
        game.Run(1);
        Assert.Equal(("", Pose.Rest), (figure.Heard, body.Pose));
    }

    sealed class Listener : Component
    {
        readonly List<string> heard = [];

        public string Heard => string.Join(' ', heard);

        public void Hear(string what) => heard.Add(what);
    }
}
