using Lantern.Game.Role;

namespace Lantern.Game.Hud;

/// <summary>What he has looked at and left.</summary>
public sealed partial class Goals
{
    const int MostTimesLeft = 3;

    /// <summary>Of a day, each with what has found it: the next one begins with all that can be done again.</summary>
    readonly Dictionary<(string Name, string Note, MapNodeTemplate? Village), Finder> left = [];

    /// <summary>One thing may be good for several: a sword to be forged, and to be enchanted.</summary>
    readonly Dictionary<(Finder Find, string Name), int> timesLeft = [];
    (Goal Goal, Finder Find, MapNodeTemplate? From)? followed;

    /// <summary>What he doesn't want hides none of the others.</summary>
    static Goal? FirstNotLeft(Finder find, IEnumerable<Goal> goals)
    {
        var all = goals.ToList();
        return all.Find(goal => !GetInstance().IsLeft(find, goal)) ?? all.FirstOrDefault();
    }

    bool IsLeft(Finder find, Goal goal) => left.ContainsKey(KeyOf(goal)) || timesLeft.GetValueOrDefault((find, goal.Name)) >= MostTimesLeft;

    /// <summary>He is back where he was, without a fight, and could still do it.</summary>
    void CountLeft(LocalRoleState role)
    {
        if (followed is not var (goal, find, from) || PanelManager.GetInstance().FindTop() is not null || IsBusy(role) && !IsFighting)
            return;
        followed = null;
        if (from == Here && find(role) is { } found && (found.Name, found.Note) == (goal.Name, goal.Note))
            timesLeft[(find, goal.Name)] = timesLeft.GetValueOrDefault((find, goal.Name)) + 1;
    }

    void Forget()
    {
        left.Clear();
        timesLeft.Clear();
        soldOut.Clear();
        followed = null;
    }

    /// <summary>What he has done after all may come again, and is named again then. While he is busy much of it is hidden.</summary>
    void ForgetDone(LocalRoleState role)
    {
        if (IsBusy(role))
            return;
        foreach (var (goal, find) in left)
            if (find(role) is not { } found || found.Name == goal.Name && found.Note != goal.Note)
                left.Remove(goal);
    }

    /// <summary>In a village he wants to be led on to what he came for.</summary>
    static (string, string, MapNodeTemplate?) KeyOf(Goal goal) =>
        (goal.Name, goal.Note, goal.IsElsewhere && Here is { IsPeaceful: true } village ? village : null);
}
