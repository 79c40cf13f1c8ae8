namespace Lantern.Game.Look;

/// <summary>
/// Marks a control as a step towards a goal of the guide for new players. The guide highlights the control closest to the goal that can be tapped.
/// </summary>
public sealed class GuideMark : Component
{
    static readonly int slot = App.NewSlot();

    readonly List<(Func<int> Goal, int Step)> steps = [];

    /// <summary>The marks of all visible controls.</summary>
    public static IReadOnlyList<GuideMark> All => MarksOf(App.Current);

    /// <param name="goal">Returns the number of the current goal; 0 for none.</param>
    /// <param name="step">Number of the step; a higher one is closer to the goal.</param>
    public void Add(Func<int> goal, int step) => steps.Add((goal, step));

    /// <summary>Returns the number of the step towards this goal, or -1 if the control isn't a step towards it.</summary>
    public int StepTowards(int goal)
    {
        var highest = -1;
        foreach (var (getGoal, step) in steps)
            if (step > highest && getGoal() == goal)
                highest = step;
        return highest;
    }

    protected override void OnEnable() => MarksOf(App).Add(this);

    protected override void OnDisable() => MarksOf(App).Remove(this);

    static List<GuideMark> MarksOf(App app) => (List<GuideMark>)(app.Slot(slot) ??= new List<GuideMark>());
}
