using Lantern.Engine.Scene;

namespace Lantern.Engine.Timing;

/// <summary>Runs routines: iterators that yield a <see cref="Wait"/> whenever they pause.</summary>
public sealed class RoutineHost(App app)
{
    readonly List<Routine> paused = [];
    readonly List<Routine> due = [];

    /// <summary>Starts a routine. The part before its first wait runs inside this call.</summary>
    public Routine Start(IEnumerator<Wait> steps) => Start(steps, null);

    internal Routine Start(IEnumerator<Wait> steps, Component? owner)
    {
        var routine = new Routine(steps, owner);
        Advance(routine);
        return routine;
    }

    internal void RunFrame() => Run(isEndOfFrame: false);

    internal void RunEndOfFrame() => Run(isEndOfFrame: true);

    internal void StopAll(Component owner)
    {
        foreach (var routine in paused)
            if (routine.Owner == owner)
                routine.Stop();
        foreach (var routine in due)
            if (routine.Owner == owner)
                routine.Stop();
    }

    /// <summary>Resumes the routines that are due. They are collected first, so that none is resumed twice in one pass.</summary>
    void Run(bool isEndOfFrame)
    {
        if (paused.Count == 0)
            return;
        var gameSeconds = app.Clock.GameSeconds;
        var realSeconds = app.Clock.RealSeconds;
        var kept = 0;
        for (var i = 0; i < paused.Count; i++)
        {
            var routine = paused[i];
            if (!routine.IsRunning)
                continue;
            if (IsDue(routine, isEndOfFrame, gameSeconds, realSeconds))
                due.Add(routine);
            else
                paused[kept++] = routine;
        }
        paused.RemoveRange(kept, paused.Count - kept);
        for (var i = 0; i < due.Count; i++)
            if (due[i].IsRunning)
                Advance(due[i]);
        due.Clear();
    }

    static bool IsDue(Routine routine, bool isEndOfFrame, double gameSeconds, double realSeconds) => routine.WaitKind switch
    {
        Wait.Kind.EndOfFrame => isEndOfFrame,
        Wait.Kind.GameTime => !isEndOfFrame && gameSeconds >= routine.DueAt,
        Wait.Kind.RealTime => !isEndOfFrame && realSeconds >= routine.DueAt,
        _ => !isEndOfFrame,
    };

    void Advance(Routine routine)
    {
        try
        {
            if (!routine.Steps.MoveNext())
            {
                routine.Stop();
                return;
            }
        }
        catch (Exception error)
        {
            routine.Stop();
            app.Report(error);
            return;
        }
        // The part that has just run may have hidden the owner.
        if (routine.Owner is { IsShown: false })
            routine.Stop();
        if (!routine.IsRunning)
            return;
        // The wait starts now. The tolerance makes up for rounding errors in the sum of frame times.
        var wait = routine.Steps.Current;
        routine.WaitKind = wait.WaitKind;
        routine.DueAt = wait.Duration - 1e-6 + (wait.WaitKind == Wait.Kind.GameTime ? app.Clock.GameSeconds : app.Clock.RealSeconds);
        paused.Add(routine);
    }
}
