/*
 * Drives an Animator through simulated frames and checks what its clips call and how they move the
 * nodes. Clips report to a Listener, which keeps the words in the order heard, while body and hat
 * show the poses. The clips and their set are static and shared, but xUnit creates the class anew
 * for each test, so the game, animator and nodes start fresh.
 */
using System.Numerics;
using Lantern.Engine.Animation;

namespace Lantern.Tests.Engine;

public sealed class AnimatorTests : IDisposable
{
    static readonly AnimationClip idle = new(1) { Loops = true };
    static readonly AnimationClip walk = new AnimationClip(0.2f) { Loops = true }.At<Listener>(0.1f, listener => listener.Hear("step"));

    /// <summary>
    /// The call at 0.4 is listed before the one at 0.2 but heard after it, so time decides and not
    /// the listing. Body shifts to 1 by 0.2 seconds and is back at 0.4, which makes 0.5 at 0.1
    /// seconds.
    /// </summary>
    static readonly AnimationClip attack = new AnimationClip(0.4f) { SpeedParameter = "AttackSpeed" }
        .Move("Body", new PoseKey(0.2f, Ease.Linear) { Shift = new Vector2(1, 0) }, new PoseKey(0.4f))
        .At<Listener>(0.4f, listener => listener.Hear("over"))
        .At<Listener>(0.2f, listener => listener.Hear("hit"));

    /// <summary>
    /// Both calls are due at the same time. The first hides the node, which must keep the second
    /// from being heard.
    /// </summary>
    static readonly AnimationClip die = new AnimationClip(0.1f).At<Listener>(0.1f, listener => listener.Node.Active = false)
        .At<Listener>(0.1f, listener => listener.Hear("after the end"));

    static readonly AnimationSet set = new AnimationSet { Rest = animator => animator.GetFloat("MoveSpeed") > 0 ? walk : idle }
        .On("Attack", attack)
        .On("Die", die)
        .On("Change", animator => new AnimationClip(0.02f).At<Listener>(0, listener => listener.Hear($"job {animator.GetInt("JobIndex")}")))
        .Over("Hurt", new AnimationClip(0.1f).Move("Hat", new PoseKey(0.05f) { Turn = 10 }, new PoseKey(0.1f)));

    readonly HeadlessApp game = new();
    readonly Listener figure;
    readonly Animator animator;
    readonly Node body = new("Body");
    readonly Node hat = new("Hat");

    public AnimatorTests()
    {
        figure = game.Scene.Add<Listener>();
        figure.Node.Add(body.Add(hat));
        animator = figure.Node.AddComponent<Animator>();
        animator.Set = set;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Calls_come_once_and_in_order_however_long_the_frames_are()
    {
        animator.SetTrigger("Attack");
        game.Run(0.1);
        Assert.Equal("", figure.Heard);
        Assert.Equal(0.5f, body.Pose.Shift.X, 0.01f);
        // The two frames go from 0.1 to 0.35 and then 0.6 seconds, jumping over the hit at 0.2 and
        // the end at 0.4.
        game.Frame(0.25);
        game.Frame(0.25);
        Assert.Equal("hit over", figure.Heard);
        game.Run(1);
        Assert.Equal(("hit over", Pose.Rest), (figure.Heard, body.Pose));
    }

    [Fact]
    public void A_parameter_sets_the_speed_and_zero_never_stops_it()
    {
        animator.SetFloat("AttackSpeed", 4);
        animator.SetTrigger("Attack");
        // At speed 4 the clip of 0.4 seconds takes only 0.1.
        game.Run(0.12);
        Assert.Equal("hit over", figure.Heard);
        animator.SetFloat("AttackSpeed", 0);
        animator.SetTrigger("Attack");
        game.Run(10);
        Assert.Equal("hit over hit over", figure.Heard);
    }

    [Fact]
    public void A_call_that_fails_does_not_cost_the_end_of_the_clip()
    {
        game.ExpectsErrors = true;
        // Both calls are due at once, so "over" is heard only if the exception of the first does
        // not stop the second.
        animator.Set = new AnimationSet().On("Attack", new AnimationClip(0.1f)
            .At<Listener>(0.1f, _ => throw new InvalidOperationException())
            .At<Listener>(0.1f, listener => listener.Hear("over")));
        animator.SetTrigger("Attack");
        game.Run(0.2);
        Assert.Equal(("over", 1), (figure.Heard, game.Errors.Count));
    }

    [Fact]
    public void Values_set_after_the_trigger_count()
    {
        animator.SetTrigger("Change");
        // The clip is built in the next frame and not by SetTrigger, so it still reads the 3.
        animator.SetInt("JobIndex", 3);
        game.Frame();
        Assert.Equal("job 3", figure.Heard);
    }

    [Fact]
    public void Being_hurt_interrupts_no_attack()
    {
        animator.SetTrigger("Attack");
        game.Run(0.1);
        animator.SetTrigger("Hurt");
        game.Run(0.04);
        Assert.NotEqual(0, hat.Pose.Turn);
        // By now 0.54 seconds have passed since the attack began, so both clips have ended.
        game.Run(0.4);
        Assert.Equal(("hit over", Pose.Rest), (figure.Heard, hat.Pose));
    }

    [Fact]
    public void A_clip_that_hides_its_object_ends_there_and_leaves_no_trace()
    {
        animator.SetTrigger("Attack");
        game.Run(0.1);
        animator.SetTrigger("Die");
        game.Run(0.2);
        // Die replaces the attack at 0.1 seconds, before its hit, and the half-shifted body must
        // return to rest.
        Assert.Equal(("", Pose.Rest), (figure.Heard, body.Pose));

        // What is set while it is hidden is answered when it comes back.
        animator.SetTrigger("Change");
        // Neither an evaluation nor a frame may use up the trigger while the node is hidden.
        animator.Evaluate(0);
        game.Frame();
        Assert.Equal("", figure.Heard);
        figure.Node.Active = true;
        animator.SetInt("JobIndex", 1);
        game.Frame();
        Assert.Equal("job 1", figure.Heard);
    }

    [Fact]
    public void At_rest_it_follows_its_parameters_and_loops()
    {
        animator.SetFloat("MoveSpeed", 1);
        game.Run(0.5);
        Assert.Equal("step step", figure.Heard);
        animator.SetFloat("MoveSpeed", 0);
        game.Run(0.5);
        Assert.Equal("step step", figure.Heard);
        animator.SetFloat("MoveSpeed", 1);
        // MoveSpeed alone would bring the steps back, so the silence comes from the disabled
        // animator.
        animator.Enabled = false;
        game.Run(0.5);
        Assert.Equal("step step", figure.Heard);
    }

    sealed class Listener : Component
    {
        readonly List<string> heard = [];

        public string Heard => string.Join(' ', heard);

        public void Hear(string what) => heard.Add(what);
    }
}
