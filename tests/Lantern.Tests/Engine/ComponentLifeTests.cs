/*
 * Pins down the order in which components get their callbacks. Probe writes each callback to a log
 * together with its node's name, then runs OnRecord, through which a test can disable, destroy or
 * throw in the middle of a callback. Tests build nodes with CreateProbe, trigger a change or a
 * frame, and compare TakeLog with the exact expected sequence. The log must be assigned before the
 * first callback, since Record relies on it.
 */
namespace Lantern.Tests.Engine;

public class ComponentLifeTests
{
    sealed class Probe : Component, IFixedStep, IFrameStep
    {
        /// <summary>
        /// Flows with the calling test, so tests that run at the same time write to separate lists.
        /// </summary>
        public static readonly AsyncLocal<List<string>> Log = new();

        public Action<string>? OnRecord;

        public void FixedStep() => Record("step");
        public void FrameStep() => Record("frame");

        protected override void Wake() => Record("wake");
        protected override void Start() => Record("start");
        protected override void OnEnable() => Record("enable");
        protected override void OnDisable() => Record("disable");
        protected override void OnDestroy() => Record("destroy");

        /// <summary>
        /// Writes the entry before OnRecord runs, so whatever the hook triggers appears after the
        /// callback that caused it.
        /// </summary>
        void Record(string callback)
        {
            Log.Value!.Add($"{Node.Name} {callback}");
            OnRecord?.Invoke(callback);
        }
    }

    /// <summary>
    /// Empties the log as well, so each comparison covers only what happened since the previous
    /// one.
    /// </summary>
    static string TakeLog()
    {
        var text = string.Join(", ", Probe.Log.Value!);
        Probe.Log.Value!.Clear();
        return text;
    }

    /// <summary>
    /// Without a parent the node stays outside the scene and its probe doesn't wake. The probe is
    /// added before the parent is set, so joining the scene is what wakes it.
    /// </summary>
    static Probe CreateProbe(string name, Node? parent = null)
    {
        var node = new Node(name);
        var probe = node.AddComponent<Probe>();
        if (parent is not null)
            node.SetParent(parent);
        return probe;
    }

    [Fact]
    public void Components_wake_in_the_activating_call_before_any_of_them_starts()
    {
        using var game = new HeadlessApp();
        Probe.Log.Value = [];
        var parent = CreateProbe("a");
        CreateProbe("b", parent);
        Assert.Empty(Probe.Log.Value);

        parent.Node.SetParent(game.Scene);
        Assert.Equal("a wake, a enable, b wake, b enable", TakeLog());
        // Starting waits for the next frame, and all probes start before the first step. A frame
        // of 0.02 s holds one fixed step.
        game.Frame(0.02);
        Assert.Equal("a start, b start, a step, b step, a frame, b frame", TakeLog());
        // The frame in between logs nothing, and enabling again neither wakes nor starts a probe a
        // second time.
        parent.Node.Active = false;
        game.Frame(0.02);
        parent.Node.Active = true;
        Assert.Equal("a disable, b disable, a enable, b enable", TakeLog());
        parent.Node.Destroy();
        // Disabling goes from parent to child, destroying from child to parent.
        Assert.Equal("a disable, b disable, b destroy, a destroy", TakeLog());
        Assert.True(parent.IsDestroyed);
    }

    [Fact]
    public void Component_disabled_in_Wake_only_starts_after_it_is_enabled()
    {
        using var game = new HeadlessApp();
        Probe.Log.Value = [];
        var probe = CreateProbe("a");
        // Disabling during the wake callback also holds back the enable callback, and the start
        // with it.
        probe.OnRecord = callback => { if (callback == "wake") probe.Enabled = false; };
        probe.Node.SetParent(game.Scene);
        game.Frame(0.02);
        Assert.Equal("a wake", TakeLog());
        probe.Enabled = true;
        game.Frame(0.02);
        Assert.Equal("a enable, a start, a step, a frame", TakeLog());
    }

    [Fact]
    public void Other_components_still_step_when_one_is_destroyed_or_fails()
    {
        using var game = new HeadlessApp { ExpectsErrors = true };
        Probe.Log.Value = [];
        var first = CreateProbe("a", game.Scene);
        var second = CreateProbe("b", game.Scene);
        CreateProbe("c", game.Scene);
        // Too short for a fixed step, so the probes get their start out of the way and the next
        // frame begins with a step.
        game.Frame(0.001);
        TakeLog();
        first.OnRecord = callback =>
        {
            if (callback != "step")
                return;
            second.Node.Destroy();
            throw new InvalidOperationException("broken");
        };
        game.Frame(0.02);
        // "b" is destroyed before its turn and must not step, while the exception from "a" stops
        // neither "c" nor the later frame callback of "a" itself.
        Assert.Equal("a step, b disable, b destroy, c step, a frame, c frame", TakeLog());
        Assert.Single(game.Errors);
    }

    [Fact]
    public void Nodes_can_destroy_each_other_while_they_wake_or_are_destroyed()
    {
        using var game = new HeadlessApp { ExpectsErrors = true };
        Probe.Log.Value = [];
        var parent = CreateProbe("p");
        var first = CreateProbe("a", parent);
        var second = CreateProbe("b", parent);
        var third = CreateProbe("c", parent);
        // Removes a sibling that is already awake while the parent's children are still being
        // woken. No later child may be skipped or woken twice.
        second.OnRecord = callback => { if (callback == "wake") first.Node.Destroy(); };
        parent.Node.SetParent(game.Scene);
        Assert.Equal("p wake, p enable, a wake, a enable, b wake, a disable, a destroy, b enable, c wake, c enable", TakeLog());

        // Destroys "b" again from within its own destruction, then "c" from there, and finally
        // throws. Each node must still be destroyed just once, and the parent last.
        second.OnRecord = callback =>
        {
            if (callback == "disable")
                second.Node.Destroy();
            if (callback != "destroy")
                return;
            third.Node.Destroy();
            throw new InvalidOperationException("broken");
        };
        parent.Node.Destroy();
        Assert.Equal("p disable, b disable, b destroy, c disable, c destroy, p destroy", TakeLog());
        Assert.Single(game.Errors);
    }

    [Fact]
    public void Fixed_steps_catch_up_after_a_long_frame_but_not_after_a_stall()
    {
        using var game = new HeadlessApp();
        Probe.Log.Value = [];
        CreateProbe("a", game.Scene);
        game.Frame(0.1);
        // 0.1 s makes five steps of 0.02 s.
        Assert.Equal(5, Probe.Log.Value.Count(line => line == "a step"));
        Probe.Log.Value.Clear();
        game.Frame(60);
        // Sixty seconds would be 3000 steps. The number per frame is limited so that a stall
        // doesn't cause a long catch-up.
        Assert.InRange(Probe.Log.Value.Count(line => line == "a step"), 10, 15);
    }
}
