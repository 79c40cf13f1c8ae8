using Lantern.Engine.Scene;

namespace Lantern.Engine.Timing;

/// <summary>Runs the fixed steps and frame steps of all active components by phase, within a phase in the order in which they became active.</summary>
sealed class StepSchedule(App app)
{
    static readonly int stepPhaseCount = Enum.GetValues<StepPhase>().Length;
    static readonly int framePhaseCount = Enum.GetValues<FramePhase>().Length;

    readonly Roster[] fixedSteps = [.. Enumerable.Range(0, stepPhaseCount).Select(_ => new Roster())];
    readonly Roster[] frameSteps = [.. Enumerable.Range(0, framePhaseCount).Select(_ => new Roster())];
    readonly List<Component> unstarted = [];

    public void Join(Component component)
    {
        if (!component.IsStarted)
            unstarted.Add(component);
        if (component is IFixedStep fixedStep)
            fixedSteps[(int)fixedStep.Phase].Add(component);
        if (component is IFrameStep frameStep)
            frameSteps[(int)frameStep.FramePhase].Add(component);
    }

    public void Leave(Component component)
    {
        if (component is IFixedStep fixedStep)
            fixedSteps[(int)fixedStep.Phase].Remove(component);
        if (component is IFrameStep frameStep)
            frameSteps[(int)frameStep.FramePhase].Remove(component);
    }

    public void RunFixed() => Run(fixedSteps, static component => ((IFixedStep)component).FixedStep());

    public void RunFrame() => Run(frameSteps, static component => ((IFrameStep)component).FrameStep());

    void Run(Roster[] phases, Action<Component> step)
    {
        foreach (var roster in phases)
        {
            StartNewcomers();
            var count = roster.BeginPass();
            for (var i = 0; i < count; i++)
                if (roster[i] is { IsStarted: true } component)
                    Run(component, step);
        }
    }

    void Run(Component component, Action<Component> step)
    {
        try
        {
            step(component);
        }
        catch (Exception error)
        {
            app.Report(error);
        }
    }

    /// <summary>Starts the components that have become active since the last pass, including those that become active while this runs.</summary>
    void StartNewcomers()
    {
        for (var i = 0; i < unstarted.Count; i++)
            Run(unstarted[i], static component => component.StartOnce());
        unstarted.Clear();
    }

    /// <summary>A list that can change during a pass: removed components are skipped, added ones wait for the next pass.</summary>
    sealed class Roster
    {
        readonly List<Component?> members = [];
        int newestGap = -1;
        bool hasGaps;

        public Component? this[int index] => members[index];

        public void Add(Component component) => members.Add(component);

        public void Remove(Component component)
        {
            // Components of one tree usually become inactive in the order in which they were added, so try the one after the newest gap first.
            var next = newestGap + 1;
            var index = next < members.Count && members[next] == component ? next : members.IndexOf(component);
            if (index < 0)
                return;
            members[index] = null;
            newestGap = index;
            hasGaps = true;
        }

        public int BeginPass()
        {
            if (hasGaps)
            {
                members.RemoveAll(static member => member is null);
                newestGap = -1;
                hasGaps = false;
            }
            return members.Count;
        }
    }
}
