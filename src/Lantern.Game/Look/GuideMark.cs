namespace Lantern.Game.Look;

/// <summary>
/// Marks a control as a step on the way to a goal of the guide for new players. The guide points at the reachable control that is closest to the goal.
/// </summary>
public sealed class GuideMark : Component
{
    static readonly int slot = App.NewSlot();

    readonly List<(Func<int> Goal, int Place)> ways = [];

    /// <summary>The marks of all visible controls.</summary>
    public static IReadOnlyList<GuideMark> All => Active(App.Current);

    /// <param name="goal">Returns the goal that the control currently leads to; 0 for none.</param>
    /// <param name="place">Position on the way; a higher one is closer to the goal.</param>
    public void Add(Func<int> goal, int place) => ways.Add((goal, place));

    /// <summary>Returns the position on the way to this goal, or -1 if the control doesn't lead there.</summary>
    public int PlaceOnWayTo(int goal)
    {
        var farthest = -1;
        foreach (var (where, place) in ways)
            if (place > farthest && where() == goal)
                farthest = place;
        return farthest;
    }

    protected override void OnEnable() => Active(App).Add(this);

    protected override void OnDisable() => Active(App).Remove(this);

    static List<GuideMark> Active(App app) => (List<GuideMark>)(app.Slot(slot) ??= new List<GuideMark>());
}
