/*
 * Plays animation clips on a figure with a "Body" child and checks their events and poses. The
 * clips find the child by name and send events to the Listener on the player's own node, which
 * records the texts it receives. Tests advance time with Run or Frame and then compare the record
 * and the body's pose, which must be back at rest once a clip is over.
 */
using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Tests.Engine;

public sealed class ClipPlayerTests : IDisposable
{
    /// <summary>
    /// The events are added in reverse order of time, yet "hit" must come before "over". The body
    /// moves linearly to x 1 at 0.2 s, so it is at 0.5 after 0.1 s.
    /// </summary>
    static readonly AnimationClip attack = new AnimationClip(0.4f)
        .Move("Body", new PoseKey(0.2f, Ease.Linear) { Shift = new Vector2(1, 0) }, new PoseKey(0.4f))
        .CallAt<Listener>(0.4f, listener => listener.Receive("over"))
        .CallAt<Listener>(0.2f, listener => listener.Receive("hit"));

    /// <summary>
    /// Both events are due at the same time. The first hides the node, so the second must not be
    /// delivered.
    /// </summary>
    static readonly AnimationClip die = new AnimationClip(0.1f).CallAt<Listener>(0.1f, listener => listener.Node.Active = false)
        .CallAt<Listener>(0.1f, listener => listener.Receive("after the end"));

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
    public void Clip_events_fire_once_and_in_order_even_with_long_frames()
    {
        player.Play(attack);
        game.Run(0.1);
        Assert.Equal("", figure.Received);
        Assert.Equal(0.5f, body.Pose.Shift.X, 0.01f);
        // These two frames take the clip from 0.1 to 0.35 and then to 0.6 seconds, so each jumps
        // over one event.
        game.Frame(0.25);
        game.Frame(0.25);
        Assert.Equal("hit over", figure.Received);
        game.Run(1);
        Assert.Equal(("hit over", Pose.Rest), (figure.Received, body.Pose));
    }

    [Fact]
    public void Failing_clip_event_does_not_skip_the_next_one()
    {
        game.ExpectsErrors = true;
        player.Play(new AnimationClip(0.1f)
            .CallAt<Listener>(0.1f, _ => throw new InvalidOperationException())
            .CallAt<Listener>(0.1f, listener => listener.Receive("over")));
        game.Run(0.2);
        Assert.Equal(("over", 1), (figure.Received, game.Errors.Count));
    }

    [Fact]
    public void Clip_that_hides_its_node_stops_and_resets_the_pose()
    {
        player.Play(attack);
        game.Run(0.1);
        // Replaces the attack before its first event at 0.2 s, so "hit" is never received.
        player.Play(die);
        game.Run(0.2);
        // Showing the node again must not resume the clip or deliver the event that was left over.
        figure.Node.Active = true;
        game.Run(1);
        Assert.Equal(("", Pose.Rest), (figure.Received, body.Pose));
    }

    sealed class Listener : Component
    {
        readonly List<string> received = [];

        public string Received => string.Join(' ', received);

        public void Receive(string text) => received.Add(text);
    }
}
